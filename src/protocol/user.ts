import type { TournamentTicket } from './tournament';

export interface PokerUserSettings {
  /** 0 to 1. */
  clientVolume: number;
  /** 0 to 1: how often ordinary notices may show. */
  notificationFrequency: number;
  language: string;
}

/** What the server says about the signed-in player in "loginSuccess". */
export interface ServerUser {
  authenticated: boolean;
  id: string;
  username: string;
  firstname?: string;
  lastname?: string;
  balance: number;
  avatarUrl?: string;
  tickets?: TournamentTicket[];
  pokerUserSettings?: PokerUserSettings;
}

export interface LoginSession {
  clientId?: string;
  userId?: string;
  username?: string;
  ipAddress?: string;
  forwardedFor?: string;
  countryCode?: string;
  userAgent?: string;
  deviceLabel?: string;
  connectedAt?: string;
  lastActivityAt?: string;
}

/** A sign-in that collides with a live session of the same account. */
export interface LoginConflictMessage {
  conflictId: string;
  reason?: string;
  message?: string;
  expiresAt?: string;
  user?: { id?: string; username?: string };
  existingSessions?: LoginSession[];
  requestingSession?: LoginSession;
}
