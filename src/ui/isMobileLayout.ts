interface Device {
  userAgent: string;
  userAgentData?: { mobile: boolean };
  maxTouchPoints?: number;
}

const MOBILE_DEVICES = /Android|iPhone|iPad|iPod|Mobile/i;

function isMobileDevice({ userAgent, userAgentData, maxTouchPoints = 0 }: Device): boolean {
  // Tablets of one maker call themselves desktop computers, none of which has a touch screen.
  const isDisguisedTablet = userAgent.includes('Macintosh') && maxTouchPoints > 1;
  return userAgentData?.mobile || isDisguisedTablet || MOBILE_DEVICES.test(userAgent);
}

/** Answered once for the life of the page: a window that is made narrow stays the desktop's. */
export const isMobileLayout = isMobileDevice(navigator);
