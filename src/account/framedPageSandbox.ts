/**
 * What a page of the operator's, or a maker's game, may do in a frame: all but lead the windows around it elsewhere,
 * where a false login could take the client's place. The windows that it opens, at a bank say, are as free as any.
 */
export const framedPageSandbox = [
  'allow-scripts',
  'allow-same-origin',
  'allow-forms',
  'allow-popups',
  'allow-popups-to-escape-sandbox',
  'allow-modals',
  'allow-downloads',
  'allow-pointer-lock',
  'allow-orientation-lock',
  'allow-presentation',
  'allow-storage-access-by-user-activation',
].join(' ');
