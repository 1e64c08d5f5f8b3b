/*
 * Makes a fresh player record from each fixture person, and the avatar address that goes with a
 * seat. All start connected, active and not folded, seated in fixture order with the first as
 * dealer. The cards are copied, so changing a record's hand leaves the fixtures alone.
 */
import type { RoomPlayer } from '../../../protocol/room';
import { testBenchHeroId, testBenchPeople } from './testBenchFixtures';

/** Everybody who can be seated on the bench, in the middle of a hand. The hero bears the viewer's name. */
export function createTestBenchFixturePlayers(heroName: string, baseUrl: string): RoomPlayer[] {
  // A blank hero name becomes an empty text, which is falsy and lets the fixture name through.
  return testBenchPeople.map((person, index) => ({
    userId: person.id,
    username: (person.id === testBenchHeroId && heroName.trim()) || person.name,
    countryCode: person.country,
    avatarUrl: getTestBenchAvatarUrl(index, baseUrl),
    seatIndex: index,
    isDealer: index === 0,
    balance: person.balance,
    totalBet: person.totalBet,
    currentBet: person.currentBet,
    betAmount: person.currentBet,
    pot: 0,
    cards: [...person.cards],
    status: 'inGame',
    isIdle: false,
    missedTurnsCount: 0,
    isPlayingCurrentGame: true,
    isActiveInCurrentGame: true,
    isWaitingForNextHand: false,
    hasFolded: false,
    isFolded: false,
    hasFoldedInCurrentGame: false,
    hasTimedOutThisGame: false,
    missedLastTurnBeforeGameEnd: false,
    isDisconnected: false,
    isSitOut: false,
    isTournamentSitOut: false,
    willSitOutNextGame: false,
    sitOutBank: null,
    isAutoActionEnabled: false,
    autoAction: null,
  }));
}

/**
 * A blank base counts as '/', a missing closing slash is added, and the images count from 1: index
 * 4 on '/client' gives '/client/images/avatar/default-avatar-5.jpg'.
 */
export function getTestBenchAvatarUrl(index: number, baseUrl: string): string {
  const base = baseUrl.trim() || '/';
  return `${base.endsWith('/') ? base : `${base}/`}images/avatar/default-avatar-${index + 1}.jpg`;
}
