/** The room's emblem in a box of 100 by 100: a V that holds a gem. */
export const emblem = {
  letter: 'M2 16H27L50 70L73 16H98L61 98H39Z',
  gem: 'M50 4L63 24L50 48L37 24Z',
};
