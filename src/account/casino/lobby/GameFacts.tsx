/*
 * Shows a game's volatility, return and special features in a tooltip placed against the element
 * it is given. It is open for as long as it is mounted, so the parent closes it by no longer
 * rendering it, which onClose asks for.
 */
import { Tooltip as BaseTooltip } from '@base-ui/react/tooltip';
import Check from 'lucide-react/icons/check';
import CircleQuestionMark from 'lucide-react/icons/circle-question-mark';
import { useEffect, type ReactNode, type RefObject } from 'react';
import { useTexts } from '../../../i18n';
import { useWindowContext } from '../../../ui/WindowContext';
import { casinoVolatilityLabel, formatCasinoRtp } from '../data/casinoLabels';
import type { CasinoGame } from '../data/casinoRecords';
import styles from './GameFacts.module.css';

interface GameFactsProps {
  game: CasinoGame;
  anchor: RefObject<HTMLElement | null>;
  /** The player goes on to something else. */
  onClose: () => void;
}

/** What is known of a game's odds, in a box that stands under the card's sign. */
export function GameFacts({ game, anchor, onClose }: GameFactsProps) {
  const t = useTexts('Casino');
  // This window comes from the context and hides the global one, so the listeners go where the
  // context says the box is shown.
  const { overlays, window } = useWindowContext();
  useEffect(() => {
    const events = ['pointerdown', 'scroll'];
    // Listening in the capture phase matters for scroll, which doesn't bubble from an inner
    // element such as the lobby's column. Removal must pass the same flag, or the listener stays.
    for (const event of events) window.addEventListener(event, onClose, true);
    return () => events.forEach((event) => window.removeEventListener(event, onClose, true));
  }, [window, onClose]);
  // Volatility and return keep their rows and show a question mark when empty or zero; the two
  // features get a row only when they are true.
  const { volatility, rtp, isBonusBuy, isMegaways } = game;
  return (
    <BaseTooltip.Root open>
      <BaseTooltip.Portal container={overlays}>
        <BaseTooltip.Positioner
          anchor={anchor}
          side="bottom"
          align="end"
          sideOffset={6}
          collisionPadding={8}
          className={styles.positioner}
        >
          <BaseTooltip.Popup className={styles.facts}>
            <Fact name={t('Casino:gameCard.volatility')}>
              {volatility ? casinoVolatilityLabel(volatility, t) : unknown}
            </Fact>
            <Fact name={t('Casino:gameCard.rtp')}>{rtp ? formatCasinoRtp(rtp) : unknown}</Fact>
            {isBonusBuy && <Fact name={t('Casino:gameCard.bonusBuy')}>{yes}</Fact>}
            {isMegaways && <Fact name={t('Casino:gameCard.megaways')}>{yes}</Fact>}
          </BaseTooltip.Popup>
        </BaseTooltip.Positioner>
      </BaseTooltip.Portal>
    </BaseTooltip.Root>
  );
}

const unknown = <CircleQuestionMark aria-label="?" />;
const yes = <Check aria-label="✓" className={styles.yes} />;

function Fact({ name, children }: { name: string; children: ReactNode }) {
  return (
    <div className={styles.fact}>
      <span className={styles.name}>{name}</span>
      <span className={styles.value}>{children}</span>
    </div>
  );
}
