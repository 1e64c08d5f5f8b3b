/*
 * Applies a player's settings on the page at once, sends them to the server, and keeps late
 * answers from undoing newer choices. A change is validated and rounded, takes effect through the
 * sound, the throttle or the language port, and joins both `pendingUpdates`, which is yet to be
 * sent, and `unconfirmed`. Sending empties the first in one message and raises `openUpdates`,
 * which a confirmation lowers. Whatever the server reports is overlaid with `unconfirmed` before
 * it takes effect, and at sign-in what is left there is sent again after a short delay.
 */
import type { PokerUserSettings } from '../../protocol/user';
import { toRecord } from '../../protocol/values';
import type { ServerConnection } from '../connection/ServerConnection';
import type { Timers } from '../environment';
import { defaultUserSettings } from '../model/AppState';
import { getNotificationFrequencyDescription, getNotificationFrequencySliderConfig } from './notificationFrequency';
import type { NotificationThrottle } from './NotificationThrottle';

export interface SoundPort {
  setSoundVolume(volume: number): void;
  setSoundMuted(muted: boolean): void;
}

export interface LanguagePort {
  getCurrentLanguage(): string;
  changeLanguage(code: string): Promise<unknown>;
  isSupportedLanguage(code: string): boolean;
}

export type SettingKey = keyof PokerUserSettings;

interface SettingConfig<Value> {
  validate(value: unknown): boolean;
  normalize(value: Value): Value;
  /** What the setting does on this page. */
  onUpdate(value: Value): void;
  /** How long a change waits for a further one before it is saved. */
  debounceMs: number;
}

type SettingsConfig = { [Key in SettingKey]: SettingConfig<PokerUserSettings[Key]> };

const VOLUME_DEBOUNCE_MS = 500;
const CORRECTION_DELAY_MS = 100;

export interface UserSettingsPorts {
  connection: ServerConnection;
  timers: Timers;
  notificationThrottle: NotificationThrottle;
  sound: SoundPort;
  language: LanguagePort;
}

/** The player's own settings: in force at once on this page, and kept by the server. */
export class UserSettingsManager {
  readonly getNotificationFrequencyDescription = getNotificationFrequencyDescription;
  readonly getNotificationFrequencySliderConfig = getNotificationFrequencySliderConfig;

  private connection: ServerConnection;
  private readonly timers: Timers;
  private readonly language: LanguagePort;
  private readonly settingsConfig: SettingsConfig;

  /**
   * Field initialisers run before the constructor's body, so the method called here must not use
   * the ports or `settingsConfig`.
   */
  private currentSettings = this.getDefaultSettings();
  private pendingUpdates: Partial<PokerUserSettings> = {};
  /** What the player has set counts for more than what the server says, until it has confirmed that. */
  private unconfirmed: Partial<PokerUserSettings> = {};
  /** Sent over this link, and not answered yet. */
  private openUpdates = 0;
  private readonly debounceTimers = new Map<SettingKey, unknown>();

  constructor({ connection, timers, notificationThrottle, sound, language }: UserSettingsPorts) {
    this.connection = connection;
    this.timers = timers;
    this.language = language;
    this.settingsConfig = {
      clientVolume: {
        validate: isShare,
        normalize: roundToTenth,
        onUpdate: (volume) => {
          sound.setSoundVolume(volume);
          // The value is already rounded: 0.04 arrives as 0 and mutes, while any step from 0.1 up
          // lifts the mute.
          sound.setSoundMuted(volume === 0);
        },
        debounceMs: VOLUME_DEBOUNCE_MS,
      },
      notificationFrequency: {
        validate: isShare,
        normalize: roundToTenth,
        onUpdate: (frequency) => notificationThrottle.setUserFrequency(frequency),
        debounceMs: 0,
      },
      language: {
        validate: (code) => typeof code === 'string' && language.isSupportedLanguage(code),
        normalize: (code) => code,
        onUpdate: (code) => this.changeLanguage(code),
        debounceMs: 0,
      },
    };
  }

  setConnection(connection: ServerConnection): void {
    this.connection = connection;
  }

  getDefaultSettings(): PokerUserSettings {
    return { ...defaultUserSettings };
  }

  getCurrentSettings(): PokerUserSettings {
    return { ...this.currentSettings };
  }

  getSetting<Key extends SettingKey>(key: Key): PokerUserSettings[Key] {
    return this.currentSettings[key];
  }

  /** Takes over what the server keeps. At sign-in the language that the player sees wins over it. */
  loadSettings(settings: unknown, isSignIn = false): void {
    // Answers to what was sent over the former link won't come. Counted on, they would keep
    // `unconfirmed` from being emptied.
    if (isSignIn) this.openUpdates = 0;
    const kept = this.validateAndNormalizeSettings(settings);
    const language = this.language.getCurrentLanguage();
    // With "de" on the page and "fr" from the server, "de" becomes an unconfirmed change like one
    // the player made. It has to happen before the overlay below, or "fr" would be applied first.
    if (isSignIn && kept.language && kept.language !== language) this.unconfirmed = { ...this.unconfirmed, language };
    const isServerBehind = isSignIn && Object.keys(this.unconfirmed).length > 0;
    // `unconfirmed` is read when the timer fires, so a change made during the delay goes along.
    if (isServerBehind) this.timers.setTimeout(() => this.correctServer(), CORRECTION_DELAY_MS);

    const loaded = { ...kept, ...this.unconfirmed };
    // Settings that the server doesn't mention keep their present value.
    this.currentSettings = { ...this.currentSettings, ...loaded };
    this.applySettingsLocally(loaded);
  }

  /** The server has refused it. */
  forgetUnconfirmed(): void {
    this.unconfirmed = {};
  }

  /** The next one may bring no settings. Only the language is the page's own, and stays. */
  forgetPlayer(): void {
    // A debounce timer may still be running. It then finds nothing to send, so the former player's
    // change isn't saved for the next one.
    this.pendingUpdates = {};
    this.forgetUnconfirmed();
    this.currentSettings = this.getDefaultSettings();
    const { clientVolume, notificationFrequency } = this.currentSettings;
    this.applySettingsLocally({ clientVolume, notificationFrequency });
  }

  updateSetting(key: string, value: unknown, { immediate = false } = {}): void {
    if (!this.isSettingKey(key)) {
      console.error(`Unknown setting key: ${key}`);
      return;
    }
    const change = this.validateAndNormalizeSettings({ [key]: value });
    // Asks for the key and not for the value, since 0 is a valid volume. The check of the key has
    // to come first, because `in` also finds inherited names such as "constructor".
    if (!(key in change)) {
      console.error(`Invalid value for ${key}:`, value);
      return;
    }
    this.change(change);
    if (immediate) this.sendPendingUpdates();
    else this.debouncedSend(key, this.settingsConfig[key].debounceMs);
  }

  updateMultipleSettings(settings: unknown): void {
    this.change(this.validateAndNormalizeSettings(settings));
    this.sendPendingUpdates();
  }

  /** Only what is known and valid, rounded. */
  validateAndNormalizeSettings(settings: unknown): Partial<PokerUserSettings> {
    const valid: Record<string, unknown> = {};
    for (const [key, value] of Object.entries(toRecord(settings))) {
      if (!this.isSettingKey(key)) continue;
      const config = this.settingsConfig[key] as SettingConfig<unknown>;
      if (config.validate(value)) valid[key] = config.normalize(value);
    }
    return valid;
  }

  applySettingsLocally(settings: Partial<PokerUserSettings>): void {
    // Expects keys that have a config and values that are validated and rounded, for nothing is
    // checked here.
    for (const [key, value] of Object.entries(settings)) {
      (this.settingsConfig[key as SettingKey] as SettingConfig<unknown>).onUpdate(value);
    }
  }

  debouncedSend(key: SettingKey, delayMs = 0): void {
    // Each change restarts the wait for its own key, so a volume that keeps moving isn't sent
    // until it rests.
    this.timers.clearTimeout(this.debounceTimers.get(key));
    this.debounceTimers.delete(key);
    if (delayMs === 0) this.sendPendingUpdates();
    else
      this.debounceTimers.set(
        key,
        this.timers.setTimeout(() => this.sendPendingUpdates(), delayMs),
      );
  }

  sendPendingUpdates(): void {
    // One message carries all pending changes, whichever key set it off, so the other keys' timers
    // have nothing left to do.
    for (const timer of this.debounceTimers.values()) this.timers.clearTimeout(timer);
    this.debounceTimers.clear();
    const changes = this.pendingUpdates;
    if (Object.keys(changes).length === 0) return;
    this.pendingUpdates = {};
    this.connection.send('player', 'updateUserSettings', changes);
    // Counts messages, not settings: a volume and a language sent together need one confirmation.
    this.openUpdates += 1;
  }

  /** The server's confirmation of a change. Volume and language are felt at once and need no notice. */
  handleServerUpdate(data: unknown): { shouldShowNotification: boolean; settings: unknown } {
    const { success, pokerUserSettings, keysChanged } = toRecord(data);
    if (success !== true || !pokerUserSettings) return { shouldShowNotification: false, settings: null };
    // A confirmation may come without an update sent over this link, and must not push the count
    // below 0.
    this.openUpdates = Math.max(0, this.openUpdates - 1);
    // While an answer is outstanding, everything unconfirmed stays. After sending 0.3 and then 0,
    // the answer to 0.3 leaves a count of 1, so 0 still wins. At a count of 0 only changes not
    // sent yet remain. This must precede `loadSettings`, which lays them over the server's values.
    if (this.openUpdates === 0) this.unconfirmed = { ...this.pendingUpdates };
    this.loadSettings(pokerUserSettings);
    const hasQuietChangesOnly =
      Array.isArray(keysChanged) &&
      keysChanged.length > 0 &&
      keysChanged.every((key) => key === 'clientVolume' || key === 'language');
    return { shouldShowNotification: !hasQuietChangesOnly, settings: pokerUserSettings };
  }

  /** From 0 to 100, as the settings dialog shows it. */
  getNotificationFrequencyUIValue(): number {
    // The slider's 29 is kept as 0.29, and 0.29 * 100 falls just short of 29 in floating point.
    // Rounding gives 29 back.
    return Math.round(this.currentSettings.notificationFrequency * 100);
  }

  /** Only remembered: the dialog saves it when the player confirms. */
  setNotificationFrequencyFromUIValue(sliderValue: number): void {
    // Neither the throttle nor `pendingUpdates` learns of it, and it isn't rounded to tenths: 35
    // stays 0.35 here.
    this.currentSettings = { ...this.currentSettings, notificationFrequency: sliderValue / 100 };
  }

  private change(changes: Partial<PokerUserSettings>): void {
    this.currentSettings = { ...this.currentSettings, ...changes };
    this.applySettingsLocally(changes);
    this.pendingUpdates = { ...this.pendingUpdates, ...changes };
    this.unconfirmed = { ...this.unconfirmed, ...changes };
  }

  /** What was sent on the lost link may never have arrived. */
  private correctServer(): void {
    this.pendingUpdates = { ...this.unconfirmed };
    this.sendPendingUpdates();
  }

  private changeLanguage(code: string): void {
    // Confirmations repeat the language already in use, which needs no new change.
    if (code === this.language.getCurrentLanguage()) return;
    this.language.changeLanguage(code).catch((error: unknown) => {
      console.error('Failed to change language:', error);
    });
  }

  private isSettingKey(key: string): key is SettingKey {
    // Looks at own keys only, so names that every object inherits aren't taken for settings.
    return Object.hasOwn(this.settingsConfig, key);
  }
}

function isShare(value: unknown): boolean {
  // NaN fails both comparisons and is refused too.
  return typeof value === 'number' && value >= 0 && value <= 1;
}

function roundToTenth(value: number): number {
  return Math.round(value * 10) / 10;
}
