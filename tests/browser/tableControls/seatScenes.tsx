/*
 * Offers the option controls of a seat and the card-showing control as scenes. The sit-out and
 * top-up controls share one local state object, so what a press chooses comes back to them as
 * changed props, while a choice in the card scene is only recorded by note.
 */
import { useState } from 'react';
import { ShowCardsOptions } from '../../../src/table/controls/ShowCardsOptions';
import { SitOutOptions } from '../../../src/table/controls/SitOutOptions';
import { TopUpOptions } from '../../../src/table/controls/TopUpOptions';
import { layout, note } from './setting';

function SeatOptions({ iconOnly = true }: { iconOnly?: boolean }) {
  // One option sets next and all together, so after a top-up change at most one of them is true.
  // Hand and bb are switched independently.
  const [chosen, setChosen] = useState({ next: true, all: false, hand: false, bb: true });
  // The controls take lists of player ids, so a flag becomes ['me'] or an empty list.
  const listOf = (isIn: boolean): string[] => (isIn ? ['me'] : []);
  return (
    <div style={{ position: 'fixed', bottom: 16, left: 16, display: 'grid', gap: 8 }}>
      <SitOutOptions
        playerId="me"
        roomType="texas"
        iconOnly={iconOnly}
        willSitOutNextHandPlayers={listOf(chosen.hand)}
        willSitOutNextBbPlayers={listOf(chosen.bb)}
        onSitOutOptionChange={(hand) => setChosen({ ...chosen, hand })}
        onSitOutBbOptionChange={(bb) => setChosen({ ...chosen, bb })}
      />
      <TopUpOptions
        playerId="me"
        iconOnly={iconOnly}
        topUpNextHandPlayers={listOf(chosen.next)}
        topUpAllHandsPlayers={listOf(chosen.all)}
        onTopUpOptionChange={(option) => setChosen({ ...chosen, next: option === 'next', all: option === 'all' })}
      />
    </div>
  );
}

export const seatScenes = {
  seatOptions: () => <SeatOptions />,
  seatOptionsInWords: () => <SeatOptions iconOnly={false} />,
  showCards: () => <ShowCardsOptions {...layout} cards={['10H', 'AS']} onOptionSelect={note('show')} />,
};
