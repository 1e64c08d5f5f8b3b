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
];

export const initialNamespaces = [defaultNS, 'Login'];
export const authenticatedNamespaces = componentNamespaces.filter((name) => name !== 'Login');
export const handReplayNamespaces = [defaultNS, 'GameRoom'];
