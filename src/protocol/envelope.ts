/** The six families of messages on the one socket. */
export type MessageType = 'authentication' | 'app' | 'lobby' | 'room' | 'player' | 'tournament';

/** Every text frame but the heartbeat. `roomID` travels only from the client to the server. */
export interface ServerEnvelope {
  type: MessageType;
  event: string;
  data?: unknown;
  roomID?: string;
}

/** The heartbeat stands outside JSON. */
export const PING_FRAME = 'ping';
export const PONG_FRAME = 'pong';

export interface ClientCapabilities {
  protocolVersion: 2;
  clientType: 'human';
  stateProfile: 'human-ui';
  gameplayEvents: true;
}

export const clientCapabilities: Readonly<ClientCapabilities> = Object.freeze({
  protocolVersion: 2,
  clientType: 'human',
  stateProfile: 'human-ui',
  gameplayEvents: true,
});
