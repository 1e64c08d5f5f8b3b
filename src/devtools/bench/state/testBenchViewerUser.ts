/*
 * Makes the user that the bench shows when there is no real one. Id, fallback name and avatar come
 * from the same fixtures as the hero at the table, so user and player match, and the single view
 * points to the bench's own room.
 */
import type { UserState } from '../../../core/model/AppState';
import { AppSection } from '../../../core/model/AppSection';
import { getTestBenchAvatarUrl } from './createTestBenchFixturePlayers';
import { testBenchHeroId, testBenchHeroName, testBenchPeople } from './testBenchFixtures';
import { testBenchRoomId } from './testBenchRoomId';

/**
 * Found once on loading: the hero stands at index 4, which gives the avatar numbered 5.
 */
const heroIndex = testBenchPeople.findIndex(({ id }) => id === testBenchHeroId);

/** Who looks at the bench when nobody is signed in. */
export function testBenchViewerUser(heroName = '', baseUrl = '/'): UserState {
  return {
    id: testBenchHeroId,
    authenticated: true,
    username: heroName.trim() || testBenchHeroName,
    firstname: 'Frontend',
    lastname: 'Designer',
    balance: 100_000,
    avatarUrl: getTestBenchAvatarUrl(heroIndex, baseUrl),
    hasFocedLogoutMaxClients: false,
    hasCredentialError: false,
    signInRefusal: null,
    isProfileOpen: false,
    singleViewRoomId: testBenchRoomId,
    singleViewCasinoGameId: null,
    section: AppSection.GAME_ROOM_TEST_BENCH,
    tickets: [],
    pokerUserSettings: { clientVolume: 0.5, notificationFrequency: 0.5, language: 'en' },
  };
}
