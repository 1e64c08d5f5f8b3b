/** The colours of a king, queen or jack: robe, hair, crown and skin. */
export type CourtColors = { robe: string; hair: string; gold: string; skin: string };

/**
 * Also the key type of `figures`, so a new letter here does not compile until it has a figure.
 */
export type Court = 'J' | 'Q' | 'K';

/** Figures are drawn about x = 0, from the crown at y = 0 to the cut of the bust at y = 126. */
export const courtHeight = 126;

/**
 * Later paths cover earlier ones. The beard belongs to the hair and hangs over the bare chest; the
 * face is laid on it, and the second outline in that path is the mouth, a patch of skin colour at
 * y = 64 on the beard.
 */
const king = ({ robe, hair, gold, skin }: CourtColors) => `
  <path fill="${robe}" d="M-47 126C-47 104-34 94-17 90H17C34 94 47 104 47 126Z"/>
  <path fill="${skin}" d="M-22 91L0 116L22 91L14 84H-14Z"/>
  <path fill="${hair}" d="M-22 30V60C-22 70-27 75-35 75C-31 86-17 85-14 77L0 100L14 77C17 85 31 86 35 75C27 75 22 70 22 60V30Z"/>
  <path fill="${skin}" d="M-15.5 30V55C-11 60-7 56 0 56C7 56 11 60 15.5 55V30ZM-5 64Q0 61 5 64Q0 68-5 64Z"/>
  <path fill="none" stroke="${hair}" stroke-width="2" stroke-linecap="round" d="M-12 42Q-8 39-4 42M4 42Q8 39 12 42M0 42V51"/>
  <path fill="${gold}" d="M-22 33L-27 10L-13 21L0 4L13 21L27 10L22 33Q0 28-22 33ZM0-2L4 3L0 8L-4 3ZM-27 3L-23.5 8L-27 13L-30.5 8ZM27 3L30.5 8L27 13L23.5 8Z"/>
  <path fill="none" stroke="${gold}" stroke-width="3" d="M-31 94L0 126L31 94"/>`;

/**
 * Here the hair comes first because it falls behind face and neck. The robe is painted after the
 * skin and covers its lower edge, and the robe's colour returns on the lips.
 */
const queen = ({ robe, hair, gold, skin }: CourtColors) => `
  <path fill="${hair}" d="M0 22C-24 22-27 40-26 56C-25 76-36 80-37 95C-27 101-18 97-14 89H14C18 97 27 101 37 95C36 80 25 76 26 56C27 40 24 22 0 22Z"/>
  <path fill="${skin}" d="M0 31C-10 33-15 40-15 52C-15 63-11 71-6 74V87C-13 92-22 93-28 98L0 120L28 98C22 93 13 92 6 87V74C11 71 15 63 15 52C15 40 10 33 0 31Z"/>
  <path fill="${robe}" d="M-45 126C-44 108-39 99-27 95C-21 106-11 110 0 110C11 110 21 106 27 95C39 99 44 108 45 126Z"/>
  <path fill="none" stroke="${hair}" stroke-width="1.8" stroke-linecap="round" d="M-11 49Q-7.5 52-4 49M4 49Q7.5 52 11 49M-11 43Q-7 40-4 42M4 42Q7 40 11 43"/>
  <path fill="${robe}" d="M-5 64Q-2 62 0 63Q2 62 5 64Q0 69.5-5 64Z"/>
  <path fill="${gold}" d="M-21 30L-26 12L-14 20L-9 6L0 17L9 6L14 20L26 12L21 30Q0 19-21 30ZM0-3L4 4L0 11L-4 4ZM0 96L4 101L0 106L-4 101Z"/>
  <path fill="none" stroke="${gold}" stroke-width="2" d="M-11 89Q-8 95 0 97Q8 95 11 89"/>`;

/**
 * The cap follows hair and face, since it hides their straight upper edges at y = 28 and 30. It
 * takes the robe's colour, and the gold band and feather lie over it.
 */
const jack = ({ robe, hair, gold, skin }: CourtColors) => `
  <path fill="${robe}" d="M-45 126C-45 104-33 94-14 90H14C33 94 45 104 45 126Z"/>
  <path fill="${hair}" d="M-22 28V64C-22 72-26 76-33 77C-27 87-14 85-11 77H11C14 85 27 87 33 77C26 76 22 72 22 64V28Z"/>
  <path fill="${skin}" d="M-15 30V56C-15 66-11 72-6 75V88L0 96L6 88V75C11 72 15 66 15 56V30Z"/>
  <path fill="${gold}" d="M-13 86L0 100L13 86L22 94L0 116L-22 94Z"/>
  <path fill="none" stroke="${hair}" stroke-width="2" stroke-linecap="round" d="M-12 46Q-8 43-4 46M4 46Q8 43 12 46M0 46V56M-4 65H4"/>
  <path fill="${robe}" d="M-27 31C-34 15-16 6 4 8C20 9 30 17 26 31Z"/>
  <path fill="${gold}" d="M-27 35C-12 29 12 29 26.5 35L27 28C12 22-12 22-28 28ZM11 24C9 9 20-5 37-9C41 7 31 21 15 25Z"/>`;

const figures: Record<Court, (colors: CourtColors) => string> = { J: jack, Q: queen, K: king };

/**
 * Asks the table itself, so the narrowing follows its keys: 'Q' passes, '10' and 'A' do not.
 */
export const isCourt = (rank: string): rank is Court => rank in figures;

/**
 * Callers narrow the rank with `isCourt` first, so the lookup finds a figure.
 */
export const drawCourt = (rank: Court, colors: CourtColors): string => figures[rank](colors);
