import { memo } from 'react';
import { SitOutOptions } from '../controls/SitOutOptions';
import { TopUpOptions } from '../controls/TopUpOptions';
import type { TableRequests } from '../model/TableRequests';
import type { TableWishes } from '../picture/tableWishes';

interface SeatWishesProps {
  playerId: string;
  roomType: string;
  wishes: TableWishes;
  requests: TableRequests;
  /** Only the choices to sit out, as lines of text. */
  isShort?: boolean;
}

/** What a seated player settles for the hands to come. */
export const SeatWishes = memo(function SeatWishes({ isShort = false, requests, ...props }: SeatWishesProps) {
  const { playerId, roomType, wishes } = props;
  return (
    <>
      <SitOutOptions
        playerId={playerId}
        roomType={roomType}
        willSitOutNextHandPlayers={wishes.willSitOutNextHandPlayers}
        willSitOutNextBbPlayers={wishes.willSitOutNextBbPlayers}
        onSitOutOptionChange={requests.handleSitOutOptionChange}
        onSitOutBbOptionChange={requests.handleSitOutBbOptionChange}
        isSatOut={false}
        iconOnly={!isShort}
      />
      {!isShort && (
        <TopUpOptions
          playerId={playerId}
          topUpNextHandPlayers={wishes.topUpNextHandPlayers}
          topUpAllHandsPlayers={wishes.topUpAllHandsPlayers}
          onTopUpOptionChange={requests.handleTopUpOptionChange}
          isSatOut={false}
          iconOnly
        />
      )}
    </>
  );
});
