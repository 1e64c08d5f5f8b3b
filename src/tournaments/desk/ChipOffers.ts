import type { ControllerContext } from '../../core/controller/ControllerContext';
import { findNoticeText } from '../../core/controller/findNoticeText';
import { isTournamentFailure } from '../../core/controller/tournamentFailures';
import { formatNumber } from '../../figures/numbers';
import { toAmount, toIdentifier, toRecord, toText, type JsonRecord } from '../../protocol/values';
import { OpenOffers, type OfferKind } from './OpenOffers';
import { findJoinedTournamentTable } from './tournamentTables';

const PURCHASE_NOTICE_MS = 4000;
const FAILURE_NOTICE_MS = 5000;

const addonFailures = new Map<unknown, string>([
  ['ADDON_WINDOW_CLOSED', 'Notifications:addon.offerExpired'],
  ['ADDON_MAX_REACHED', 'Notifications:addon.limitReached'],
  ['INSUFFICIENT_FUNDS', 'Notifications:addon.insufficientFunds'],
  ['TX_ERROR', 'Notifications:addon.transactionError'],
]);

/** Only its words tell that an error is about a rebuy. */
const REBUY_FAILURE = /insufficient\s+funds\s+for\s+rebuy|rebuy\s+failed/i;

/** Rebuys and add-ons: what the server offers at a tournament's table, and what the player answers. */
export class ChipOffers {
  /** How often a rebuy has been offered in each tournament. */
  private readonly rebuyCounts = new Map<string, number>();
  /** Events and the request ids that they answered. */
  private readonly knownAnswers = new Set<string>();
  private readonly offers: OpenOffers;

  constructor(private readonly context: ControllerContext) {
    this.offers = new OpenOffers(context);
  }

  // The player's answers

  readonly requestTournamentAddonGetOffer = (gameId: string): void => {
    this.context.connection.send('tournament', 'addonGetOffer', { gameId });
  };

  readonly sendTournamentRebuyAccept = (gameId: string): void => {
    // Who has lost his new chips, too, buys anew, even if nobody knows what became of the last time.
    const purchase = `rebuy ${gameId} ${this.rebuyCounts.get(gameId) ?? 0}`;
    this.accept('rebuy', gameId, purchase);
  };

  readonly sendTournamentRebuyDecline = (gameId: string): void => this.offers.decline('rebuy', gameId);

  readonly sendTournamentAddonAccept = (gameId: string): void =>
    // The same offer can be asked for again, while the answer to the last purchase is still to come.
    this.accept('addon', gameId, `addon ${gameId}`);

  readonly sendTournamentAddonDecline = (gameId: string): void => this.offers.decline('addon', gameId);

  // The server's offers

  readonly attachRebuyOfferToTournamentRoom = (data: unknown): void => {
    const offer = toRecord(data);
    const tournamentId = toText(offer.tournamentId);
    if (!tournamentId) return;
    const secondsToExpire = toAmount(offer.secondsToExpire) ?? 0;
    const expiresAt = new Date(this.context.serverClock.now() + Math.max(0, secondsToExpire) * 1000).toISOString();
    this.rebuyCounts.set(tournamentId, (this.rebuyCounts.get(tournamentId) ?? 0) + 1);
    this.offers.open('rebuy', { tournamentId, ...readTerms(offer), secondsToExpire, expiresAt });
  };

  readonly attachAddonOfferToTournamentRoom = (data: unknown): void => {
    const offer = toRecord(data);
    const tournamentId = toText(offer.tournamentId);
    if (!tournamentId) return;
    const endsAt = offer.endsAt as string | number;
    const maxPerPlayer = toAmount(offer.maxPerPlayer) ?? 0;
    this.offers.open('addon', { tournamentId, endsAt, ...readTerms(offer), maxPerPlayer });
  };

  readonly handleTournamentRebuyResult = (data: unknown): void => {
    const result = toRecord(data);
    if (this.isRepeated('rebuyResult', result)) return;
    if (isTournamentFailure(result, toText(result.code) ?? '')) this.reportFailure(result);
    else this.offers.end('rebuy', toText(result.gameId) ?? toText(result.tournamentId));
  };

  readonly handleTournamentAddonResult = (data: unknown): void => {
    const answer = toRecord(data);
    const { chipsGranted, code, result } = answer;
    const tournamentId = toText(answer.tournamentId);
    const table = findJoinedTournamentTable(this.context.model.getState(), tournamentId);
    if (!table || this.isRepeated('addonResult', answer)) return;
    const { texts } = this.context;
    if (result !== 'success') {
      const message = texts.t(addonFailures.get(code) ?? 'Notifications:addon.purchaseFailed');
      this.tell(tournamentId, message, 'error');
      return;
    }
    this.offers.end('addon', tournamentId);
    const chips = formatNumber(toAmount(chipsGranted) ?? 0);
    this.tell(tournamentId, texts.t('Notifications:addon.purchased', { chips }), 'success');
  };

  readonly handleTournamentError = (data: unknown): void => {
    const failure = toRecord(data);
    if (!this.isRepeated('error', failure)) this.reportFailure(failure);
  };

  private reportFailure(failure: JsonRecord): void {
    const { texts } = this.context;
    const gameId = toText(failure.gameId);
    const message = toText(failure.message);
    const isRebuy = REBUY_FAILURE.test(message ?? '');
    if (isRebuy) this.offers.end('rebuy', gameId);
    const notice = isRebuy
      ? texts.t('Notifications:rebuy.notEnoughBalance')
      : (findNoticeText(failure, texts) ?? message ?? texts.t('Notifications:tournament.error'));
    this.tell(gameId, notice, 'error');
  }

  /** Who accepts more than once, since the link is slow, is answered as often, for one purchase. */
  private isRepeated(event: string, { requestId }: JsonRecord): boolean {
    const id = toIdentifier(requestId);
    if (!id) return false;
    const answer = `${event} ${id}`;
    const isKnown = this.knownAnswers.has(answer);
    this.knownAnswers.add(answer);
    return isKnown;
  }

  /** A table's own window may hide the main one, so it is said there as well. */
  private tell(tournamentId: string | null, message: string, variant: 'success' | 'error'): void {
    const { model, operations, windows } = this.context;
    const isFailure = variant === 'error';
    const autoHideDuration = isFailure ? FAILURE_NOTICE_MS : PURCHASE_NOTICE_MS;
    operations.showNotification(message, { variant, autoHideDuration });
    const roomId = findJoinedTournamentTable(model.getState(), tournamentId)?.roomId;
    if (!roomId || !windows.hasWindow(roomId)) return;
    const type = isFailure ? 'SYSTEM_ERROR' : 'SYSTEM_SUCCESS';
    operations.handleServerMessage({ message, type, scope: 'room', roomId });
  }

  /** However often the player accepts, it is one purchase until the server has answered. */
  private accept(kind: OfferKind, gameId: string, purchase: string): void {
    const { connection, operations } = this.context;
    this.offers.noteAcceptance(kind, gameId);
    operations.sendWithTournamentAccess({ kind, gameId, purchase }, (requestId) =>
      connection.send('tournament', `${kind}Accept`, { gameId, requestId }),
    );
  }
}

function readTerms({ chips, price }: Record<string, unknown>): { chips: number; price: number } {
  return { chips: toAmount(chips) ?? 0, price: toAmount(price) ?? 0 };
}
