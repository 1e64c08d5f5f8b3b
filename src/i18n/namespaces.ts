/** Texts are grouped in one file for each namespace and language. */

export const defaultNS = 'common';
export const coreNamespaces = [defaultNS];
export const componentNamespaces = [
  'DesktopHeader',
  'MobileHeader',
  'MobileBottomNav',
  'Login',
  'SettingsModal',
  'AboutModal',
  'DesktopCashLobby',
  'DesktopAofLobby',
  'DesktopCryptoLobby',
  'DesktopHomeLobby',
  'TurnActionControls',
  'PlayerSlot',
  'GameRoom',
  'RoomInformation',
  'RoomBar',
  'BuyInModal',
  'Cash',
  'Tournament',
  'Notifications',
  'WinTournamentModal',
  'Activity',
  'DesktopFooter',
  'Casino',
  'History',
  'Avatars',
  'OperatorPages',
  'Appearance',
  'HandReplay',
  'Narration',
];

/** Read by the desktop program itself. No page loads it. */
export const desktopProgramNamespace = 'DesktopProgram';

export const initialNamespaces = [defaultNS, 'Login'];
const otherPages = ['Login', 'HandReplay', 'Narration'];
export const authenticatedNamespaces = componentNamespaces.filter((name) => !otherPages.includes(name));
/** Without `Narration`, which comes when a commentator is wanted. */
export const handReplayNamespaces = [defaultNS, 'GameRoom', 'HandReplay'];

/** The file in which a build puts these together: whoever signs in needs all of them, and nobody else needs any. */
export const signedInTexts = 'SignedIn';
export const signedInNamespaces = authenticatedNamespaces.filter((name) => !handReplayNamespaces.includes(name));
