import { create } from '../../../operator/pages/kit';
import type { BlackjackView } from '../../GameVisit';
import type { GameData } from '../gameData';
import { button, formatMoney, picture } from './dom';

interface Answer<Result> {
  balance: number;
  result: Result;
}

export interface Refusal {
  refusal: string;
  /** Where the player really is, when his page is behind. */
  openHand?: BlackjackView | null;
}

const RETRY_MS = 2000;
const LONGEST_ANSWER_MS = 10_000;

/** The frame around every game: its name, the balance, the chosen stake, and what has just happened. */
export class Room {
  readonly stage = create('div', { className: 'stage' });
  readonly controls = create('div', { className: 'controls' });
  stake: number;

  private readonly balance = create('output', { className: 'balance' });
  private readonly message = create('p', { className: 'message', role: 'status' });
  private readonly stakeText = create('output', { className: 'stake' });
  private isBusy = false;

  constructor(readonly data: GameData) {
    this.stake = data.stakes[2]!;
    this.showBalance(data.balance);
    document.body.append(
      create(
        'header',
        {},
        create('span', { className: 'mode' }, data.isForFun ? 'Just for fun' : 'Play money'),
        this.balance,
      ),
      create('h1', {}, picture(data.titlePicture, data.title)),
      this.stage,
      this.message,
      this.controls,
    );
  }

  say(text: string, isWin = false): void {
    this.message.textContent = text;
    this.message.classList.toggle('win', isWin);
  }

  /** What comes back is a win only beyond the stake. */
  sayWon(won: number, staked: number, otherwise: string): void {
    if (won > staked) this.say(`You win ${formatMoney(won - staked)}`, true);
    else this.say(won > 0 ? `${otherwise}. You get ${formatMoney(won)} back` : otherwise);
  }

  showBalance(cents: number): void {
    this.balance.textContent = formatMoney(cents);
  }

  /**
   * Asks the server for a round and shows it. What it has won is added only when the player has seen it; no other round
   * begins before that.
   */
  async play<Result extends { won: number }>(
    round: object,
    show: (result: Result) => Promise<void> | void,
    onRefusal?: (refusal: Refusal) => Promise<void> | void,
  ): Promise<void> {
    if (this.isBusy) return;
    this.setBusy(true);
    try {
      const answer = await this.ask<Result>(round);
      if ('refusal' in answer) {
        await onRefusal?.(answer);
        this.say(answer.refusal);
        return;
      }
      const { balance, result } = answer;
      this.showBalance(balance - result.won);
      await show(result);
      this.showBalance(balance);
      this.noteSeen();
    } finally {
      this.setBusy(false);
    }
  }

  /** Smaller and larger stakes, with what is chosen between them. */
  createStakePicker(label = 'Stake'): HTMLElement {
    const { stakes } = this.data;
    const step = (by: number) => (): void => {
      const place = stakes.indexOf(this.stake) + by;
      this.stake = stakes[Math.min(Math.max(place, 0), stakes.length - 1)]!;
      this.stakeText.textContent = formatMoney(this.stake);
    };
    this.stakeText.textContent = formatMoney(this.stake);
    const less = button('−', step(-1), 'round');
    const more = button('+', step(1), 'round');
    less.ariaLabel = 'Lower the stake';
    more.ariaLabel = 'Raise the stake';
    const shown = create('span', {}, create('small', {}, label), this.stakeText);
    return create('div', { className: 'picker' }, less, shown, more);
  }

  /** A round whose answer is lost has been played all the same. By its id the server knows it, and answers again. */
  private async ask<Result>(round: object): Promise<Answer<Result> | Refusal> {
    const body = JSON.stringify({ ...round, id: `${Date.now()}-${Math.random()}`, visit: this.data.visit });
    for (;;) {
      try {
        const response = await this.post(this.data.roundPath, body);
        return (await response.json()) as Answer<Result> | Refusal;
      } catch {
        this.say('The casino can’t be reached. Your round goes on as soon as it can.');
        await new Promise((resolve) => setTimeout(resolve, RETRY_MS));
      }
    }
  }

  /** Nobody waits for it: without it the server counts on the player's having seen the round after a while. */
  private noteSeen(): void {
    this.post(this.data.seenPath, JSON.stringify({ visit: this.data.visit })).catch(() => {});
  }

  private post(path: string, body: string): Promise<Response> {
    const headers = { 'Content-Type': 'application/json' };
    return fetch(path, { method: 'POST', headers, body, signal: AbortSignal.timeout(LONGEST_ANSWER_MS) });
  }

  private setBusy(isBusy: boolean): void {
    this.isBusy = isBusy;
    document.body.classList.toggle('busy', isBusy);
  }
}
