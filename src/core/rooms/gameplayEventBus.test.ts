/*
 * Publishes twice to two listeners that unsubscribe everybody, to pin down who still hears an
 * event.
 */
import { describe, expect, it } from 'vitest';
import { createGameplayEventBus } from './gameplayEventBus';

describe('the event bus', () => {
  it('finishes a delivery for a listener that leaves during it', () => {
    const bus = createGameplayEventBus();
    const heard: string[] = [];
    const stops = ['first', 'second'].map((name) =>
      bus.subscribe(() => {
        heard.push(name);
        // The first listener removes the second before its turn has come.
        for (const stop of stops) stop();
      }),
    );
    bus.publish({} as never);
    // Reaches nobody, so each name is heard once.
    bus.publish({} as never);
    expect(heard).toEqual(['first', 'second']);
  });
});
