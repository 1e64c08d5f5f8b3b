/*
 * Keeps the popup window in state: while it is set, a second set of samples is rendered into
 * `SamplePopup`, and clearing it on close unmounts them.
 */
import { useCallback, useState } from 'react';
import { Button } from '../Button';
import { ButtonSamples } from './ButtonSamples';
import { FieldSamples } from './FieldSamples';
import { ListSamples } from './ListSamples';
import { OverlaySamples } from './OverlaySamples';
import { SamplePopup } from './SamplePopup';
import { StatusSamples } from './StatusSamples';
import styles from './Gallery.module.css';

/** Every part of the kit in its states, on the page and in a popup window that the page draws into. */
export function Gallery() {
  const [popup, setPopup] = useState<Window | null>(null);
  // A blocked popup gives null, and then nothing more is drawn. Because the name is fixed, another
  // click gets the window that is already open.
  const openPopup = (): void => setPopup(window.open('', 'ui-gallery-popup', 'width=1024,height=640'));
  const closePopup = useCallback(() => setPopup(null), []);
  return (
    <>
      <Samples />
      <div className={styles.corner}>
        <Button size="small" onClick={openPopup}>
          Open in a window
        </Button>
      </div>
      {popup && (
        <SamplePopup window={popup} onClose={closePopup}>
          <Samples />
        </SamplePopup>
      )}
    </>
  );
}

/**
 * Each use has its own state, so a tab chosen on the page stays unchosen in the popup.
 */
function Samples() {
  return (
    <main className={styles.page}>
      <h1 className={styles.title}>The kit</h1>
      <ButtonSamples />
      <FieldSamples />
      <OverlaySamples />
      <StatusSamples />
      <ListSamples />
    </main>
  );
}
