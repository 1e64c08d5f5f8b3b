/** Keeps every sound file decoded, so that it is fetched once and then starts at once. */
export class AudioBufferCache {
  private readonly buffers = new Map<string, AudioBuffer>();
  private readonly inFlight = new Map<string, Promise<AudioBuffer>>();

  constructor(private readonly loadBuffer: (fileName: string) => Promise<AudioBuffer>) {}

  get(fileName: string): AudioBuffer | undefined {
    return this.buffers.get(fileName);
  }

  /** Shares a load that is under way. One that failed is forgotten, so the next request tries again. */
  load(fileName: string): Promise<AudioBuffer> {
    const buffer = this.buffers.get(fileName);
    if (buffer) return Promise.resolve(buffer);
    return this.inFlight.get(fileName) ?? this.startLoading(fileName);
  }

  private startLoading(fileName: string): Promise<AudioBuffer> {
    const loading = this.loadBuffer(fileName)
      .then((buffer) => {
        this.buffers.set(fileName, buffer);
        return buffer;
      })
      .finally(() => this.inFlight.delete(fileName));
    this.inFlight.set(fileName, loading);
    return loading;
  }
}
