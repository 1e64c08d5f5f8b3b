/*
 * Draws one game as a card with its picture, the buttons that start it and a line about its
 * provider, and the placeholder that takes a card's place during loading. A click only calls
 * onLaunch; the launch itself runs elsewhere and comes back as isLaunching, which makes the play
 * button busy and disables the demo button. The provider line holds the one piece of state,
 * whether the box with the game's facts is open.
 */
import Info from 'lucide-react/icons/info';
import { memo, useCallback, useRef, useState, type SyntheticEvent } from 'react';
import { useTexts } from '../../../i18n';
import { Button } from '../../../ui/Button';
import { Skeleton } from '../../../ui/Skeleton';
import { casinoGameCardImageUrl, casinoGameTileImageUrl, casinoProviderIconUrl } from '../data/casinoPictures';
import { casinoProviderDisplayName } from '../data/casinoLabels';
import type { CasinoGame, CasinoProvider } from '../data/casinoRecords';
import type { LaunchGame } from '../launch/useGameLaunch';
import styles from './GameCard.module.css';
import { GameFacts } from './GameFacts';

interface GameCardProps {
  game: CasinoGame;
  /**
   * Undefined when the game's provider isn't among those loaded; the card then still shows the
   * game.
   */
  provider: CasinoProvider | undefined;
  /** Its launch is under way. */
  isLaunching: boolean;
  /** Upright, for the row on top. */
  isTile?: boolean;
  onLaunch: LaunchGame;
}

/**
 * Memoised, so that in a grid of many cards a launch renders anew only those whose isLaunching
 * changes, provided that the other props keep their identity. An inline onLaunch from the parent
 * would undo this.
 */
export const GameCard = memo(function GameCard(props: GameCardProps) {
  const { game, provider, isLaunching, isTile = false, onLaunch } = props;
  const t = useTexts('Casino');
  const title = game.title ?? '';
  return (
    <article className={styles.card} data-tile={isTile || undefined} aria-label={title}>
      <div className={styles.frame}>
        <img
          className={styles.picture}
          src={isTile ? casinoGameTileImageUrl(game) : casinoGameCardImageUrl(game)}
          alt={title}
          loading="lazy"
          decoding="async"
          draggable={false}
        />
        <div className={styles.buttons} data-busy={isLaunching || undefined}>
          <Button variant="primary" size="small" busy={isLaunching} onClick={() => onLaunch(game, false)}>
            {t('Casino:gameCard.play')}
          </Button>
          {game.demoWorking && (
            <Button size="small" className={styles.demo} disabled={isLaunching} onClick={() => onLaunch(game, true)}>
              {t('Casino:gameCard.demo')}
            </Button>
          )}
        </div>
      </div>
      <ProviderLine game={game} provider={provider} />
    </article>
  );
});

function ProviderLine({ game, provider }: Pick<GameCardProps, 'game' | 'provider'>) {
  // The facts are placed against this element, so the ref goes to GameFacts as its anchor.
  const info = useRef<HTMLSpanElement>(null);
  const [isOpen, setIsOpen] = useState(false);
  // Kept stable because GameFacts has it as a dependency of its effect; a new function on each
  // render would take its window listeners off and put them on again.
  const close = useCallback(() => setIsOpen(false), []);
  const name = casinoProviderDisplayName(provider);
  const icon = casinoProviderIconUrl(provider);
  // A provider with either a name or an icon gets the line; with neither, the whole line goes, and
  // the facts with it.
  if (!name && !icon) return null;
  return (
    <div className={styles.provider}>
      {icon && <img className={styles.providerIcon} src={icon} alt="" height={13} onError={hide} />}
      <span className={styles.providerName}>{name}</span>
      <span
        ref={info}
        className={styles.info}
        onPointerEnter={() => setIsOpen(true)}
        // A finger leaves at once, before anybody can read.
        onPointerLeave={({ pointerType }) => pointerType !== 'touch' && close()}
      >
        <Info aria-hidden />
      </span>
      {isOpen && <GameFacts game={game} anchor={info} onClose={close} />}
    </div>
  );
}

/**
 * A picture that fails to load is hidden on the element itself, without a render, and the
 * provider's name beside it stays.
 */
function hide({ currentTarget }: SyntheticEvent<HTMLImageElement>): void {
  currentTarget.hidden = true;
}

/** Keeps the place of a card. */
export function SkeletonCard({ isTile = false }: { isTile?: boolean }) {
  return (
    <div className={styles.card} data-tile={isTile || undefined} aria-hidden>
      <div className={styles.frame}>
        <Skeleton height="100%" />
      </div>
      <div className={styles.provider}>
        <Skeleton width="55%" height={9} />
      </div>
    </div>
  );
}
