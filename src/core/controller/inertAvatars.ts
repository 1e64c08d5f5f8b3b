/*
 * Supplies the avatar operations for a client without avatar changes: requests are rejected,
 * server messages about avatars are ignored, and the catalog stays empty.
 */
import type { AvatarOperations } from './operations';

/**
 * Rejects anew at each call, as a promise rejected in advance could be reported as unhandled.
 */
const refuse = (): Promise<never> => Promise.reject(new Error('Avatars cannot be changed here.'));

/** A client in which everybody keeps the picture that the server gives. */
export function createInertAvatars(): AvatarOperations {
  return {
    uploadAvatar: refuse,
    getCachedAvatarCatalog: () => null,
    requestAvatarCatalog: refuse,
    refreshAvatarCatalog: refuse,
    selectPredefinedAvatar: refuse,
    handleAvatarCatalog: () => {},
    handleAvatarCatalogFailed: () => {},
    handleAvatarUpdate: () => {},
    handleAvatarUpdateFailed: () => {},
    resetAvatarCatalogProtocol: () => {},
  };
}
