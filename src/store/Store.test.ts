/*
 * Checks that a listener removed while a change is being told is skipped, and that those added
 * after it still hear of it.
 */
import { expect, it } from 'vitest';
import { Store } from './Store';

class Counter extends Store<number> {
  readonly add = (): void => this.replace(this.state + 1);
}

it('shows each change to all who still listen, also when one of them leaves meanwhile', () => {
  const counter = new Counter(0);
  const heard: string[] = [];
  const leave = counter.subscribe(() => {
    heard.push(`first ${counter.getState()}`);
    leave();
    // Declared further down, yet already assigned when the first `add` runs this.
    leaveUnheard();
  });
  const leaveUnheard = counter.subscribe(() => heard.push('unheard'));
  counter.subscribe(() => heard.push(`last ${counter.getState()}`));

  counter.add();
  counter.add();
  expect(heard).toEqual(['first 1', 'last 1', 'last 2']);
});
