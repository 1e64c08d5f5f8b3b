import { useLoadedTexts } from '../../i18n';
import type { AutoActionIntent, TableAction } from '../../protocol/room';
import { playSound } from '../../sound';
import { ActionButton } from './ActionButton';
import { ActionGrid } from './ActionGrid';
import { getActionLabel } from './actionLabel';
import { ControlPanel, type ControlPanelLayout } from './ControlPanel';
import { CHECK_FOLD_LABEL, getAutoActionIntent, listPreActions, selectedPreActionType } from './preActions';
import { namePress, toButton } from './turnButtons';

export interface AutoActionOptionsProps extends ControlPanelLayout {
  /** "texas" or "aof"; other tables have no pre-actions. */
  type: string;
  isEnabled: boolean;
  potentialActions: readonly TableAction[] | null | undefined;
  selectedAutoAction: AutoActionIntent | null | undefined;
  preActionFoldLabel: string | undefined;
  formatCurrency: (amount: number) => string;
  /** Null cancels the armed pre-action. Only a call has an amount: the most that it may cost. */
  onAutoActionChange: (type: string | null, amount?: number) => void;
}

/** The actions that a player can arm before the turn comes. */
export function AutoActionOptions(props: AutoActionOptionsProps) {
  const { type, isEnabled, potentialActions, selectedAutoAction, preActionFoldLabel, formatCurrency } = props;
  useLoadedTexts('TurnActionControls');
  const actions = listPreActions(type, potentialActions ?? []);
  if (!isEnabled || actions.length === 0) return null;
  const selected = selectedPreActionType(selectedAutoAction, actions, preActionFoldLabel);
  const buttons = actions.map((action) => {
    const { shownAmount } = toButton(action);
    const isCheckFold = action.type === 'fold' && preActionFoldLabel === CHECK_FOLD_LABEL;
    return {
      action,
      label: getActionLabel(isCheckFold ? 'check-or-fold' : action.type),
      amount: shownAmount !== null && formatCurrency(shownAmount),
      isPressed: action.type === selected,
    };
  });

  const press = (action: TableAction): void => {
    playSound(action.type === selected ? 'pre-action-unclick.mp3' : 'pre-action-click.mp3');
    const intent = getAutoActionIntent(action.type, preActionFoldLabel);
    if (intent === selectedAutoAction) props.onAutoActionChange(null);
    else if (intent !== 'call') props.onAutoActionChange(action.type);
    else if (Number.isFinite(action.maxAmount)) props.onAutoActionChange('call', action.maxAmount);
  };
  return (
    <ControlPanel
      mode="auto-action"
      offer={String(actions.length)}
      preActions={buttons.map(({ action, amount, isPressed }) => (isPressed ? null : namePress(action.type, amount)))}
      microDesktopPresentation={props.microDesktopPresentation}
      isInMenu={props.isInMenu}
    >
      <ActionGrid count={actions.length}>
        {buttons.map(({ action, label, amount, isPressed }, place) => (
          <ActionButton
            key={place}
            type={action.type}
            offer={`${label} ${amount}`}
            label={label}
            amount={amount}
            isPressed={isPressed}
            onClick={() => press(action)}
          />
        ))}
      </ActionGrid>
    </ControlPanel>
  );
}
