/*
 * Draws what stands above a table in one of two shapes: a single menu on a mobile layout,
 * otherwise a corner with the stakes beside a header of buttons. Everything comes from one
 * LiveTable record, and the pieces that the shapes share are worked out before one of them is
 * chosen. Whether the tournament dialog is open is kept here, so either shape can open the same
 * dialog. The two hooks at the end hold on to their results, so a redraw of the table alone
 * doesn't hand its children new props.
 */
import { Suspense, useCallback, useMemo, useState, type ReactElement } from 'react';
import { canLeaveTournamentRoom } from '../../../core/rooms/leaveRules';
import { t } from '../../../i18n';
import type { IJoinedRoomState } from '../../../core/model/IJoinedRoomState';
import type { TournamentTable } from '../../../tournaments/table/useTournamentTablePrizePool';
import { isMobileLayout } from '../../../ui/isMobileLayout';
import { lazyPart } from '../../../ui/lazyPart';
import type { LiveTable } from '../LiveTable';
import { MobileTableMenu } from './MobileTableMenu';
import { TableAppearanceMenu } from './TableAppearanceMenu';
import { TableHeader } from './TableHeader';
import { TableInformation } from './TableInformation';
import styles from './TableTop.module.css';
import { TournamentInformationDialog } from './TournamentInformationDialog';
import { useHeaderActions } from './useHeaderActions';

/** Nothing that a player would miss: should it not load, its place stays empty. */
const CasinoQuickLinks = lazyPart(
  () => import('./CasinoQuickLinks'),
  () => null,
);

// The same elements each time: they have nothing to do with what happens at the table.
const embeddedQuickLinks = describeQuickLinks(true);
const detachedQuickLinks = describeQuickLinks(false);

/**
 * The Suspense has no fallback, so nothing is drawn until the links have loaded. It also keeps
 * their loading from suspending the rest of the table's top.
 */
function describeQuickLinks(embedded: boolean): ReactElement {
  return (
    <Suspense>
      <CasinoQuickLinks embedded={embedded} />
    </Suspense>
  );
}

/** What stands over the table: its stakes, and the buttons. */
export function TableTop({ table }: { table: LiveTable }) {
  const { props, state, model, throwables, viewer, currency } = table;
  // A host that says nothing of it gets the embedded arrangement.
  const { roomState: room, isDetached = false } = props;
  const { showStatusNotification } = model;
  // Its identity lasts as long as the model's function does, so it doesn't count as a changed prop
  // on each redraw. The function has been taken off the model and is called without it as
  // receiver.
  const announceCopy = useCallback(
    () => showStatusNotification(t('GameRoom:notifications.gameIdCopied'), 'SYSTEM_SUCCESS'),
    [showStatusNotification],
  );
  const tournament = useTournamentOfTable(room);
  const [isTournamentShown, setIsTournamentShown] = useState(false);
  const showTournament = useCallback(() => setIsTournamentShown(true), []);
  // Null away from tournaments, so no dialog is mounted there. At a tournament it is mounted while
  // closed, too, and only `open` changes.
  const tournamentInformation = tournament && (
    <TournamentInformationDialog
      tournament={tournament}
      open={isTournamentShown}
      onClose={() => setIsTournamentShown(false)}
    />
  );
  const appearanceMenu = useAppearanceMenu(table);
  const headerActions = useHeaderActions(table);
  // Either sign of elimination is enough, the flag or the time. With neither set, Boolean turns
  // the missing value into a plain false.
  const canLeave = canLeaveTournamentRoom({
    isTournamentTable: room.isTournamentTable,
    isTableClosed: room.isTableClosed,
    isUserSeated: viewer.isSeated,
    isTournamentEliminated: Boolean(room.tournamentEliminated || room.tournamentEliminationTime),
  });
  // Every hook has to stay above this return, since React needs the same hooks in the same order
  // on each render. The header actions are therefore computed here even though the mobile menu
  // isn't given them.
  if (isMobileLayout) {
    return (
      <>
        <MobileTableMenu
          table={table}
          canLeave={canLeave}
          onShowTournament={showTournament}
          appearanceMenu={appearanceMenu}
        />
        {tournamentInformation}
      </>
    );
  }
  // Besides being shown, this decides about the game id: an 'aof' table gets undefined in its
  // place, and so does a detached one.
  const isAof = room.type === 'aof';
  // The links are drawn once, in one of two places: detached ones before the corner, embedded ones
  // inside it after the table's information.
  const quickLinks = isDetached ? detachedQuickLinks : embeddedQuickLinks;
  return (
    <>
      {isDetached && quickLinks}
      <div className={styles.corner}>
        <TableInformation
          roomId={room.roomId}
          name={room.name}
          isAof={isAof}
          isFinalTournamentTable={room.isFinalTournamentTable}
          smallBlind={room.smallBlind}
          bigBlind={room.bigBlind}
          ante={room.ante}
          maxBuyIn={room.maxBuyIn}
          currency={currency}
          tournament={tournament}
          gameId={isAof || isDetached ? undefined : room.gameId_}
          onCopied={announceCopy}
        />
        {!isDetached && quickLinks}
      </div>
      <TableHeader
        isPaused={room.isPausedForTableOperation}
        isTournamentTable={room.isTournamentTable}
        isSeated={viewer.isSeated}
        canLeave={canLeave}
        hasResults={state.lastResults !== null}
        areResultsOpen={state.openedResults !== null}
        actions={headerActions}
        throwables={throwables}
        audioPresetManager={model.audioPresetManager}
        requests={model.requests}
        appearanceMenu={appearanceMenu}
        onResultsToggle={model.handlePinToggle}
        onShowTournament={showTournament}
      />
      {tournamentInformation}
    </>
  );
}

/** The very same element until the look or its choice changes, so that the header is drawn only for its own sake. */
function useAppearanceMenu({ props, appearance }: LiveTable): ReactElement {
  const { appearanceSelectorMode, appearanceSelectorOpen, onAppearanceSelectorOpenChange } = props;
  const { appearanceSelectorExpandedSections, onAppearanceSelectorExpandedSectionsChange } = props;
  // React can skip an element that is identical to the last one. Each prop has to be among the
  // dependencies as well, or the menu would go on showing the old value.
  return useMemo(
    () => (
      <TableAppearanceMenu
        appearance={appearance}
        mode={appearanceSelectorMode}
        open={appearanceSelectorOpen}
        onOpenChange={onAppearanceSelectorOpenChange}
        expandedSections={appearanceSelectorExpandedSections}
        onExpandedSectionsChange={onAppearanceSelectorExpandedSectionsChange}
      />
    ),
    [
      appearance,
      appearanceSelectorMode,
      appearanceSelectorOpen,
      onAppearanceSelectorOpenChange,
      appearanceSelectorExpandedSections,
      onAppearanceSelectorExpandedSectionsChange,
    ],
  );
}

/** The very same record until the tournament has changed, however often the table does. */
function useTournamentOfTable(room: IJoinedRoomState): TournamentTable | null {
  // The fields are taken out singly so that the memo compares them and not the room. A new room
  // record with the same six values gives the old tournament record back. Objects among them are
  // compared by identity, so an equal copy counts as a change.
  const { guaranteedPrizePool, isTournamentTable, prizePool, tournamentExtraInformation } = room;
  const { tournamentGameId, tournamentId } = room;
  return useMemo(
    () =>
      isTournamentTable
        ? { guaranteedPrizePool, prizePool, tournamentExtraInformation, tournamentGameId, tournamentId }
        : null,
    [guaranteedPrizePool, isTournamentTable, prizePool, tournamentExtraInformation, tournamentGameId, tournamentId],
  );
}
