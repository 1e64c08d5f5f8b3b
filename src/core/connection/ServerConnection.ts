export interface ServerConnection { getSocketId(): string }
