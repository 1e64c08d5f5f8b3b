/*
 * Sets the sit-out and top-up options of one player side by side. It decides nothing itself: the
 * wishes say who has chosen what, changes go straight to the handlers in requests, and the two
 * offers flags narrow each group on its own to what is already chosen.
 */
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
  /** What is on can be switched off, whatever is offered. */
  offersSitOut: boolean;
  offersTopUp: boolean;
  /** Else as lines of text. */
  iconOnly?: boolean;
}

/** What a seated player settles for the hands to come. */
export const SeatWishes = memo(function SeatWishes(props: SeatWishesProps) {
  // With offersSitOut true and offersTopUp false, the first group gets onlyChosen false and the
  // second true. The memo compares props shallowly, so a new wishes object draws both again.
  const { playerId, roomType, wishes, requests, offersSitOut, offersTopUp, iconOnly } = props;
  return (
    <>
      <SitOutOptions
        playerId={playerId}
        roomType={roomType}
        willSitOutNextHandPlayers={wishes.willSitOutNextHandPlayers}
        willSitOutNextBbPlayers={wishes.willSitOutNextBbPlayers}
        onSitOutOptionChange={requests.handleSitOutOptionChange}
        onSitOutBbOptionChange={requests.handleSitOutBbOptionChange}
        onlyChosen={!offersSitOut}
        iconOnly={iconOnly}
      />
      <TopUpOptions
        playerId={playerId}
        topUpNextHandPlayers={wishes.topUpNextHandPlayers}
        topUpAllHandsPlayers={wishes.topUpAllHandsPlayers}
        onTopUpOptionChange={requests.handleTopUpOptionChange}
        onlyChosen={!offersTopUp}
        iconOnly={iconOnly}
      />
    </>
  );
});
