import { contextBridge, ipcRenderer } from 'electron';

// This script runs before every page of the program's windows, and those of casino games have no business with it.
const isWebSite = /^https?:/.test(globalThis.origin);

if (!isWebSite) {
  contextBridge.exposeInMainWorld('vlm', {
    version: '1.0.0',
    focusWindowByRoomId: (roomId: string) => ipcRenderer.send('focus-window-by-room-id', roomId),
    registerWindowRoomId: (roomId: string) => ipcRenderer.send('register-window-room-id', roomId),
  });
}
