import { join, resolve } from 'node:path';
import settings from './settings.json';

export const APP_NAME = 'Velmora Poker';
export const APP_PROTOCOL = 'app';
/** Pages write their own address in lower case. */
export const APP_HOST = settings.appHost.toLowerCase();
/** Where the client's pages lie, as they see it. */
export const APP_ORIGIN = `${APP_PROTOCOL}://${APP_HOST}`;
/** The casino's games start here. */
export const GAME_LAUNCH_ADDRESS = settings.gameLaunchAddress;

/** The built client. */
export const BUILD_DIR = resolve(import.meta.dirname, '../build');
export const ICON_FILE = resolve(import.meta.dirname, '../public/pwa-512x512.png');
export const BRIDGE_FILE = join(import.meta.dirname, 'bridge.js');

export const BACKGROUND_COLOR = '#191A1F';
