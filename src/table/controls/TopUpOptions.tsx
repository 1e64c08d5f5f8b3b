import CirclePlus from 'lucide-react/icons/circle-plus';
import RefreshCw from 'lucide-react/icons/refresh-cw';
import { includesUser } from '../../core/rooms/presence';
import { useTexts } from '../../i18n';
import { SeatOption, SeatOptionList } from './SeatOption';

export type TopUpOption = 'next' | 'all' | 'cancel';

export interface TopUpOptionsProps {
  playerId: string;
  topUpNextHandPlayers: Iterable<string>;
  topUpAllHandsPlayers: Iterable<string>;
  onTopUpOptionChange: (option: TopUpOption, playerId: string) => void;
  /** Nothing new can be settled now, but what is can be taken back. */
  onlyChosen?: boolean;
  iconOnly?: boolean;
}

export function TopUpOptions({
  playerId,
  topUpNextHandPlayers,
  topUpAllHandsPlayers,
  onTopUpOptionChange,
  onlyChosen = false,
  iconOnly = false,
}: TopUpOptionsProps) {
  const t = useTexts('GameRoom');
  return (
    <SeatOptionList iconOnly={iconOnly}>
      <SeatOption
        label={t('GameRoom:topUpOptions.topUpNextHand')}
        icon={<CirclePlus aria-hidden />}
        accent="#4dd0e1"
        isChosen={includesUser(topUpNextHandPlayers, playerId)}
        onlyChosen={onlyChosen}
        iconOnly={iconOnly}
        onChange={(isChosen) => onTopUpOptionChange(isChosen ? 'next' : 'cancel', playerId)}
      />
      <SeatOption
        label={t('GameRoom:topUpOptions.topUpAllHands')}
        icon={<RefreshCw aria-hidden />}
        accent="#81c784"
        isChosen={includesUser(topUpAllHandsPlayers, playerId)}
        onlyChosen={onlyChosen}
        iconOnly={iconOnly}
        onChange={(isChosen) => onTopUpOptionChange(isChosen ? 'all' : 'cancel', playerId)}
      />
    </SeatOptionList>
  );
}
