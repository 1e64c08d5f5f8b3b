import type { GameData } from '../gameData';
import { button, element, formatMoney } from './dom';

/** The frame around every game: its name, the balance, the chosen stake, and what has just happened. */
export class Room {
  readonly data: GameData;
  readonly stage = element('div', { class: 'stage' });
  readonly controls = element('div', { class: 'controls' });
  stake: number;

  private readonly balance = element('output', { class: 'balance' });
  private readonly message = element('p', { class: 'message', role: 'status' });
  private readonly stakeText = element('output', { class: 'stake' });
  private isBusy = false;

  constructor(data: GameData) {
    this.data = data;
    this.stake = data.stakes[2]!;
    this.showBalance(data.balance);
    document.body.append(
      element(
        'header',
        {},
        element('h1', {}, data.title),
        element('span', { class: 'mode' }, data.isForFun ? 'Just for fun' : 'Play money'),
        this.balance,
      ),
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
  async play<Result>(round: object, staked: number, show: (result: Result) => Promise<void> | void): Promise<void> {
    if (this.isBusy) return;
    this.setBusy(true);
    try {
      const answer = await this.ask<Result>(round);
      if ('refusal' in answer) {
        this.say(answer.refusal);
        return;
      }
      const { balance, result } = answer;
      const won = (result as { won?: number }).won ?? 0;
      if (staked > 0) this.showBalance(balance - won);
      await show(result);
      this.showBalance(balance);
    } catch {
      this.say('The casino can’t be reached. Try again.');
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
    const shown = element('span', {}, element('small', {}, label), this.stakeText);
    return element('div', { class: 'picker' }, less, shown, more);
  }

  private async ask<Result>(round: object): Promise<{ balance: number; result: Result } | { refusal: string }> {
    const response = await fetch(this.data.roundPath, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ ...round, visit: this.data.visit }),
    });
    return (await response.json()) as { balance: number; result: Result };
  }

  private setBusy(isBusy: boolean): void {
    this.isBusy = isBusy;
    document.body.classList.toggle('busy', isBusy);
  }
}
