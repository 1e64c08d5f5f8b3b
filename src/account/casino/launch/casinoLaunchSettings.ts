export interface CasinoLaunchSettings {
  /** Each game in a window of its own; else all of them in the main view. */
  launchInDetachedWindow: boolean;
  detachedWindowFeatures: string;
}

export const casinoLaunchSettings: CasinoLaunchSettings = {
  launchInDetachedWindow: true,
  detachedWindowFeatures:
    'width=1280,height=800,menubar=no,toolbar=no,location=no,resizable=yes,scrollbars=yes,status=no',
};
