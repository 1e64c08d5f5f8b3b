/*
 * Sets up the baccarat table on the page. A press on one of the three bets asks the server for a
 * round, which comes back complete; what follows here only deals out its cards and names the
 * outcome.
 */
import type { BaccaratChoice, BaccaratResult } from '../../rules/baccarat';
import { countPoints } from '../../rules/baccarat';
import { button } from './dom';
import { CardRow } from './cards';
import type { Room } from './Room';

const outcomes = { player: 'The player wins', banker: 'The bank wins', tie: 'A tie' };

export function playBaccarat(room: Room): void {
  const player = new CardRow(room, 'Player');
  const banker = new CardRow(room, 'Bank');
  room.stage.classList.add('sides');
  room.stage.append(player.view, banker.view);
  player.showBacks();
  banker.showBacks();

  const show = async (result: BaccaratResult, staked: number): Promise<void> => {
    room.say('');
    player.clear();
    banker.clear();
    const first = (cards: string[]): string[] => cards.slice(0, 2);
    await player.show(first(result.player), countPoints(first(result.player)));
    await banker.show(first(result.banker), countPoints(first(result.banker)));
    // Third cards come only after both sides have their first two. A side that drew none is passed
    // over without a pause, as CardRow finds nothing new to deal.
    await player.show(result.player, countPoints(result.player));
    await banker.show(result.banker, countPoints(result.banker));
    room.sayWon(result.won, staked, outcomes[result.outcome]);
  };
  const bet = (choice: BaccaratChoice) => (): void => {
    // Held from the press on, so the win is measured against what was really staked.
    const staked = room.stake;
    void room.play<BaccaratResult>({ choice, stake: staked }, (result) => show(result, staked));
  };

  room.controls.append(
    room.createStakePicker(),
    button('Player 1:1', bet('player'), 'main'),
    button('Bank 0.95:1', bet('banker'), 'main'),
    button('Tie 8:1', bet('tie'), 'quiet'),
  );
  room.say('Which side comes closer to nine?');
}
