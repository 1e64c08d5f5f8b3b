import type { BlackjackView } from '../../GameVisit';
import { button } from './dom';
import { CardRow } from './cards';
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
  const ask = (round: object) => (): void => void room.play(round, show, ({ openHand }) => resume(openHand));
  const deal = button('Deal', () => ask({ move: 'deal', stake: room.stake })(), 'main');
  const hit = button('Hit', ask({ move: 'hit' }), 'main');
  const stand = button('Stand', ask({ move: 'stand' }), 'main');
  const double = button('Double', ask({ move: 'double' }), 'quiet');
  room.stage.append(dealer.view, player.view);
  room.controls.append(picker, deal, hit, stand, double);

  const offer = (hand: BlackjackView | null): void => {
    const isOpen = hand?.outcome === null;
    for (const control of [hit, stand]) control.hidden = !isOpen;
    double.hidden = !isOpen || !hand.canDouble;
    picker.hidden = isOpen;
    deal.hidden = isOpen;
  };

  const show = async (hand: BlackjackView): Promise<void> => {
    if (hand.player.length === 2 && hand.dealer.length === 1) dealer.clear();
    room.say('');
    await player.show(hand.player, hand.playerPoints);
    await dealer.show(hand.dealer, hand.dealerPoints);
    if (hand.outcome) room.sayWon(hand.won, hand.stake, outcomes[hand.outcome]);
    else room.say('Your move');
    offer(hand);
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
