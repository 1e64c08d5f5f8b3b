import type { ControllerContext } from '../../core/controller/ControllerContext';
import { findNoticeText } from '../../core/controller/findNoticeText';
import { isTournamentFailure } from '../../core/controller/tournamentFailures';
import { changeRoom } from '../../core/rooms/changeRoom';
import { formatNumber } from '../../figures/numbers';
import type { SitOptions } from '../../core/model/IJoinedRoomState';
import { toAmount, toRecord, toText } from '../../protocol/values';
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

  constructor(private readonly context: ControllerContext) {}

  // The player's answers

  readonly requestTournamentAddonGetOffer = (gameId: string): void => {
    this.context.connection.send('tournament', 'addonGetOffer', { gameId });
  };

  readonly sendTournamentRebuyAccept = (gameId: string): void => {
    // Who has lost his new chips, too, buys anew, even if nobody knows what became of the last time.
    const purchase = `rebuy ${gameId} ${this.rebuyCounts.get(gameId) ?? 0}`;
    this.accept('rebuy', gameId, purchase);
  };

  readonly sendTournamentRebuyDecline = (gameId: string): void => {
    this.context.connection.send('tournament', 'rebuyDecline', { gameId });
  };

  readonly sendTournamentAddonAccept = (gameId: string): void =>
    // The same offer can be asked for again, while the answer to the last purchase is still to come.
    this.accept('addon', gameId, `addon ${gameId}`);

  readonly sendTournamentAddonDecline = (gameId: string): void => {
    this.context.connection.send('tournament', 'addonDecline', { gameId });
  };

  // The server's offers

  readonly attachRebuyOfferToTournamentRoom = (data: unknown): void => {
    const offer = toRecord(data);
    const tournamentId = toText(offer.tournamentId);
    if (!tournamentId) return;
    const secondsToExpire = toAmount(offer.secondsToExpire) ?? 0;
    const expiresAt = new Date(this.context.serverClock.now() + Math.max(0, secondsToExpire) * 1000).toISOString();
    const { chips, price } = readTerms(offer);
    this.rebuyCounts.set(tournamentId, (this.rebuyCounts.get(tournamentId) ?? 0) + 1);
    const rebuyOffer = { tournamentId, chips, price, secondsToExpire, expiresAt };
    this.changeOptions(tournamentId, { rebuyOffer }, true);
  };

  readonly attachAddonOfferToTournamentRoom = (data: unknown): void => {
    const offer = toRecord(data);
    const tournamentId = toText(offer.tournamentId);
    if (!tournamentId) return;
    const endsAt = offer.endsAt as string | number;
    const maxPerPlayer = toAmount(offer.maxPerPlayer) ?? 0;
    const addonOffer = { tournamentId, endsAt, ...readTerms(offer), maxPerPlayer };
    this.changeOptions(tournamentId, { addonOffer }, true);
  };

  readonly handleTournamentRebuyResult = (data: unknown): void => {
    const result = toRecord(data);
    if (isTournamentFailure(result, toText(result.code) ?? '')) this.handleTournamentError(data);
    else this.endOffer(toText(result.gameId) ?? toText(result.tournamentId), 'rebuyOffer');
  };

  readonly handleTournamentAddonResult = (data: unknown): void => {
    const { chipsGranted, code, result, tournamentId: id } = toRecord(data);
    const tournamentId = toText(id);
    const table = findJoinedTournamentTable(this.context.model.getState(), tournamentId);
    if (!table) return;
    const { texts } = this.context;
    if (result !== 'success') {
      const message = texts.t(addonFailures.get(code) ?? 'Notifications:addon.purchaseFailed');
      this.tell(tournamentId, message, 'error');
      return;
    }
    this.endOffer(tournamentId, 'addonOffer');
    const chips = formatNumber(toAmount(chipsGranted) ?? 0);
    this.tell(tournamentId, texts.t('Notifications:addon.purchased', { chips }), 'success');
  };

  readonly handleTournamentError = (data: unknown): void => {
    const { texts } = this.context;
    const failure = toRecord(data);
    const gameId = toText(failure.gameId);
    const message = toText(failure.message);
    const isRebuy = REBUY_FAILURE.test(message ?? '');
    if (isRebuy) this.changeOptions(gameId, { rebuyOffer: undefined }, false);
    const notice = isRebuy
      ? texts.t('Notifications:rebuy.notEnoughBalance')
      : (findNoticeText(failure, texts) ?? message ?? texts.t('Notifications:tournament.error'));
    this.tell(gameId, notice, 'error');
  };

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
  private accept(kind: 'rebuy' | 'addon', gameId: string, purchase: string): void {
    const { connection, operations } = this.context;
    operations.sendWithTournamentAccess({ kind, gameId, purchase }, (requestId) =>
      connection.send('tournament', `${kind}Accept`, { gameId, requestId }),
    );
  }

  /** The dialog goes with the last offer: without one it would ask for a buy-in, as at a cash table. */
  private endOffer(tournamentId: string | null, kind: 'rebuyOffer' | 'addonOffer'): void {
    const table = findJoinedTournamentTable(this.context.model.getState(), tournamentId);
    const otherOffer = table?.sitOptions?.[kind === 'rebuyOffer' ? 'addonOffer' : 'rebuyOffer'];
    const staysOpen = table?.showSitOptionsModal === true && Boolean(otherOffer);
    this.changeOptions(tournamentId, { [kind]: undefined }, staysOpen);
  }

  private changeOptions(tournamentId: string | null, offer: Partial<SitOptions>, showSitOptionsModal: boolean): void {
    const { model } = this.context;
    const table = findJoinedTournamentTable(model.getState(), tournamentId);
    if (!table) return;
    changeRoom(model, table.roomId, (room) => ({
      ...room,
      sitOptions: { ...room.sitOptions, ...offer } as SitOptions,
      showSitOptionsModal,
    }));
  }
}

function readTerms({ chips, price }: Record<string, unknown>): { chips: number; price: number } {
  return { chips: toAmount(chips) ?? 0, price: toAmount(price) ?? 0 };
}
