/** A drawing that can't be loaded leaves its place empty, without the browser's sign for it. A picture with a text shows that. */
export function hideBrokenPictures(page: Document): void {
  const note = ({ target, type }: Event): void => {
    // A popup's elements are of its own window's classes.
    const picture = target as HTMLImageElement;
    if (picture.localName === 'img') picture.toggleAttribute('data-broken', type === 'error' && !picture.alt);
  };
  // These two events don't bubble.
  page.addEventListener('error', note, true);
  page.addEventListener('load', note, true);
}
