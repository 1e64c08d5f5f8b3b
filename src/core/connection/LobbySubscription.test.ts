/*
 * Drives the lobby state machine by hand, with no socket or timer. A test reports what the client
 * wants and what the server answers, then checks the returned values that tell the caller whether
 * something must be sent. Each test builds its own instance, so no state passes between them. The
 * order of calls matters, since an answer counts only against the pending join or the active
 * lobby.
 */
import { describe, expect, it } from 'vitest';
import { LobbySubscription } from './LobbySubscription';

/**
 * With hasRooms left at true the join completes at once: normal is active, nothing is pending and
 * its list counts as complete.
 */
function inNormalLobby(): LobbySubscription {
  const subscription = new LobbySubscription();
  subscription.request('normal');
  subscription.joined('normal');
  return subscription;
}

describe('LobbySubscription', () => {
  it('asks for a lobby once, and again only while its rooms are missing', () => {
    const subscription = new LobbySubscription();
    expect(subscription.request('normal')).toBe(true);
    expect(subscription.request('normal')).toBe(false);

    // The false means the rooms did not come with the answer. The lobby is active but its join
    // stays pending until snapshot() ends it.
    subscription.joined('normal', false);
    expect(subscription.ready('normal')).toBe(false);
    subscription.snapshot('normal');
    expect(subscription.ready('normal')).toBe(true);
    expect(subscription.request('normal')).toBe(false);
  });

  it('is complete at once in a lobby that has no rooms to send', () => {
    const subscription = new LobbySubscription();
    subscription.request('tournament_rankings');
    subscription.joined('tournament_rankings', false);
    expect(subscription.ready('tournament_rankings')).toBe(true);
  });

  it('returns to the former lobby when the next one is not offered', () => {
    const subscription = inNormalLobby();
    // The switch clears active and saves normal with its completeness, and unavailable() restores
    // both. next() stays null because the lobby still desired is now marked as refused.
    subscription.request('tournament_rooms');
    expect(subscription.active).toBeNull();

    expect(subscription.unavailable('tournament_rooms')).toBe(true);
    expect(subscription.active).toBe('normal');
    expect(subscription.next()).toBeNull();
    expect(subscription.request('normal')).toBe(false);
    expect(subscription.ready('normal')).toBe(true);
  });

  it('does not ask again for a refused lobby until somebody requests it anew', () => {
    const subscription = new LobbySubscription();
    subscription.request('normal');
    expect(subscription.rejected('normal', 'full')).toBe(true);
    expect(subscription.next()).toBeNull();
    expect(subscription.request('normal')).toBe(true);
  });

  it('stays a member when only a repeated join is rejected', () => {
    const subscription = inNormalLobby();
    expect(subscription.rejected('normal', 'join_rejected')).toBe(true);
    expect(subscription.ready('normal')).toBe(true);
    expect(subscription.rejected('normal', 'full')).toBe(false);
    expect(subscription.rejected('tournament_rooms', 'join_rejected')).toBe(false);
  });

  it('joins first and then leaves a lobby that nobody wants any more', () => {
    const subscription = new LobbySubscription();
    subscription.request('tournament_rooms');
    expect(subscription.leave('tournament_rooms')).toBe(false);
    subscription.joined('tournament_rooms');
    expect(subscription.next()).toBeNull();
    expect(subscription.leave('tournament_rooms')).toBe(true);
    expect(subscription.active).toBeNull();
  });

  it('asks again when it gets no answer, and takes "you are in" for one', () => {
    const subscription = new LobbySubscription();
    subscription.request('normal');
    // giveUp() makes the lobby active without a complete list, so next() asks again. The rejection
    // then proves membership, and the snapshot completes it.
    expect(subscription.giveUp()).toBe(true);
    expect(subscription.next()).toBe('normal');
    subscription.rejected('normal', 'join_rejected');
    subscription.snapshot('normal');
    expect(subscription.ready('normal')).toBe(true);
    expect(subscription.giveUp()).toBe(false);
  });

  it('takes no reply to a join that it has not sent', () => {
    const subscription = inNormalLobby();
    expect(subscription.joined('tournament_rooms')).toBe(false);
    expect(subscription.snapshot('tournament_rooms')).toBe(false);
    expect(subscription.unavailable('normal')).toBe(false);
  });
});
