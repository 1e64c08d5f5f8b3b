/**
 * Telephones and tablets have a layout of their own, chosen by the device and not by the width of its window. Style
 * sheets ask for the rest: `pointer: coarse` where a thumb needs more room, a low window for a turned telephone or an
 * open keyboard, `env(safe-area-inset-…)` at the edges. Its back button goes back in what lies over the page, closes
 * it, then leads home. Only a telephone that is held upright has an upright table (`isUpright`); turned, and on a
 * tablet, it is the desktop's.
 */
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
