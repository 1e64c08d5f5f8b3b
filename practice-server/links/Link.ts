/** One client's connection, as the server sees it. */
export interface Link {
  /** `answers`: the id of the request that it answers, of which ordinary servers say nothing. */
  send(text: string, answers?: string): void;
  close(): void;
  /** Asks whether the other end still listens. Answers within a second or so. */
  probe(answer: (isAlive: boolean) => void): void;
  /** Where the client has found this server: what it shows of it must have the same name. */
  readonly serverAddress: string;
  readonly ipAddress: string;
  readonly userAgent: string;
}
