import { AudioBufferCache } from './AudioBufferCache';

const SOUND_FOLDER = './audio/';
const UNLOCK_EVENTS = ['click', 'touchstart', 'keydown', 'mousedown'] as const;

export interface SoundPlaybackOptions {
  /** A newer sound on a channel replaces the older one. */
  channel?: string;
  offsetSeconds?: number;
  /** To the end of the file when absent. */
  durationSeconds?: number;
}

/** What the engine needs of the browser. */
export interface SoundPlatform {
  /** In the window in which the player has pressed something: some browsers let no other one sound. */
  createAudioContext(pressedWindow: Window | null): AudioContext;
  fetch(url: string): Promise<Response>;
  /** Runs it as the next task: what happens at a table is drawn first, and heard right after. */
  runNext(callback: () => void): void;
  /** Where the player's gestures are noticed, beside the windows of his tables. */
  gestures?: Pick<EventTarget, 'addEventListener'>;
}

/**
 * Plays short sounds for the whole page, tables in windows of their own included. Browsers let a page sound only
 * after a gesture, so the audio context is made on the first one; what is asked for earlier is dropped.
 */
export class SoundEngine {
  private readonly audioBufferCache = new AudioBufferCache((fileName) => this.loadAudioBuffer(SOUND_FOLDER + fileName));
  private readonly playingSources = new Set<AudioBufferSourceNode>();
  private readonly channelSources = new Map<string, AudioBufferSourceNode>();
  /** The newest request of each channel. Requests are numbered for the life of the page, never anew. */
  private readonly channelRequests = new Map<string, number>();
  private lastRequest = 0;
  private context: AudioContext | null = null;
  /** With it the context ends. */
  private contextWindow: Window | null = null;
  /** Where the player has pressed something: only these may sound. Null: in the page itself. */
  private readonly pressedWindows = new Set<Window | null>();
  private isMuted = false;
  private volume = 1;
  /** For all sounds that start at the present volume. */
  private output: GainNode | null = null;

  constructor(private readonly platform: SoundPlatform) {}

  /** After a reload the player may press only in a table's own window, so that is named here, too. */
  readonly ensureAudioUnlock = (gestures = this.platform.gestures): void => {
    for (const event of UNLOCK_EVENTS) gestures?.addEventListener(event, this.unlock, { capture: true });
  };

  readonly playSound = (fileName: string, options: SoundPlaybackOptions = {}): void => {
    if (this.isMuted) return;
    const request = this.claimChannel(options.channel);
    if (!this.getAudioContext()) return this.releaseChannel(options.channel, request);
    const play = (): void => {
      if (this.isMuted || !this.isNewestRequest(options.channel, request)) return;
      this.playDecodedSound(fileName, options, request);
    };
    if (this.audioBufferCache.get(fileName)) return this.platform.runNext(play);
    this.audioBufferCache.load(fileName).then(play, (error: unknown) => {
      console.error(`Failed to load audio file: ${fileName}`, error);
      this.releaseChannel(options.channel, request);
    });
  };

  /** Also keeps a sound silent that was asked for on the channel and is still loading. */
  readonly stopSoundChannel = (channel: string): void => {
    const source = this.channelSources.get(channel);
    if (source) this.stopSource(source);
    this.channelSources.delete(channel);
    this.channelRequests.delete(channel);
  };

  readonly setSoundMuted = (isMuted: boolean): void => {
    this.isMuted = isMuted;
    if (isMuted) this.stopAllSounds();
  };

  readonly isSoundMuted = (): boolean => this.isMuted;

  /** From 0 to 1. Sounds that already play keep their loudness. */
  readonly setSoundVolume = (volume: number): void => {
    this.volume = Math.min(1, Math.max(0, volume));
    this.output = null;
  };

  readonly getSoundVolume = (): number => this.volume;

  private readonly unlock = (gesture: Event): void => {
    const { view = null } = gesture as UIEvent;
    // After Escape, Alt and the like browsers let no window sound. Only the oldest don't say so.
    // oxlint-disable-next-line no-restricted-properties -- who asks gets along without an answer
    if (view?.navigator.userActivation?.hasBeenActive === false) return;
    this.pressedWindows.add(view);
    this.getAudioContext();
  };

  /** When the window that sounds is closed, another takes over at once: a turn may begin before the next press. */
  private getAudioContext(): AudioContext | null {
    for (const window of this.pressedWindows) if (window?.closed) this.pressedWindows.delete(window);
    if (this.contextWindow?.closed) this.context = this.output = this.contextWindow = null;
    if (this.context) this.resumeIfSilent(this.context);
    else if (this.pressedWindows.size > 0) this.createContext();
    else this.ensureAudioUnlock();
    return this.context;
  }

  private createContext(): void {
    [this.contextWindow = null] = this.pressedWindows;
    try {
      this.context = this.platform.createAudioContext(this.contextWindow);
      this.resumeIfSilent(this.context);
    } catch (error) {
      console.error('Failed to initialize AudioContext:', error);
      this.pressedWindows.clear();
    }
  }

  /** Also one that a telephone call has interrupted. */
  private resumeIfSilent(context: AudioContext): void {
    if (context.state !== 'suspended' && context.state !== 'interrupted') return;
    context.resume().catch((error: unknown) => console.warn('Failed to resume AudioContext:', error));
  }

  private async loadAudioBuffer(url: string): Promise<AudioBuffer> {
    const response = await this.platform.fetch(url);
    if (!response.ok) throw new Error(`HTTP error! status: ${response.status}`);
    const file = await response.arrayBuffer();
    // Only now: some browsers never answer a context whose window has been closed meanwhile.
    const context = this.getAudioContext();
    if (!context) throw new Error('AudioContext not available');
    return context.decodeAudioData(file);
  }

  private playDecodedSound(fileName: string, options: SoundPlaybackOptions, request: number): void {
    const context = this.getAudioContext();
    const buffer = this.audioBufferCache.get(fileName);
    if (!context || !buffer) return;
    try {
      const offset = clamp(options.offsetSeconds ?? 0, buffer.duration);
      const length = clamp(options.durationSeconds ?? Infinity, buffer.duration - offset);
      if (length === 0) return this.releaseChannel(options.channel, request);
      const source = this.createSource(context, buffer);
      if (options.durationSeconds === undefined) source.start(0, offset);
      else source.start(0, offset, length);
      this.rememberSource(source, options.channel, request);
    } catch (error) {
      console.error(`Error playing audio ${fileName}:`, error);
    }
  }

  private createSource(context: AudioContext, buffer: AudioBuffer): AudioBufferSourceNode {
    const source = context.createBufferSource();
    source.buffer = buffer;
    source.connect(this.getOutput(context));
    return source;
  }

  private getOutput(context: AudioContext): GainNode {
    if (this.output) return this.output;
    this.output = context.createGain();
    this.output.gain.value = this.volume;
    this.output.connect(context.destination);
    return this.output;
  }

  private rememberSource(source: AudioBufferSourceNode, channel: string | undefined, request: number): void {
    this.playingSources.add(source);
    if (channel !== undefined) this.channelSources.set(channel, source);
    source.addEventListener('ended', () => {
      this.playingSources.delete(source);
      if (channel === undefined || this.channelSources.get(channel) !== source) return;
      this.channelSources.delete(channel);
      this.releaseChannel(channel, request);
    });
  }

  private claimChannel(channel: string | undefined): number {
    this.lastRequest += 1;
    if (channel === undefined) return this.lastRequest;
    this.stopSoundChannel(channel);
    this.channelRequests.set(channel, this.lastRequest);
    return this.lastRequest;
  }

  private isNewestRequest(channel: string | undefined, request: number): boolean {
    return channel === undefined || this.channelRequests.get(channel) === request;
  }

  /** Channels bear the names of hands, so those that have fallen silent are forgotten. */
  private releaseChannel(channel: string | undefined, request: number): void {
    if (channel !== undefined && this.isNewestRequest(channel, request)) this.channelRequests.delete(channel);
  }

  private stopAllSounds(): void {
    for (const source of this.playingSources) this.stopSource(source);
    this.channelSources.clear();
    this.channelRequests.clear();
  }

  private stopSource(source: AudioBufferSourceNode): void {
    this.playingSources.delete(source);
    try {
      source.stop();
    } catch {
      // It has ended by itself.
    }
  }
}

function clamp(value: number, maximum: number): number {
  return Math.min(Math.max(0, value), maximum);
}
