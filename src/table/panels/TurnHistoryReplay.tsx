import Pause from 'lucide-react/icons/pause';
import Play from 'lucide-react/icons/play';
import { useEffect, useState } from 'react';
import { formatMoney, formatPlainMoney, type TableCurrency } from '../../figures/money';
import { useTexts } from '../../i18n';
import type { PlayerTurnRecord } from '../../protocol/room';
import { IconButton } from '../../ui/IconButton';
import { CardRow } from './CardRow';
import { ChipAmount } from './ChipAmount';
import styles from './TurnHistoryReplay.module.css';
import { pictureTurn, type TurnPicturePlayer } from './turnPicture';
import { nameAction, nameRound } from './turnTexts';

const STEP_MS = 2000;
const BOARD_CARD_WIDTH = 44;
const HOLE_CARD_WIDTH = 30;

interface TurnHistoryReplayProps {
  turns: readonly PlayerTurnRecord[];
  currency: TableCurrency;
}

/** The turns of a hand, step by step. */
export function TurnHistoryReplay({ turns, currency }: TurnHistoryReplayProps) {
  const t = useTexts('GameRoom');
  const [step, setStep] = useState(0);
  const [isPlaying, setIsPlaying] = useState(false);
  const isLastStep = step >= turns.length - 1;
  const isRunning = isPlaying && !isLastStep;
  useEffect(() => {
    if (!isRunning) return undefined;
    const timer = setTimeout(() => setStep(step + 1), STEP_MS);
    return () => clearTimeout(timer);
  }, [step, isRunning]);

  const turn = turns[step];
  if (!turn) return null;
  const showStep = (next: number): void => {
    setStep(next);
    setIsPlaying(false);
  };
  return (
    <div className={styles.replay}>
      <div className={styles.felt}>
        <div className={styles.board}>
          <span className={styles.round}>{nameRound(turn.roundName)}</span>
          <CardRow cards={turn.communityCards ?? []} size={BOARD_CARD_WIDTH} />
          <span className={styles.pot}>
            {t('GameRoom:gameInfo.labels.pot')}: <ChipAmount amount={turn.pot ?? 0} currency={currency} />
          </span>
        </div>
        <ul className={styles.players}>
          {pictureTurn(turn).map((player) => (
            <Player key={player.userId} player={player} action={turn.selectedAction} currency={currency} />
          ))}
        </ul>
      </div>
      <div className={styles.steps}>
        <IconButton
          label={t(isRunning ? 'GameRoom:results.pause' : 'GameRoom:results.play')}
          size="small"
          variant="filled"
          onClick={() => setIsPlaying(!isRunning)}
        >
          {isRunning ? <Pause aria-hidden /> : <Play aria-hidden />}
        </IconButton>
        {turns.map((_turn, index) => (
          <button
            key={index}
            type="button"
            className={styles.step}
            aria-current={index === step ? 'step' : undefined}
            onClick={() => showStep(index)}
          >
            {index + 1}
          </button>
        ))}
      </div>
    </div>
  );
}

interface PlayerProps {
  player: TurnPicturePlayer;
  action: PlayerTurnRecord['selectedAction'];
  currency: TableCurrency;
}

function Player({ player, action, currency }: PlayerProps) {
  const t = useTexts('GameRoom');
  return (
    <li className={styles.player}>
      {player.isActing && (
        <span className={styles.bubble}>
          {nameAction(action.action).toUpperCase()} {action.amount > 0 && formatPlainMoney(action.amount, currency)}
        </span>
      )}
      <span className={styles.name}>
        {player.positions.map((position) => (
          <i key={position} data-position={position}>
            {position}
          </i>
        ))}
        <b>{player.username}</b>
      </span>
      <span className={styles.balance}>{formatMoney(player.balance, currency)}</span>
      <CardRow cards={player.cards} size={HOLE_CARD_WIDTH} hole />
      {player.bet > 0 && <ChipAmount amount={player.bet} currency={currency} />}
      {player.hasFolded && <span className={styles.folded}>{t('GameRoom:winnersDisplay.folded')}</span>}
    </li>
  );
}
