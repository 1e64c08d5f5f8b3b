import { chromium, type Browser } from 'playwright-core';
// @ts-expect-error A script without types.
import { findChromium } from '../../../scripts/lib/setup.mjs';

export function chromiumPath(): string {
  const found: string | null = findChromium();
  if (!found) throw new Error('No Chromium found: run "npm test" once, or name a browser in CHROMIUM_PATH.');
  return found;
}

/** A slow machine is no fault of the client: whoever waits for it waits long enough. */
const PATIENCE_MS = 60_000;

/** For a new context: the client is laid out for the device, not for the size of its window. */
export const telephone = {
  userAgent:
    'Mozilla/5.0 (Linux; Android 14) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/130.0.0.0 Mobile Safari/537.36',
  hasTouch: true,
  isMobile: true,
};

/** Each window would load them into a process of their own, which takes a fifth of a test's processor time. */
const addressBarPages = ['WebUIOmniboxPopup', 'WebUIOmniboxAimPopup', 'PreloadTopChromeWebUI'];

/** The browser holds a process ready for a second site in each context, and hardly any test opens one. */
const spareProcess = 'SpareRendererForSitePerProcess';

/** What the driver switches off by itself. The browser heeds only the last such list, so that ours repeats it. */
const featuresOffByDefault = [
  'AvoidUnnecessaryBeforeUnloadCheckSync',
  'DestroyProfileOnBrowserClose',
  'HttpsUpgrades',
  'HttpsFirstBalancedModeAutoEnable',
  'LensOverlay',
  'MediaRouter',
  'PaintHolding',
  'SuppressFullscreenFromUnfocusedView',
  'ThirdPartyStoragePartitioning',
  'AvoidCorsURLLoaderRestartOnRedirect',
  'TcpPortRandomizationWin',
  'OptimizationHints',
  'NetworkTimeServiceQuerying',
  'AimEnabled',
  'PreconnectToSearch',
];

/**
 * Unless a context says otherwise, its pages don't install the client's worker, which would outlive them, and their
 * player wishes no motion: without a graphics card each picture of a video or an animation is the processor's work.
 */
export async function launchBrowser(): Promise<Browser> {
  const browser = await chromium.launch({
    executablePath: chromiumPath(),
    args: [
      '--disable-background-networking',
      '--disable-component-update',
      '--disable-sync',
      '--disable-quic',
      '--no-first-run',
      '--autoplay-policy=no-user-gesture-required',
      `--disable-features=${[...featuresOffByDefault, ...addressBarPages, spareProcess].join(',')}`,
    ],
  });
  const newContext = browser.newContext.bind(browser);
  browser.newContext = async (options) => {
    const context = await newContext({ serviceWorkers: 'block', reducedMotion: 'reduce', ...options });
    context.setDefaultTimeout(PATIENCE_MS);
    return context;
  };
  return browser;
}
