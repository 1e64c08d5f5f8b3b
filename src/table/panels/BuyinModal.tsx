import type { SitOptions } from '../../protocol/room';

export type PostOrWait = 'post' | 'wait';

/** Shown while it is mounted; every opening starts afresh. */
export interface BuyinModalProps {
  /** Limits, warnings and tournament offers: all that the dialog is about. */
  sitOptions: SitOptions | null;
  roomName: string;
  /** "texas" or "aof". */
  type: string;
  smallBlind: number;
  bigBlind: number;
  ante: number;
  currency: string;
  currencyType: string;
  /** The player's wallet, in dollars. */
  userBalance: number;
  onConfirm: (amount: number, choice: PostOrWait) => void;
  onClose: () => void;
  isMobile?: boolean;
}

export default function BuyinModal(_props: BuyinModalProps) {
  return null;
}
