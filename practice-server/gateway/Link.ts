/** One client's connection, as the server sees it. */
export interface Link {
  send(text: string): void;
  close(): void;
  /** Asks whether the other end still listens. Answers within a second or so. */
  probe(answer: (isAlive: boolean) => void): void;
  readonly ipAddress: string;
  readonly userAgent: string;
}
