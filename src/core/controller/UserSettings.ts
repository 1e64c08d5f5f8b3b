/*
 * Connects the settings manager with the account's lifetime, the app state and the notices.
 * Changes from the controls go down to the manager, and the server's answers come back through it
 * before they reach the model or the player.
 */
import { toRecord, toText } from '../../protocol/values';
import type { PokerUserSettings } from '../../protocol/user';
import type { ControllerContext } from './ControllerContext';
import type { UserSettingsOperations } from './operations';
import type { UserSettingsManager } from './UserSettingsManager';

const CONFIRMATION_DURATION_MS = 3000;
const FAILURE_DURATION_MS = 5000;

/** What the player's settings have to do with the rest of the client: the state and the notices. */
export class UserSettings implements UserSettingsOperations {
  constructor(
    private readonly context: ControllerContext,
    private readonly manager: UserSettingsManager,
  ) {
    // Runs when the account's lifetime ends, so that unsent changes and a muted volume don't pass
    // to the next player.
    context.lifetimes.account.atEnd(() => manager.forgetPlayer());
  }

  readonly updateUserSettings = (changes: Partial<PokerUserSettings>): void => {
    this.manager.updateMultipleSettings(changes);
  };

  /** For controls that change all the time: the volume is saved once it rests. */
  readonly updateUserSettingsSilent = (changes: Partial<PokerUserSettings>): void => {
    for (const [key, value] of Object.entries(changes)) {
      // A language goes out at once and takes a volume that is still waiting along in the same
      // message.
      this.manager.updateSetting(key, value, { immediate: key === 'language' });
    }
  };

  readonly handleUserSettingsUpdated = (data: unknown): void => {
    const { operations, model, texts } = this.context;
    const { shouldShowNotification, settings } = this.manager.handleServerUpdate(data);
    if (!settings) return;
    // Settings that the server leaves out or sends with invalid values keep what the model has.
    const pokerUserSettings = {
      ...model.getState().user.pokerUserSettings,
      ...this.manager.validateAndNormalizeSettings(settings),
    };
    model.setState(({ user }) => ({ user: { ...user, pokerUserSettings } }));
    if (!shouldShowNotification) return;
    const message = texts.t('Notifications:settings.updatedSuccessfully');
    operations.tell({ message, variant: 'success', autoHideDuration: CONFIRMATION_DURATION_MS });
  };

  readonly handleUserSettingsUpdateFailed = (data: unknown): void => {
    const { operations, texts } = this.context;
    this.manager.forgetUnconfirmed();
    // With `||`, an error of nothing but spaces, empty once trimmed, also gives way to the
    // standard text.
    const message = toText(toRecord(data).error)?.trim() || texts.t('Notifications:settings.updateFailed');
    operations.tell({ message, variant: 'error', autoHideDuration: FAILURE_DURATION_MS });
  };
}
