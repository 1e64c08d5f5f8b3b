import { contextBridge, ipcRenderer } from 'electron';

// This script runs before every page of the program's windows, and those of casino games have no business with it. Nor
// have pages without an origin of their own: as such a web site can serve its pages, too.
const isOutside = /^(?:https?:|null$)/.test(globalThis.origin);

if (!isOutside) {
  contextBridge.exposeInMainWorld('vlm', {
    version: '1.0.0',
    focusWindowByRoomId: (roomId: string) => ipcRenderer.send('focus-window-by-room-id', roomId),
    registerWindowRoomId: (roomId: string) => ipcRenderer.send('register-window-room-id', roomId),
  });
  // The client writes its language into its pages, also when it starts. The program asks its own questions in it.
  const tellLanguage = () => ipcRenderer.send('follow-page-language', document.documentElement.lang);
  new MutationObserver(tellLanguage).observe(document, { subtree: true, attributeFilter: ['lang'] });
}
