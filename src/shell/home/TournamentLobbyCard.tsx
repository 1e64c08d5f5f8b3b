/*
 * Shows a tournament as a card with its start, state, marks, first players and prices. The card
 * itself is drawn again only when its props change. What depends on the time of day sits in
 * StartTime and StateChip, which follow the clock on their own, so a tick doesn't redraw the whole
 * card. Texts and colours of both come from the tournament helpers and pass through
 * withLegibleColor.
 */
import Clock from 'lucide-react/icons/clock';
import { memo } from 'react';
import type { UserState } from '../../core/model/AppState';
import { formatShortDollars } from '../../figures/money';
import { useTexts, type TextLookUp } from '../../i18n';
import { setApart } from '../../i18n/setApart';
import { defaultAvatarForUser } from './defaultAvatarForUser';
import { freerollIconUrl, satelliteIconUrl } from '../../lobbies/lobbyAssets';
import type { TournamentPlayer, TournamentRecord } from '../../protocol/tournament';
import { TournamentLockBadge } from '../../tournaments/access/view/TournamentLockBadge';
import { tournamentStartText, withLegibleColor } from '../../tournaments/record/startTexts';
import { describeBriefTournamentState } from '../../tournaments/record/stateTexts';
import { displayPrizePool } from '../../tournaments/record/tournamentAmounts';
import { useEverySecond } from '../../tournaments/schedule/secondClock';
import { TournamentLogo } from '../../tournaments/TournamentLogo';
import { Avatar } from '../../ui/Avatar';
import { classNames } from '../../ui/classNames';
import { Tooltip } from '../../ui/Tooltip';
import styles from './TournamentLobbyCard.module.css';

/**
 * The placeholder repeats this height as a number of its own.
 */
const LOGO_HEIGHT_PX = 45;
const AVATAR_PX = 18;
/**
 * Further players are only counted, in the figure after the avatars.
 */
const MOST_AVATARS = 6;

interface TournamentLobbyCardProps {
  /**
   * The card is memoized and compares its props by identity: a tournament altered in place would
   * not be drawn again, and a handleClick made anew on each render would undo the saving.
   */
  tournament: TournamentRecord;
  /**
   * Narrowed to the id, the only part the state chip needs.
   */
  userState: Pick<UserState, 'id'>;
  handleClick: (gameId: string) => void;
  /** Its place beside others, and at which widths it is shown. */
  className?: string;
}

/** One tournament on the home screens. A click anywhere leads to its lobby. */
export const TournamentLobbyCard = memo(function TournamentLobbyCard({
  tournament,
  userState,
  handleClick,
  className,
}: TournamentLobbyCardProps) {
  const t = useTexts('Tournament');
  const { gameId, imageName, name, playerList } = tournament;
  // The click handler sits on the article alone. A handler on the name's button as well would run
  // handleClick twice, and stopping the event there would cut off the keyboard.
  return (
    <article className={classNames(styles.card, className)} onClick={() => handleClick(gameId)}>
      <header className={styles.header}>
        <TournamentLogo imageName={imageName} height={LOGO_HEIGHT_PX} />
        <StartTime tournament={tournament} />
      </header>
      {/* For the keyboard and for readers of screens; its click goes on to the card. */}
      <button type="button" className={styles.name} title={name}>
        {name}
      </button>
      <div className={styles.marks}>
        <StateChip tournament={tournament} userId={userState.id} />
        <span className={styles.chip}>{t('Tournament:gameTypes.holdem')}</span>
        <Marks tournament={tournament} />
      </div>
      {playerList.length > 0 && <Players players={playerList} />}
      <footer className={styles.footer}>
        <span>
          {t('Tournament:info.buyIn')}: <b>{describeEntry(tournament, t)}</b>
        </span>
        <span>
          {t('Tournament:info.prize')}: <b>{formatShortDollars(displayPrizePool(tournament))}</b>
        </span>
      </footer>
    </article>
  );
});

function StartTime({ tournament }: { tournament: TournamentRecord }) {
  const t = useTexts('Tournament');
  // The text is worked out anew in the callback, so it can change with time though the tournament
  // stays the same.
  const { color, label, text } = useEverySecond(() => withLegibleColor(tournamentStartText(tournament, t)));
  return (
    <span className={styles.start}>
      <Clock aria-hidden />
      <span>
        {label}{' '}
        <span className={styles.time} style={{ color }}>
          {text}
        </span>
      </span>
    </span>
  );
}

function StateChip({ tournament, userId }: { tournament: TournamentRecord; userId: string }) {
  const t = useTexts('Tournament');
  // Needs the player's id, as the state is described from that player's side. The colour goes to
  // the stylesheet as a custom property, which leaves it to the chip's rules where to use it.
  const { color, text } = useEverySecond(() => withLegibleColor(describeBriefTournamentState(tournament, userId, t)));
  return (
    <span className={classNames(styles.chip, styles.state)} style={{ '--state-color': color }}>
      {text}
    </span>
  );
}

function Marks({ tournament }: { tournament: TournamentRecord }) {
  const t = useTexts('Tournament');
  // A buy-in of null means that it isn't known, so the freeroll mark asks for exactly 0; a test
  // for a falsy value would mark both.
  const { buyIn, isSatellite, name } = tournament;
  return (
    <>
      {isSatellite && <Mark icon={satelliteIconUrl} text={t('Tournament:tooltips.satellite')} />}
      {buyIn === 0 && <Mark icon={freerollIconUrl} text={t('Tournament:tooltips.freeroll')} />}
      <TournamentLockBadge {...tournament} tournamentName={name} />
    </>
  );
}

/**
 * The same text serves as the tooltip and as the image's alternative, so the mark is readable
 * without hovering.
 */
function Mark({ icon, text }: { icon: string; text: string }) {
  return (
    <Tooltip content={text}>
      <img src={icon} alt={text} width={16} height={16} draggable={false} />
    </Tooltip>
  );
}

/** The first of those who have registered, and how many more there are. */
function Players({ players }: { players: readonly TournamentPlayer[] }) {
  // Nine players give six avatars and +3. Six give 0 and four give -2, and in both cases the
  // figure is left out.
  const further = players.length - MOST_AVATARS;
  // Pictures are chosen by user id, so a player without a name still gets one; the missing name
  // becomes an empty string.
  return (
    <div className={styles.players}>
      {players.slice(0, MOST_AVATARS).map(({ userId, username = '' }) => (
        <Avatar
          key={userId}
          name={username}
          src={defaultAvatarForUser(userId)}
          size={AVATAR_PX}
          className={styles.avatar}
        />
      ))}
      {further > 0 && <span className={styles.further}>+{further}</span>}
    </div>
  );
}

function describeEntry({ buyIn, entryFee }: TournamentRecord, t: TextLookUp): string {
  // Has to be told apart from 0, which is a price: the tournament is free.
  if (buyIn === null) return t('Tournament:labels.na');
  if (buyIn === 0) return t('Tournament:gameTypes.freeroll');
  const price = formatShortDollars(buyIn);
  // A buy-in of 10 with a fee of 1 is shown as two amounts joined by a plus, so the player sees
  // what goes on top; without a fee the buy-in stands alone.
  return setApart(entryFee > 0 ? `${price} + ${formatShortDollars(entryFee)}` : price);
}
