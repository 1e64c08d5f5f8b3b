interface Device {
  userAgent: string;
  userAgentData?: { mobile: boolean };
}

const MOBILE_DEVICES = /Android|iPhone|iPad|iPod|Mobile/i;

export function isMobileDevice({ userAgent, userAgentData }: Device): boolean {
  return userAgentData?.mobile || MOBILE_DEVICES.test(userAgent);
}

/** Answered once for the life of the page: a window that is made narrow stays the desktop's. */
export const isMobileLayout = isMobileDevice(navigator);
