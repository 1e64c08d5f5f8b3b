/*
 * Turns gameplay events into sounds from the selected preset and plays each on a channel named
 * after the room and the purpose. The public play methods first ask whether this table may sound,
 * and kinds of events without a case stay silent. Turn calls and timer warnings made by an event
 * are meant only for the player it names. The channels used are remembered, so that all of them,
 * or just those of the landing cards, can be stopped later.
 */
import type { GameplayEvent, TimerWarningEvent, TurnStartedEvent } from '../../protocol/gameplay';
import { playSound, stopSoundChannel, type SoundPlaybackOptions } from '../../sound';
import type { AudioPresetManager } from '../sound/AudioPresetManager';

const COMMUNITY_CARD_PLACEMENT = 'community-card-placement';

type SoundPurpose = 'hand-start' | 'player-action' | 'showdown-cards' | 'winner' | 'your-turn' | 'timer-warning';

export interface GameplayAudioOptions {
  audioPresetManager: AudioPresetManager;
  /** Only the table that the player looks at sounds. */
  isPlaybackAllowed(): boolean;
  getRoomType(): string;
  getRoomId(): string;
  getCurrentUserId(): string;
  /** False where the server acts for him, or he has been called to his turn already. */
  isCallNeeded(event: GameplayEvent): boolean;
}

export interface SoundPlayer {
  playSound(fileName: string, options?: SoundPlaybackOptions): void;
  stopSoundChannel(channel: string): void;
}

/** Gives the events of one table their sounds. Two sounds of one purpose replace each other. */
export class GameplayAudioManager {
  private readonly activeChannels = new Set<string>();

  constructor(
    private readonly options: GameplayAudioOptions,
    private readonly player: SoundPlayer = { playSound, stopSoundChannel },
  ) {}

  playGameplayEvent(event: GameplayEvent): void {
    if (!this.options.isPlaybackAllowed()) return;
    // Asked for at each event and not kept, so a newly selected preset counts from the next sound
    // on.
    const { sounds } = this.options.audioPresetManager.getSelectedPreset();
    switch (event.kind) {
      case 'handStarted':
        return this.playForPurpose(sounds.shuffle, 'hand-start');
      case 'playerAction':
        return this.playPlayerAction(event.action);
      case 'showdownCardsRevealed':
        return this.playForPurpose(sounds.showdownCards, 'showdown-cards');
      case 'winnerDeclared':
        return this.playForPurpose(sounds.showdown, 'winner');
      case 'turnStarted':
        return this.callCurrentUser(event, sounds.yourTurn, 'your-turn');
      case 'timerWarning':
        return this.callCurrentUser(event, sounds.beep, 'timer-warning');
    }
  }

  /** For a turn that began without a sound, and needs the player after all. */
  playYourTurn(): void {
    // Neither the player's id nor isCallNeeded is looked at here, so the caller must have settled
    // both.
    if (!this.options.isPlaybackAllowed()) return;
    this.playForPurpose(this.options.audioPresetManager.getSelectedPreset().sounds.yourTurn, 'your-turn');
  }

  playCommunityCardPlacement(): void {
    if (!this.options.isPlaybackAllowed()) return;
    // All of the entry except the file name goes along as playback options.
    const { file, ...part } = this.options.audioPresetManager.getSelectedPreset().communityCardPlacement;
    this.playOnChannel(file, `${COMMUNITY_CARD_PLACEMENT}:${this.getRoomName()}`, part);
  }

  stopCommunityCardPlacementAudio(): void {
    // The prefix ends before the room's name, so this still finds the channels if the room id has
    // changed since.
    this.stopChannels((channel) => channel.startsWith(`${COMMUNITY_CARD_PLACEMENT}:`));
  }

  reset(): void {
    this.stopChannels(() => true);
  }

  private playPlayerAction(action: string): void {
    const { audioPresetManager } = this.options;
    const file = audioPresetManager.getPlayerActionSoundFile(action, this.options.getRoomType());
    // An action without a sound file stays silent and leaves the channel as it was.
    if (file) this.playForPurpose(file, 'player-action');
  }

  private callCurrentUser(event: TurnStartedEvent | TimerWarningEvent, file: string, purpose: SoundPurpose): void {
    const { actorUserId } = event;
    // Two empty ids would be equal, so an event without an actor is turned away before the
    // comparison.
    const isMeant = Boolean(actorUserId) && actorUserId === this.options.getCurrentUserId();
    if (isMeant && this.options.isCallNeeded(event)) this.playForPurpose(file, purpose);
  }

  private playForPurpose(file: string, purpose: SoundPurpose): void {
    // In a room "7" a second action uses poker-gameplay:7:player-action again, while a winner has
    // a channel of its own and can sound along with it.
    this.playOnChannel(file, `poker-gameplay:${this.getRoomName()}:${purpose}`);
  }

  private playOnChannel(file: string, channel: string, part?: SoundPlaybackOptions): void {
    // The name stays here after the sound has ended; only stopping the channel removes it.
    this.activeChannels.add(channel);
    this.player.playSound(file, { channel, ...part });
  }

  private stopChannels(isMeant: (channel: string) => boolean): void {
    // A Set may lose the current entry during the walk without the others being skipped.
    for (const channel of this.activeChannels) {
      if (!isMeant(channel)) continue;
      this.player.stopSoundChannel(channel);
      this.activeChannels.delete(channel);
    }
  }

  private getRoomName(): string {
    return this.options.getRoomId() || 'unknown-room';
  }
}
