import { useLoadedTexts } from '../../i18n';
import type { SitOutBank, TableAction } from '../../protocol/room';
import { playSound } from '../../sound';
import { ActionButton } from './ActionButton';
import { ActionGrid } from './ActionGrid';
import { getActionLabel } from './actionLabel';
import { parseAmountText } from './amountText';
import { BetSizingRow, type BetPreset } from './BetSizingRow';
import { ControlPanel, type ControlPanelLayout } from './ControlPanel';
import { SeatStatus } from './SeatStatus';
import { resolveTurnChoice, type TurnButton } from './turnButtons';
import { useBetDraft, type BetDraft } from './useBetDraft';
import { useClickLock } from './useClickLock';

export type { BetPreset };

export interface TurnActionControlsProps extends ControlPanelLayout {
  /** Names the turn. No click and no typed amount outlives the one that it was for. */
  turnKey?: string;
  gameType: string;
  isSitOut: boolean;
  isTournamentSitOut?: boolean;
  sitOutBank?: SitOutBank | null;
  isWaitingForBigBlind?: boolean;
  isCurrentPlayerTurn: boolean;
  availableActions: { readonly actions: readonly TableAction[] };
  /** The chosen total of the player's bet in this round. */
  betAmount: number;
  /** What the player has already put in during this round. */
  playerCurrentBet: number;
  currencyDecimals: number;
  formatCurrency: (amount: number) => string;
  onBetAmountChange: (amount: number | BetPreset) => void;
  onSendAction: (type: string, amount: number) => void;
  onRejoinClick: () => void;
}

/** What the player decides at the table: an action in turn, or to come back after a break. */
export function TurnActionControls(props: TurnActionControlsProps) {
  const { isSitOut, isTournamentSitOut = false, isWaitingForBigBlind, microDesktopPresentation } = props;
  if (isSitOut || isTournamentSitOut || isWaitingForBigBlind) {
    return (
      <ControlPanel mode="status" microDesktopPresentation={microDesktopPresentation}>
        <SeatStatus
          isSitOut={isSitOut}
          isTournamentSitOut={isTournamentSitOut}
          sitOutBank={props.sitOutBank}
          onRejoinClick={props.onRejoinClick}
        />
      </ControlPanel>
    );
  }
  if (!props.isCurrentPlayerTurn || props.availableActions.actions.length === 0) return null;
  return (
    <ControlPanel
      key={props.turnKey}
      mode="turn-action"
      offer={JSON.stringify(props.availableActions.actions)}
      microDesktopPresentation={microDesktopPresentation}
    >
      <TurnActions {...props} />
    </ControlPanel>
  );
}

function TurnActions(props: TurnActionControlsProps) {
  const { gameType, playerCurrentBet, currencyDecimals, formatCurrency, onBetAmountChange, onSendAction } = props;
  useLoadedTexts('TurnActionControls');
  const offer = { gameType, actions: props.availableActions.actions, playerCurrentBet, currencyDecimals };
  const [draft, setDraft] = useBetDraft(props.betAmount, JSON.stringify(offer));
  const { buttons, sizing, total } = resolveTurnChoice(offer, draft.total);
  const { typedText } = draft;
  const isUnreadable =
    sizing !== null && typedText !== '' && parseAmountText(typedText, sizing, currencyDecimals) === null;
  const lock = useClickLock();

  const send = ({ type, commandType, amount }: TurnButton): void => {
    if (!lock.acquire(type)) return;
    playSound('action-click.mp3');
    onSendAction(commandType, amount);
  };
  const choose = (next: BetDraft): void => {
    setDraft(next);
    onBetAmountChange(next.total);
  };
  const isLocked = ({ type }: TurnButton): boolean =>
    lock.pending === null ? isUnreadable && type === sizing.action.type : lock.pending !== type;
  const clearText = (): void => setDraft({ total, typedText: '' });

  return (
    <>
      {sizing && (
        <BetSizingRow
          sizing={sizing}
          draft={{ total, typedText }}
          isUnreadable={isUnreadable}
          currencyDecimals={currencyDecimals}
          formatCurrency={formatCurrency}
          hasMaxButton={gameType === 'texas'}
          onDraftChange={setDraft}
          onChoose={choose}
          onPreset={(preset) => {
            clearText();
            onBetAmountChange(preset);
          }}
          onSubmit={() => {
            clearText();
            send(buttons.find(({ type }) => type === sizing.action.type)!);
          }}
        />
      )}
      <ActionGrid count={buttons.length} takesNextTab>
        {buttons.map((button) => (
          <ActionButton
            key={button.type}
            type={button.type}
            commandType={button.commandType}
            label={getActionLabel(button.commandType)}
            amount={button.shownAmount !== null && formatCurrency(button.shownAmount)}
            disabled={isLocked(button)}
            isPending={lock.pending === button.type}
            onClick={() => send(button)}
          />
        ))}
      </ActionGrid>
    </>
  );
}
