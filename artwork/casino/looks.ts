/*
 * Ties each game, maker and category to the SVG markup of its emblem and, where needed, to its
 * colours. The markup holds only class names for the three emblem colours; paint turns them into
 * gradients, so one emblem can serve several looks. Cards, dice and wheels are drawn while these
 * tables are built, so importing the module runs that code. A look is read by position: drawTile
 * splits the emblem from the four colours after it, and drawPageColors takes the second and the
 * fifth entry. A new field therefore can't be put in between without changing both.
 */
import type { SignTypeface } from '../lib/letterforms';
import { emblems } from './emblems';
import type { Ground } from './grounds';
import { drawCards, drawDice, drawWheel } from './tableEmblems';

/** Of the ground, and three of the emblem. */
export type Colors = readonly [ground: string, a: string, b: string, c: string];

/** The emblem is drawn 200 units square. */
export type Look = readonly [emblem: string, ...Colors];

/** By the games' slugs. */
export const gameLooks: Record<string, Look> = {
  // Velmora Games
  'blackjack-18': [drawCards(['AS', 'JH']), '#0f6b45', '#e5134d', '#c9a24b', '#f0c75a'],
  'baccarat-31': [drawCards(['9D', 'KS']), '#7a1230', '#e5134d', '#c9a24b', '#f0c75a'],
  'roulette-21': [drawWheel(), '#14456b', '#d01f3c', '#a8742c', '#f0c75a'],
  'over-or-under': [drawDice([5, 2]), '#4a2a7a', '#e5134d', '#c9a24b', '#f4efe2'],

  // Lantern Row
  'lamplighters-luck': [emblems.lantern, '#3b1d52', '#f2b84b', '#8a5a2b', '#ffe08a'],
  'midnight-matinee': [emblems.topHat, '#5a1030', '#3b3350', '#5a5078', '#e8425a'],
  'gramophone-gold': [emblems.record, '#0f4a4a', '#e8a33d', '#e8a33d', '#f7e3b0'],
  'velvet-hour': [emblems.cocktail, '#4a1240', '#f06a7f', '#c94f8c', '#ffc94d'],
  'the-gilded-fan': [emblems.fan, '#123a5c', '#e9b949', '#b5532e', '#2bb5a0'],
  'skyline-serenade': [emblems.skyline, '#1c2f6b', '#d99a3a', '#6a5acd', '#ffe9a3'],
  'velvet-blackjack': [drawCards(['AH', 'QS']), '#5a1a4a', '#e5425a', '#d9a441', '#f7d27a'],
  'boulevard-roulette': [drawWheel(), '#6b1f2a', '#2f7a5a', '#d9a441', '#f7d27a'],

  // Northlight
  'star-of-the-north': [emblems.star, '#10305e', '#ffd65c', '#4f86e0', '#fff3c4'],
  moonwake: [emblems.moon, '#2a2368', '#e9ecff', '#b7bdea', '#ffd97a'],
  'owl-parliament': [emblems.owl, '#0f4436', '#c9a06a', '#7a5236', '#ffb93c'],
  'frost-cathedral': [emblems.snowflake, '#1b4f8a', '#bfeaff', '#7fc8f0', '#ffffff'],
  'seven-summits': [emblems.summit, '#4b2d73', '#7e8fd0', '#4c5aa0', '#ff6a5a'],
  'the-winter-crown': [emblems.crown, '#0c3f57', '#f3c34a', '#c98a22', '#6fe0ff'],
  'aurora-baccarat': [drawCards(['8C', 'AD', 'KC']), '#123f6b', '#4fd0c0', '#7fa8e0', '#ffe08a'],

  // Copperleaf
  'cactus-creek': [emblems.cactus, '#b4542a', '#3fae6a', '#e8b06a', '#ff6fa0'],
  'lucky-farrier': [emblems.horseshoe, '#2f5a3a', '#b9c0cc', '#8a909c', '#f2c14a'],
  'acorn-acres': [emblems.acorn, '#6a7a24', '#d08a3c', '#8a5a2c', '#f5d27a'],
  'copper-fox': [emblems.fox, '#1f5a5a', '#e8742c', '#b5501c', '#ffe0b0'],
  'high-noon-harvest': [emblems.sunflower, '#2a6fa8', '#ffbf2e', '#7a4a22', '#ff9420'],
  'wagonwheel-wilds': [emblems.wagonWheel, '#8a2f2a', '#b87a3c', '#d9a25a', '#ffd27a'],
  'saloon-blackjack': [drawCards(['AC', '10D']), '#8a4a20', '#c03a2a', '#d9a25a', '#ffd27a'],

  // Tidewater
  'anchors-rest': [emblems.anchor, '#0f5a7a', '#e9eef5', '#f0a53a', '#f0a53a'],
  'koi-carnival': [emblems.koi, '#0b6b66', '#ff7a3c', '#ffb05a', '#e5344a'],
  'ninth-wave': [emblems.wave, '#e0785a', '#2277c0', '#124f8f', '#ffffff'],
  'keepers-light': [emblems.lighthouse, '#243b7a', '#e5484d', '#4c7a5a', '#ffe27a'],
  'paper-regatta': [emblems.sailboat, '#2f9ac0', '#ff6b57', '#8a4a2c', '#ffd24d'],
  'pearl-lagoon': [emblems.shell, '#7a3f9a', '#ff9fb0', '#f0708c', '#ffe0d0'],
  'castaway-key': [emblems.palm, '#e89a3c', '#2f9e5f', '#8a5a34', '#7a4526'],
  'harbour-dice': [drawDice([3, 6]), '#0f6a80', '#ff6b57', '#f0a53a', '#ffe9b0'],

  // Brass Fox
  'the-clockmakers-key': [emblems.key, '#24402f', '#e3b04b', '#b5852e', '#f06a4a'],
  'borrowed-time': [emblems.hourglass, '#5a2a1c', '#f0a030', '#9a6a34', '#ffcf6a'],
  'true-bearing': [emblems.compass, '#1f3f66', '#e0443c', '#c99a3f', '#f5c95a'],
  'brass-works': [emblems.gear, '#3a3442', '#d9a441', '#a8702c', '#5fd0c0'],
  'balloon-post': [emblems.balloon, '#3f86b8', '#e8533c', '#ffd45a', '#3f63b8'],
  'clockwork-roulette': [drawWheel(), '#2f4a3a', '#a83c2a', '#c99a3f', '#f5c95a'],

  // Quiet Thunder
  'thunder-jar': [emblems.lightning, '#4a2ea8', '#ffd52e', '#8a6aff', '#ff7a2e'],
  'rocket-pantry': [emblems.rocket, '#0f7a8a', '#f4f2ea', '#e8433c', '#ff8a2e'],
  'dragon-kettle': [emblems.flame, '#7a1430', '#ff6a2a', '#ffb02e', '#ffc83c'],
  'mushroom-mayhem': [emblems.mushroom, '#3f8a2e', '#e83a4a', '#f0b060', '#ffffff'],
  'short-fuse': [emblems.bomb, '#e0a020', '#ff5a3c', '#7a8090', '#ff8a1e'],
  'robo-rumba': [emblems.robot, '#c03a7a', '#5ac8d8', '#3f8fa8', '#fff06a'],
  'dice-storm': [drawDice([6, 6]), '#2a4ab0', '#ff4a5a', '#ffb02e', '#ffe02e'],

  // Ninth Harbour
  'ring-road': [emblems.planet, '#3a1a7a', '#ff7ac0', '#b04ae0', '#5ae8ff'],
  'comet-arcade': [emblems.comet, '#141f6b', '#8a7aff', '#5a4ad0', '#ff9a3c'],
  'prism-drive': [emblems.gem, '#5a1466', '#3ad0ff', '#2a8af0', '#b04aff'],
  'neon-seven': [emblems.seven, '#10214f', '#ff3a7a', '#c01a5a', '#ffb8d0'],
  'heartbeat-hotel': [emblems.heart, '#2a1040', '#ff4a6a', '#c02a5a', '#ffd0dc'],
  'neon-roulette': [drawWheel(), '#2a0f5a', '#ff3a9a', '#3a5ae0', '#5ae8ff'],
  'midnight-blackjack': [drawCards(['AD', 'KC']), '#0f2a5a', '#ff3a7a', '#5a4ad0', '#5ae8ff'],

  // Halfmoon Works
  'cherry-parade': [emblems.cherry, '#f0a8b8', '#e0203c', '#3fa85a', '#ffffff'],
  'sugar-orbit': [emblems.candy, '#5ab8d8', '#ff5a9a', '#ffb03c', '#ffffff'],
  'honey-court': [emblems.honey, '#a8642a', '#ffc02e', '#f09a1e', '#ffe89a'],
  'gelato-gala': [emblems.gelato, '#8a7ae0', '#ffa8c0', '#e0a05a', '#8ae0c0'],
  'berry-merry': [emblems.strawberry, '#5ab87a', '#f0304a', '#2f9048', '#ffe08a'],
  'melon-party': [emblems.melon, '#ffb85a', '#ff4a5a', '#2f9a4a', '#ffffff'],
  'bumble-ball': [emblems.bee, '#5a9ae0', '#ffcb2e', '#ffffff', '#ff8a1e'],
  'lucky-sugar-dice': [drawDice([4, 1]), '#f08aa8', '#5a7ae0', '#ffb03c', '#ffffff'],

  // Paper Crane
  'clover-club': [emblems.clover, '#c8a03c', '#2f9e4f', '#1f7a3a', '#ffe27a'],
  'flutterby-lane': [emblems.butterfly, '#2a8a7a', '#ff8a3c', '#f0508a', '#ffe06a'],
  'lotus-ladder': [emblems.lotus, '#1f6a6a', '#ff8ab0', '#e05a90', '#ffc0d0'],
  'teahouse-tales': [emblems.teapot, '#a83c3c', '#3a8ac0', '#2a6a9a', '#ffd06a'],
  'a-thousand-cranes': [emblems.crane, '#34508a', '#f4f0e6', '#e5533c', '#ffc04a'],
  'teahouse-baccarat': [drawCards(['9H', 'QC']), '#2f7a5a', '#e5533c', '#ffc04a', '#fff0c0'],
};

/** All pictures of a maker have one style. */
export interface MakerLook {
  /**
   * Selects the set of letterforms in which outlineLine looks up every capital. A character that
   * the set lacks is no error there: it takes the width of a space and leaves a gap, while
   * measureLetter fails on it. So a name or title needs all its capitals in this typeface. The
   * signs from drawMakerSign hold no letters and don't depend on it.
   */
  readonly typeface: SignTypeface;
  /**
   * The kind of background, not a colour: the colour called ground in a game's look is a separate
   * value, and the two are chosen independently. Each of the ten makers has a kind of its own. It
   * has no effect on the maker's round sign, whose disc is filled with the gradient made from the
   * maker's colour.
   */
  readonly ground: Ground;
  /** Of his sign. */
  readonly color: string;
  /**
   * Markup drawn in a square of 200 units, like the emblem of a game. drawSign scales it by .68
   * and moves it by 32, so it covers 32 to 168 both ways. The corners of that square are about 96
   * from the middle, just inside the disc of radius 100. Anything drawn beyond the 200 units could
   * stick out of the disc.
   */
  readonly emblem: string;
}

/**
 * By the makers' slugs; a key that isn't here gives undefined at run time. In a sign the colour
 * becomes the ground, parts a and c take a lighter tone of it, and b is white. That tone is 0.24
 * lighter but at most 0.94: a lightness of 0.6 gives 0.84, and 0.75 stops at 0.94. Every emblem
 * here also stands in gameLooks, so a change to its drawing shows in both places: the anchor is on
 * the sign of ninth-harbour and in the look of anchors-rest.
 */
export const makerLooks: Record<string, MakerLook> = {
  velmora: { typeface: 'plain', ground: 'felt', color: '#e5134d', emblem: emblems.gem },
  'lantern-row': { typeface: 'deco', ground: 'theatre', color: '#d9a441', emblem: emblems.lantern },
  northlight: { typeface: 'roman', ground: 'night', color: '#4fb3d9', emblem: emblems.star },
  copperleaf: { typeface: 'saloon', ground: 'hills', color: '#d0722d', emblem: emblems.acorn },
  tidewater: { typeface: 'wave', ground: 'waves', color: '#2a9d9a', emblem: emblems.wave },
  'brass-fox': { typeface: 'fat', ground: 'engraving', color: '#b98a3c', emblem: emblems.gear },
  'quiet-thunder': { typeface: 'comic', ground: 'comic', color: '#7d5cf0', emblem: emblems.lightning },
  'ninth-harbour': { typeface: 'neon', ground: 'highway', color: '#e046b4', emblem: emblems.anchor },
  'halfmoon-works': { typeface: 'soft', ground: 'bubbles', color: '#ff7a8a', emblem: emblems.moon },
  'paper-crane': { typeface: 'block', ground: 'folds', color: '#46a758', emblem: emblems.crane },
};

/** What the signs of the categories show. */
export const categoryEmblems: Record<string, string> = {
  slots: emblems.seven,
  'table-games': emblems.crown,
  blackjack: drawCards(['AS', 'JH']),
  roulette: drawWheel(),
  baccarat: drawCards(['9D', 'KS']),
  dice: drawDice([5, 2]),
};
