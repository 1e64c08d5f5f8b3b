import Coins from 'lucide-react/icons/coins';
import Pointer from 'lucide-react/icons/pointer';
import { includesUser } from '../../core/rooms/presence';
import { useTexts } from '../../i18n';
import { SeatOption, SeatOptionList } from './SeatOption';

export interface SitOutOptionsProps {
  playerId: string;
  /** Only "texas" tables have a big blind to sit out at. */
  roomType: string;
  willSitOutNextHandPlayers: Iterable<string>;
  willSitOutNextBbPlayers: Iterable<string>;
  onSitOutOptionChange: (isChosen: boolean) => void;
  onSitOutBbOptionChange: (isChosen: boolean) => void;
  /** Nothing new can be settled now, but what is can be taken back. */
  onlyChosen?: boolean;
  iconOnly?: boolean;
}

export function SitOutOptions({
  playerId,
  roomType,
  willSitOutNextHandPlayers,
  willSitOutNextBbPlayers,
  onSitOutOptionChange,
  onSitOutBbOptionChange,
  onlyChosen = false,
  iconOnly = false,
}: SitOutOptionsProps) {
  const t = useTexts('GameRoom');
  return (
    <SeatOptionList iconOnly={iconOnly}>
      <SeatOption
        label={t('GameRoom:sitOutOptions.sitOutNextHand')}
        icon={<Pointer aria-hidden />}
        accent="#ff8a65"
        isChosen={includesUser(willSitOutNextHandPlayers, playerId)}
        onlyChosen={onlyChosen}
        iconOnly={iconOnly}
        onChange={onSitOutOptionChange}
      />
      {roomType === 'texas' && (
        <SeatOption
          label={t('GameRoom:sitOutOptions.sitOutNextBB')}
          icon={<Coins aria-hidden />}
          accent="#ffd166"
          isChosen={includesUser(willSitOutNextBbPlayers, playerId)}
          onlyChosen={onlyChosen}
          iconOnly={iconOnly}
          onChange={onSitOutBbOptionChange}
        />
      )}
    </SeatOptionList>
  );
}
