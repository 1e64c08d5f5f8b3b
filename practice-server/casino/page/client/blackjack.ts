/*
 * Sets up the blackjack table on the page and turns the buttons into moves. The server keeps the
 * hand: each answer brings it whole, and show draws it, then offers the moves that are now
 * possible. A refusal takes the same way with the hand the server sends along, so the page catches
 * up with it.
 */
import type { BlackjackView } from '../../GameVisit';
import { MOST_POINTS } from '../../rules/blackjack';
import { button } from './dom';
import { BACK, CardRow } from './cards';
import type { Room } from './Room';

const outcomes = {
  blackjack: 'Blackjack!',
  win: 'You win',
  push: 'A draw',
  lose: 'The dealer wins',
};

export function playBlackjack(room: Room): void {
  const dealer = new CardRow(room, 'Dealer');
  const player = new CardRow(room, 'You');
  const picker = room.createStakePicker();
  const ask = (round: object, showAnswer = show): void =>
    void room.play(round, showAnswer, ({ openHand }) => resume(openHand));
  const deal = button('Deal', () => ask({ move: 'deal', stake: room.stake }, showNewHand), 'main');
  const hit = button('Hit', () => ask({ move: 'hit' }), 'main');
  const stand = button('Stand', () => ask({ move: 'stand' }), 'main');
  const double = button('Double', () => ask({ move: 'double' }), 'quiet');
  room.stage.append(dealer.view, player.view);
  room.controls.append(picker, deal, hit, stand, double);

  const offer = (hand: BlackjackView | null): void => {
    // Only a hand whose outcome is null is still being played. Without a hand the comparison is
    // false too, so the picker and Deal appear.
    const isOpen = hand?.outcome === null;
    for (const control of [hit, stand]) control.hidden = !isOpen;
    double.hidden = !isOpen || !hand.canDouble;
    picker.hidden = isOpen;
    deal.hidden = isOpen;
  };

  const show = async (hand: BlackjackView): Promise<void> => {
    room.say('');
    await player.show(hand.player, hand.playerPoints);
    // While the dealer shows one card, a back stands in for the second. The next answer has a real
    // card in that place, which CardRow deals in its stead.
    await dealer.show(hand.dealer.length === 1 ? [...hand.dealer, BACK] : hand.dealer, hand.dealerPoints);
    const isOver = hand.playerPoints > MOST_POINTS;
    if (hand.outcome) room.sayWon(hand.won, hand.stake, isOver ? 'More than 21' : outcomes[hand.outcome]);
    else room.say('Your move');
    offer(hand);
  };

  const showNewHand = (hand: BlackjackView): Promise<void> => {
    // Without this, a card that happens to equal the last hand's in the same place would stay
    // there and not be dealt.
    player.clear();
    dealer.clear();
    return show(hand);
  };

  /** The hand may have gone on in another window. */
  const resume = (hand: BlackjackView | null = null): Promise<void> | void => (hand ? show(hand) : offer(null));

  offer(room.data.openHand);
  if (room.data.openHand) void show(room.data.openHand);
  else {
    dealer.showBacks();
    player.showBacks();
    room.say('The dealer stands on 17. Blackjack pays 3 to 2.');
  }
}
