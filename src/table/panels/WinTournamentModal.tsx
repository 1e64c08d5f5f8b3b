import type { TournamentEndedInfo } from '../../protocol/room';

/** Shown while it is mounted. */
export interface WinTournamentModalProps {
  winnerInformation: TournamentEndedInfo['winnerInformation'];
  rankingData: TournamentEndedInfo['rankingData'];
  secondsToClose?: number;
  currentUsername: string;
  /** The time is up. */
  onClose: () => void;
  isMobile?: boolean;
}

export function WinTournamentModal(_props: WinTournamentModalProps) {
  return null;
}
