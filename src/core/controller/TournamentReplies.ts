import { toRecord, toText, type JsonRecord } from '../../protocol/values';
import type { ControllerContext } from './ControllerContext';

const failureCodes: readonly string[] = [
  'PASSWORD_REQUIRED',
  'INVALID_PASSWORD',
  'RATE_LIMITED',
  'TOURNAMENT_NOT_FOUND',
  'INVALID_REQUEST',
  'ACCESS_CONFIGURATION_ERROR',
];

/** The server's answers to requests at tournaments. The access dialog sees each first and may speak for it. */
export class TournamentReplies {
  private readonly context: ControllerContext;

  constructor(context: ControllerContext) {
    this.context = context;
  }

  /** True when the access dialog tells the player about this answer. */
  observe(event: string, data: unknown): boolean {
    return this.context.operations.handleTournamentAccessProtocolResult(event, data).suppressUserFeedback;
  }

  handleRegistrationResult(event: string, data: unknown): void {
    const { operations } = this.context;
    const access = operations.handleTournamentAccessProtocolResult(event, data);
    if (!access.terminal || access.suppressUserFeedback) return;
    const result = toRecord(data);
    if (!isFailure(result)) {
      this.refresh();
      return;
    }
    const message = toText(result.message) ?? toText(result.reason) ?? 'Tournament registration failed.';
    operations.handleTournamentError({ ...result, message });
  }

  refresh(): void {
    this.context.operations.requestLobbyUpdate();
    this.context.operations.refreshTournamentSchedule();
  }
}

function isFailure({ success, accepted, code }: JsonRecord): boolean {
  if (success === false || accepted === false) return true;
  const word = typeof code === 'string' ? code.toUpperCase() : '';
  return word.includes('FAILED') || word.includes('ERROR') || failureCodes.includes(word);
}
