export interface SitOutOptionsProps {
  playerId: string;
  roomType: string;
  willSitOutNextHandPlayers: Iterable<string>;
  willSitOutNextBbPlayers: Iterable<string>;
  onSitOutOptionChange: (isChosen: boolean) => void;
  onSitOutBbOptionChange: (isChosen: boolean) => void;
  isSatOut: boolean;
  iconOnly?: boolean;
}

export function SitOutOptions(_props: SitOutOptionsProps) {
  return null;
}
