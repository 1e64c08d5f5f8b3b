import type { AutoActionIntent, TableAction } from '../../protocol/room';

export interface AutoActionOptionsProps {
  /** "texas" or "aof"; other tables have no pre-actions. */
  type: string;
  isEnabled: boolean;
  potentialActions: readonly TableAction[] | null | undefined;
  selectedAutoAction: AutoActionIntent | null | undefined;
  preActionFoldLabel: string | undefined;
  formatCurrency: (amount: number) => string;
  /** Null cancels the armed pre-action. Only a call has an amount: the most that it may cost. */
  onAutoActionChange: (type: string | null, amount?: number) => void;
  isMobile?: boolean;
  microDesktopPresentation?: boolean;
}

export function AutoActionOptions(_props: AutoActionOptionsProps) {
  return null;
}
