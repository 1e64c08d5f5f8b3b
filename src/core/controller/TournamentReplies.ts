import { toRecord, toText } from '../../protocol/values';
import type { ControllerContext } from './ControllerContext';
import { findNoticeText } from './findNoticeText';
import { findRefusalText } from './findRefusalText';
import { readOutcome } from './outcomes';

/** The server's answers to requests at tournaments. The access dialog sees each first and may speak for it. */
export class TournamentReplies {
  constructor(private readonly context: ControllerContext) {}

  /** True when the access dialog tells the player about this answer. */
  observe(event: string, data: unknown): boolean {
    return this.context.operations.handleTournamentAccessProtocolResult(event, data).suppressUserFeedback;
  }

  handleRegistrationResult(event: string, data: unknown): void {
    const { operations, texts } = this.context;
    if (!this.isOutcome(event, data)) return;
    const result = toRecord(data);
    const outcome = readOutcome(event, result);
    const reason = findNoticeText(result, texts) ?? toText(result.message) ?? findRefusalText(result, texts);
    if (outcome === 'refused') {
      const message = reason ?? texts.t('GameRoom:notifications.registrationFailed');
      operations.handleTournamentError({ ...result, message });
      return;
    }
    const ownWords = outcome === 'unsaid' && (reason ?? toText(result.code));
    if (ownWords) operations.tell({ message: ownWords, variant: 'info', urgency: 'important' });
    this.refresh();
  }

  handleError(data: unknown): void {
    if (this.isOutcome('error', data)) this.context.operations.handleTournamentError(data);
  }

  handleRebuyResult(data: unknown): void {
    if (this.isOutcome('rebuyResult', data)) this.context.operations.handleTournamentRebuyResult(data);
  }

  handleAddonResult(data: unknown): void {
    if (this.isOutcome('addonResult', data)) this.context.operations.handleTournamentAddonResult(data);
  }

  refresh(): void {
    this.context.operations.requestLobbyUpdate();
    this.context.operations.refreshTournamentSchedule();
  }

  /** False while the server is still at it, when it has said so before, and when the access dialog tells what came of it. */
  private isOutcome(event: string, data: unknown): boolean {
    const { names, operations } = this.context;
    const access = operations.handleTournamentAccessProtocolResult(event, data);
    return access.terminal && !access.suppressUserFeedback && !names.requests.isRepeated(data);
  }
}
