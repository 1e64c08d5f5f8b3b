/*
 * Lists the reference looks as plain data, in groups that are joined at the end into one
 * catalogue. Most entries go through themePreset with a name, a shown name, three leading colours
 * and separate colour lists for room and felt; one is written out in full for
 * freezeReferencePreset. The picture tables read their name, shown name and table swatch from the
 * joined catalogue. Its order is that of the menus, so moving an entry or a group moves it there
 * too.
 */
import { freezeReferencePreset, themePreset, type ReferencePreset } from './ReferencePreset';

/**
 * These come first in the joined catalogue. Each name is also the stem of two picture files:
 * 'atelier-nine' needs 'atelier-nine-desktop.webp' and 'atelier-nine-mobile.webp', so a new name
 * calls for new file names as well. Room and felt have their own colours, which may repeat the
 * leading ones, as the felt of 'atelier-nine' does, or depart from them, as its room does.
 */
export const studioReferencePresets: readonly ReferencePreset[] = Object.freeze([
  themePreset('midnight-observatory', 'Midnight Observatory', ['#0b1230', '#5d78d6', '#d6b46a'], {
    room: ['#070b1f', '#1d2b63', '#c9a45c'],
    felt: ['#101a45', '#2c3f8f', '#d6b46a'],
  }),
  themePreset('glasshouse', 'The Glasshouse', ['#12372a', '#6fb77a', '#e7dcb0'], {
    room: ['#0f2b21', '#3f7d55', '#cfe3b4'],
    felt: ['#174a35', '#3f8a5d', '#e7dcb0'],
  }),
  themePreset('atelier-nine', 'Atelier Nine', ['#27415f', '#e2583e', '#f0c24b'], {
    room: ['#3b3a3d', '#8c8579', '#e2583e'],
    felt: ['#27415f', '#e2583e', '#f0c24b'],
  }),
  themePreset('cinnabar-lounge', 'Cinnabar Lounge', ['#3a0d12', '#b5372c', '#e9a36b'], {
    room: ['#1d090c', '#7a2320', '#e9a36b'],
    felt: ['#4b1016', '#8f2a26', '#e9a36b'],
  }),
  themePreset('vault-seventeen', 'Vault Seventeen', ['#20262b', '#8d9aa3', '#d9b25a'], {
    room: ['#14181b', '#59656d', '#d9b25a'],
    felt: ['#2b3338', '#76848d', '#d9b25a'],
  }),
]);

/**
 * The shown name may carry what the key leaves out: 'gilded-heron' appears as 'The Gilded Heron'.
 * Wording can thus change without touching the files. A felt may take more than three colours;
 * 'casa-marisol' gives four, while its room and its leading colours stay at three.
 */
export const venueReferencePresets: readonly ReferencePreset[] = Object.freeze([
  themePreset('harbour-exchange', 'Harbour Exchange', ['#0d2740', '#4f89b0', '#f1e3c4'], {
    room: ['#081a2c', '#2d5a7d', '#f0b35a'],
    felt: ['#12365a', '#2f6590', '#f1e3c4'],
  }),
  themePreset('gilded-heron', 'The Gilded Heron', ['#0b3b40', '#2f8f8b', '#e2bb62'], {
    room: ['#072629', '#1d6664', '#e2bb62'],
    felt: ['#0e4a4f', '#2b827f', '#e2bb62'],
  }),
  themePreset('saltmarsh-club', 'Saltmarsh Club', ['#3b4330', '#9aa27a', '#e8b58a'], {
    room: ['#262b24', '#7d7a63', '#e8a77d'],
    felt: ['#454e36', '#79835a', '#e4d3ad'],
  }),
  themePreset('palazzo-corvo', 'Palazzo Corvo', ['#1c1420', '#7b2b58', '#d8c3a2'], {
    room: ['#140e17', '#54203f', '#d8c3a2'],
    felt: ['#2a1630', '#7b2b58', '#d8c3a2'],
  }),
  themePreset('high-plains-saloon', 'High Plains Saloon', ['#4a2c18', '#a86a38', '#efd09a'], {
    room: ['#2a180d', '#7c4a26', '#f0b45f'],
    felt: ['#7d3f22', '#4a2512', '#efd09a'],
  }),
  themePreset('tower-forty-one', 'Tower Forty-One', ['#141b26', '#3f6c8f', '#8fe0ff'], {
    room: ['#0a0f18', '#274460', '#ffce7a'],
    felt: ['#1b2533', '#35597a', '#8fe0ff'],
  }),
  themePreset('casa-marisol', 'Casa Marisol', ['#0e5f78', '#f2b134', '#e8654f'], {
    room: ['#6b3a2a', '#d98b52', '#2f9bb0'],
    felt: ['#0e5f78', '#2f9bb0', '#f2b134', '#e8654f'],
  }),
]);

/**
 * Keys keep to lower-case letters and hyphens because they go into file paths unescaped; hence
 * 'captains-cabin' for a shown name with an apostrophe. The felt needn't start from the first
 * leading colour: 'riverboat-stateroom' leads with '#7a1f2b', but its felt begins with '#234a3c'.
 */
export const privateGameReferencePresets: readonly ReferencePreset[] = Object.freeze([
  themePreset('captains-cabin', 'Captain’s Cabin', ['#3b1f14', '#8a5a33', '#6fa7b5'], {
    room: ['#22120b', '#6f4426', '#6fa7b5'],
    felt: ['#5a4f31', '#8a7045', '#d9c593'],
  }),
  themePreset('back-of-the-bakery', 'Back of the Bakery', ['#4a5764', '#d98f45', '#f6e3c5'], {
    room: ['#33231a', '#8a5a3a', '#ff9d4d'],
    felt: ['#4a5764', '#c67a34', '#f0bd78'],
  }),
  themePreset('attic-game', 'The Attic Game', ['#37304f', '#8477a8', '#f4cf8d'], {
    room: ['#1d1a2b', '#4d4468', '#f4cf8d'],
    felt: ['#3d3558', '#6c5f92', '#f4cf8d'],
  }),
  themePreset('riverboat-stateroom', 'Riverboat Stateroom', ['#7a1f2b', '#f3ead8', '#2d5a49'], {
    room: ['#2c1518', '#8b4a3c', '#f3ead8'],
    felt: ['#234a3c', '#3f7a63', '#f3ead8', '#a52a3a'],
  }),
  themePreset('alpine-chalet', 'Alpine Chalet', ['#5a3a26', '#b53a32', '#dfe9ef'], {
    room: ['#2f1e14', '#7d5235', '#b9d3e6'],
    felt: ['#7d2624', '#b53a32', '#f1e6d6'],
  }),
  themePreset('soundstage-four', 'Soundstage Four', ['#1b1b1d', '#e6a23c', '#f5f1e6'], {
    room: ['#0d0d0f', '#3a3632', '#ffc463'],
    felt: ['#252527', '#57534d', '#e6a23c'],
  }),
  themePreset('after-hours-garage', 'After-Hours Garage', ['#12414d', '#f36a2c', '#d8dde0'], {
    room: ['#11191c', '#2a5c69', '#f36a2c'],
    felt: ['#12414d', '#26707f', '#f36a2c', '#d8dde0'],
  }),
]);

/**
 * Nothing here ties a look to a time of year. The entries hold only names and colours, and
 * imageTablePresetFromEntry adds no selection rule to them, so their tables are offered by the
 * same rules as those of the other groups. The group settles just their place in the menus, after
 * the private games and before 'doodle-poker'.
 */
export const seasonalReferencePresets: readonly ReferencePreset[] = Object.freeze([
  themePreset('midwinter-lights', 'Midwinter Lights', ['#12382c', '#c4313a', '#f5d98a'], {
    room: ['#0d1d2b', '#3b5f7a', '#f5d98a'],
    felt: ['#12382c', '#1f6047', '#c4313a', '#f5d98a'],
  }),
  themePreset('pumpkin-night', 'Pumpkin Night', ['#1d1126', '#f07a1c', '#8ac24a'], {
    room: ['#120a1a', '#4a2a5c', '#f07a1c'],
    felt: ['#25132f', '#5a2c66', '#f07a1c'],
  }),
  themePreset('temple-of-the-sun', 'Temple of the Sun', ['#4b4a33', '#35a08a', '#f2b63d'], {
    room: ['#24482f', '#8f8452', '#f2b63d'],
    felt: ['#57513a', '#2d8a78', '#f2b63d'],
  }),
  themePreset('marble-forum', 'The Marble Forum', ['#7b3424', '#d8d0c3', '#3f5f8a'], {
    room: ['#5d6f86', '#c9bda9', '#e7d9bf'],
    felt: ['#6d2a20', '#a4503a', '#e5dccd'],
  }),
]);

/**
 * Written out because its room and table swatches are finished CSS gradients and not lists of
 * colours. The table swatch reaches the menu as it stands. Its stripes have hard edges, since each
 * colour gives both its start and its end: 0 to 5px, 5 to 8px and 8 to 10px, after which the
 * pattern starts again. It belongs to no exported group and enters the catalogue by itself, so it
 * must be declared above it.
 */
const doodlePoker = freezeReferencePreset({
  name: 'doodle-poker',
  displayName: 'Doodle Poker',
  profileSwatch: ['#fffaf2', '#151515', '#df423c'],
  backgroundSwatch: 'linear-gradient(90deg, #25222a, #e9dfd0, #cf5a30)',
  tableSwatch: 'repeating-linear-gradient(45deg, #b84329 0 5px, #fffaf2 5px 8px, #151515 8px 10px)',
  cardDeckName: 'doodle-poker',
});

/**
 * The last group in the menus. Of the entries in these lists, 'synthwave-klassik' alone passes a
 * further argument, which sets liveBackground; the others leave it out. Names must differ across
 * all groups and from the looks listed in imageTablePresetCatalog, as two equal names would lead
 * to the same two pictures. That is why 'synthwave-klassik' and 'synthwave-sunset' can stand side
 * by side.
 */
export const themedRoomReferencePresets: readonly ReferencePreset[] = Object.freeze([
  themePreset('rain-on-ninth', 'Rain on Ninth', ['#1a2430', '#5b7f95', '#ffd34d'], {
    room: ['#0d141c', '#3a5468', '#ffd34d'],
    felt: ['#1f2d3a', '#44627a', '#ffd34d'],
  }),
  themePreset('canal-quarter', 'Canal Quarter', ['#2b3a5a', '#c7694a', '#f3d3a0'], {
    room: ['#1b2440', '#7a4a5a', '#f0a868'],
    felt: ['#2b3a5a', '#4e6a94', '#c7694a'],
  }),
  themePreset('golden-medina', 'Golden Medina', ['#123c6b', '#d98f2b', '#f6e0b0'], {
    room: ['#3a1d12', '#b4612a', '#f6c463'],
    felt: ['#123c6b', '#1f6a9c', '#d98f2b'],
  }),
  themePreset('mirrorball-seven', 'Mirrorball Seven', ['#4b1559', '#ff5fb0', '#ffd166'], {
    room: ['#1d0a26', '#7a2580', '#ffd166'],
    felt: ['#4b1559', '#7a2f88', '#d9c2ef', '#ffd166'],
  }),
  themePreset('midnight-diner', 'Midnight Diner', ['#0f5a55', '#e33b4e', '#f7f3e8'], {
    room: ['#0d1f24', '#2b8a80', '#ff6b70'],
    felt: ['#0f5a55', '#1a756d', '#dfe6e8', '#e33b4e'],
  }),
  themePreset(
    'synthwave-klassik',
    'Synthwave Klassik',
    ['#1a0b3b', '#ff3d9a', '#ffb347'],
    { room: ['#12062e', '#ff3d9a', '#ffb347'], felt: ['#1a0b3b', '#6a1fa0', '#ff3d9a', '#2de2ff'] },
    { liveBackground: true },
  ),
  themePreset('sleeper-express', 'Sleeper Express', ['#183a2c', '#8c2f2a', '#dcb56a'], {
    room: ['#1c1512', '#5a2e20', '#dcb56a'],
    felt: ['#183a2c', '#2b5d47', '#dcb56a'],
  }),
  themePreset('cloud-liner', 'Cloud Liner', ['#5c7fa6', '#e8d9bd', '#b5673a'], {
    room: ['#4e76a3', '#c9dcec', '#b5673a'],
    felt: ['#2d4c70', '#41668f', '#e8d9bd', '#b5673a'],
  }),
  themePreset('orbital-station', 'Orbital Station', ['#0a0f1a', '#9fb3c8', '#4cc3ff'], {
    room: ['#05070e', '#37506b', '#4cc3ff'],
    felt: ['#303b48', '#4a5a6b', '#e6ecf1', '#4cc3ff'],
  }),
  themePreset('dungeon-keep', 'Dungeon Keep', ['#26222b', '#6b5a8e', '#ff9a3c'], {
    room: ['#141217', '#4a4453', '#ff9a3c'],
    felt: ['#322d38', '#5a5266', '#9a6bff'],
  }),
  themePreset('block-kingdom', 'Block Kingdom', ['#3f8f3a', '#6fb8f0', '#9a6a3f'], {
    room: ['#4f9ee0', '#5fae4a', '#9a6a3f'],
    felt: ['#245a24', '#5fae4a', '#9a6a3f'],
  }),
  themePreset('bluebird-cellar', 'Bluebird Cellar', ['#0e1a3a', '#2f5fc4', '#e0a94a'], {
    room: ['#080d1e', '#22418a', '#e0a94a'],
    felt: ['#13265a', '#2a4ea0', '#f7f1e2', '#e0a94a'],
  }),
  themePreset('tiki-hideaway', 'Tiki Hideaway', ['#3a2414', '#e0712c', '#3fae8c'], {
    room: ['#1a1a12', '#5a3a1c', '#ff8f3a'],
    felt: ['#4a2d18', '#d9b55a', '#3fae8c', '#e0712c'],
  }),
  themePreset('ringside-club', 'Ringside Club', ['#1f4fa8', '#d12f36', '#f1ede4'], {
    room: ['#1f2333', '#d12f36', '#d9dfe8'],
    felt: ['#1f4fa8', '#f1ede4', '#d12f36'],
  }),
]);

/** In the order of the menus. */
export const tableReferencePresetCatalog: readonly ReferencePreset[] = Object.freeze([
  ...studioReferencePresets,
  ...venueReferencePresets,
  ...privateGameReferencePresets,
  ...seasonalReferencePresets,
  doodlePoker,
  ...themedRoomReferencePresets,
]);
