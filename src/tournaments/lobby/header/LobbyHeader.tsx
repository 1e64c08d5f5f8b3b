/*
 * Draws the head of the lobby: name and state, the amounts of money, and on the desktop also a
 * column of figures and the countdown panel. On a telephone the last two are left out here, and
 * the join and registration buttons passed in go unused. Figures that the server has not told are
 * dropped rather than shown as zero. The longer tournament details are loaded on demand, when the
 * player turns to the info button.
 */
import Info from 'lucide-react/icons/info';
import { Suspense, type ReactNode } from 'react';
import { formatDollarsAndCents } from '../../../figures/money';
import { formatNumber } from '../../../figures/numbers';
import { useTexts } from '../../../i18n';
import { setApart } from '../../../i18n/setApart';
import { IconButton } from '../../../ui/IconButton';
import { isMobileLayout } from '../../../ui/isMobileLayout';
import { lazyPart } from '../../../ui/lazyPart';
import { Popover } from '../../../ui/Popover';
import { Spinner } from '../../../ui/Spinner';
import { formatEntries } from '../../record/playerCounts';
import { toLegibleColor } from '../../record/startTexts';
import { describeTournamentState } from '../../record/stateTexts';
import { displayPrizePool, formatEntryPrice } from '../../record/tournamentAmounts';
import { TournamentLogo } from '../../TournamentLogo';
import type { TournamentLobby } from '../describeLobby';
import { formatGameType } from '../lobbyTexts';
import { CountdownPanel } from './CountdownPanel';
import styles from './LobbyHeader.module.css';

/**
 * Loaded apart from the lobby, as it is needed just inside the popover. Its preload is called
 * below to start that early.
 */
const TournamentExtraInfo = lazyPart(() => import('../../table/TournamentExtraInfo'));

interface LobbyHeaderProps {
  lobby: TournamentLobby;
  joinButton: ReactNode;
  registration: ReactNode;
  onShowTables: () => void;
}

/**
 * Everything but the lobby is passed on unread to CountdownPanel, so a new action has to be added
 * to the props of both.
 */
export function LobbyHeader({ lobby, ...actions }: LobbyHeaderProps) {
  return (
    <header className={styles.header}>
      <div className={styles.banner}>
        <Title lobby={lobby} />
        <Figures lobby={lobby} />
      </div>
      {!isMobileLayout && (
        <>
          <SideColumn lobby={lobby} />
          <CountdownPanel lobby={lobby} {...actions} />
        </>
      )}
    </header>
  );
}

function Title({ lobby }: { lobby: TournamentLobby }) {
  const t = useTexts('Tournament');
  const { now, tournament, userId } = lobby;
  // Is given the lobby's own time, so that the badge agrees with the flags worked out for the same
  // render.
  const badge = describeTournamentState(tournament, userId, t, now);
  // The badge colour goes in as the custom property --mark, which leaves it to the style sheet
  // where to use it. The info button appears just when there is extra information to show.
  return (
    <div className={styles.title}>
      <TournamentLogo imageName={tournament.imageName} alt={t('Tournament:pictures.logo')} className={styles.logo} />
      <div>
        <h2 className={styles.name}>
          {tournament.templateName || tournament.name}
          {tournament.tournamentExtraInformation && <MoreInformation lobby={lobby} />}
        </h2>
        <p className={styles.marks}>
          <span className={styles.status} style={{ '--mark': toLegibleColor(badge.color) }}>
            {badge.text}
          </span>
          <span className={styles.game} data-type={tournament.type}>
            {formatGameType(tournament, t)}
          </span>
        </p>
      </div>
    </div>
  );
}

/**
 * Must be rendered just for a tournament with extra information, as Title does: the value is
 * passed on below with a non-null assertion.
 */
function MoreInformation({ lobby }: { lobby: TournamentLobby }) {
  const t = useTexts('Tournament');
  const { hasStarted, tournament } = lobby;
  const label = t('Tournament:title');
  // Pointer or focus on the button starts the loading, before the popover asks for the content;
  // Suspense shows the spinner if it still isn't there. The prize pool is left undefined without
  // terms, since an amount worked out from an incomplete record could mislead.
  return (
    <Popover
      label={label}
      openOnHover
      className={styles.moreInformation}
      trigger={
        <IconButton
          label={label}
          size="small"
          onPointerEnter={TournamentExtraInfo.preload}
          onFocus={TournamentExtraInfo.preload}
        >
          <Info />
        </IconButton>
      }
    >
      <Suspense fallback={<Loading />}>
        <TournamentExtraInfo
          inline
          hasStarted={hasStarted}
          tournamentExtraInformation={tournament.tournamentExtraInformation!}
          prizePool={lobby.hasTerms ? displayPrizePool(tournament) : undefined}
          guaranteedPrizePool={tournament.guaranteedPrizePool}
        />
      </Suspense>
    </Popover>
  );
}

function Loading() {
  const t = useTexts('Tournament');
  return (
    <p className={styles.loading}>
      <Spinner size={28} label={t('Tournament:info.loading')} />
    </p>
  );
}

function Figures({ lobby: { hasTerms, tournament } }: { lobby: TournamentLobby }) {
  const t = useTexts('Tournament');
  // Without terms neither price nor prize pool can be relied on, so the whole block goes, the
  // trophy with it.
  if (!hasTerms) return null;
  const { guaranteedPrizePool } = tournament;
  // The guarantee is turned into a boolean before the test. A bare 0 would be printed by React as
  // the text 0, whereas false prints nothing.
  return (
    <div className={styles.figures}>
      <img
        className={styles.trophy}
        src="images/tournament/trophy-icon.svg"
        alt={t('Tournament:pictures.trophy')}
        draggable={false}
      />
      <dl className={styles.amounts}>
        <Figure label={t('Tournament:info.prizePool')} isGolden>
          {formatDollarsAndCents(displayPrizePool(tournament))}
        </Figure>
        <Figure label={t('Tournament:info.buyIn')}>{formatEntryPrice(tournament, t)}</Figure>
        {Boolean(guaranteedPrizePool) && (
          <Figure label={t('Tournament:info.guaranteed')}>{formatDollarsAndCents(guaranteedPrizePool!)}</Figure>
        )}
      </dl>
    </div>
  );
}

function SideColumn({ lobby: { blindLevel, hasTerms, tournament } }: { lobby: TournamentLobby }) {
  const t = useTexts('Tournament');
  const { maxPlayers, minPlayers, registeredPlayerCount, startingChips } = tournament;
  // Without terms the maximum is passed as 0 instead of the record's value. The minimum of players
  // and the starting chips are left out when they are 0, and the blinds when no level is known. At
  // level 3 with blinds of 100 and 200, the text gets the level 3 and the pair 100/200 as one
  // piece.
  return (
    <dl className={styles.side}>
      <Figure label={t('Tournament:info.entries')}>
        {formatEntries(registeredPlayerCount, hasTerms ? maxPlayers : 0)}
      </Figure>
      {minPlayers > 0 && <Figure label={t('Tournament:info.minPlayers')}>{String(minPlayers)}</Figure>}
      {Boolean(startingChips) && (
        <Figure label={t('Tournament:info.startingChips')}>{formatNumber(startingChips!)}</Figure>
      )}
      {blindLevel && (
        <Figure label={t('Tournament:info.blindLevel')}>
          {t('Tournament:info.shortLevelBlinds', {
            level: blindLevel.level,
            blinds: setApart(`${formatNumber(blindLevel.smallBlind)}/${formatNumber(blindLevel.bigBlind)}`),
          })}
        </Figure>
      )}
    </dl>
  );
}

interface FigureProps {
  label: string;
  isGolden?: boolean;
  /**
   * Takes text alone, so callers format their numbers first, even a plain one such as the minimum
   * of players.
   */
  children: string;
}

function Figure({ label, isGolden = false, children }: FigureProps) {
  // The attribute data-golden is there for a golden figure and absent for others, as undefined
  // keeps React from writing it.
  return (
    <div className={styles.figure}>
      <dt>{label}</dt>
      <dd data-golden={isGolden || undefined}>{children}</dd>
    </div>
  );
}
