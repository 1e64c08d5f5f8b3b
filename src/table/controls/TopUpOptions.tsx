export type TopUpOption = 'next' | 'all' | 'cancel';

export interface TopUpOptionsProps {
  playerId: string;
  topUpNextHandPlayers: Iterable<string>;
  topUpAllHandsPlayers: Iterable<string>;
  onTopUpOptionChange: (option: TopUpOption, playerId: string) => void;
  isSatOut: boolean;
  iconOnly?: boolean;
}

export function TopUpOptions(_props: TopUpOptionsProps) {
  return null;
}
