/** A picture that players can choose. */
export interface Portrait {
  readonly id: string;
  readonly name: string;
  /** From the page on. */
  readonly address: string;
}

export interface PortraitGroup {
  readonly id: string;
  readonly name: string;
  readonly portraits: readonly Portrait[];
}

/**
 * The position picks the picture file: Fox is number 1, Owl number 2. A name inserted or moved
 * gives those after it another picture.
 */
const animals = [
  'Fox',
  'Owl',
  'Bear',
  'Black Cat',
  'Wolf',
  'Panda',
  'Tiger',
  'Raccoon',
  'Lion',
  'Rabbit',
  'Frog',
  'Shark',
];

/**
 * The order matters beyond the display: `getFace` deals faces to people from the front of the
 * flattened list and to bots from its end, so a group added last changes what bots look like.
 */
export const portraitGroups: readonly PortraitGroup[] = [
  {
    id: 'animals',
    name: 'Animals',
    portraits: animals.map((name, index) => ({
      id: toId(name),
      name,
      address: `./images/avatar/default-avatar-${index + 1}.jpg`,
    })),
  },
  createGroup('Court Cards', [
    'King of Spades',
    'Queen of Hearts',
    'Jack of Diamonds',
    'King of Clubs',
    'Queen of Spades',
    'Jack of Clubs',
    'Queen of Diamonds',
    'Joker',
  ]),
  createGroup('Robots', ['Croupier', 'Rusty', 'Beep', 'Voltage', 'Porthole', 'Jukebox', 'Cyclops', 'Teapot']),
  createGroup('Adventurers', [
    'Astronaut',
    'Deep Diver',
    'Aviator',
    'Pirate',
    'Polar Explorer',
    'Knight',
    'Wizard',
    'Detective',
  ]),
  createGroup('Sea Creatures', [
    'Octopus',
    'Whale',
    'Pufferfish',
    'Sea Turtle',
    'Crab',
    'Jellyfish',
    'Anglerfish',
    'Walrus',
  ]),
];

export const portraits: readonly Portrait[] = portraitGroups.flatMap((group) => group.portraits);

/**
 * For groups whose pictures are named after the portrait: "Deep Diver" gets the id deep-diver and
 * the file deep-diver.webp, so a new title needs a renamed file, too.
 */
function createGroup(name: string, names: readonly string[]): PortraitGroup {
  const createPortrait = (title: string): Portrait => {
    const id = toId(title);
    return { id, name: title, address: `./images/avatar/${id}.webp` };
  };
  return { id: toId(name), name, portraits: names.map(createPortrait) };
}

/**
 * Replaces every space, not just the first: "King of Spades" becomes king-of-spades.
 */
function toId(name: string): string {
  return name.toLowerCase().replaceAll(' ', '-');
}
