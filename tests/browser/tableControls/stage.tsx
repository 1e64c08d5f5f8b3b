/*
 * Renders the scene that the address names into the root element, or a list of links when the name
 * is absent or unknown. The scene groups are merged into one map, and translations are awaited
 * before the first render, so that a scene doesn't start without its texts.
 */
import type { ComponentType } from 'react';
import { createRoot } from 'react-dom/client';
import { authenticatedNamespaces, i18nInitPromise, loadNamespaces } from '../../../src/i18n';
import { SamplePopup } from '../../../src/ui/gallery/SamplePopup';
import '../../../src/ui/styles';
import { appearanceScenes } from './appearanceScenes';
import { dialogScenes } from './dialogScenes';
import { panelScenes } from './panelScenes';
import { seatScenes } from './seatScenes';
import { parameters } from './setting';
import './stage.css';
import { throwingScenes } from './throwingScenes';
import { turnScenes } from './turnScenes';

/**
 * Where two groups share a name, the later one wins.
 */
const scenes: Partial<Record<string, ComponentType>> = {
  ...turnScenes,
  ...seatScenes,
  ...panelScenes,
  ...dialogScenes,
  ...throwingScenes,
  ...appearanceScenes,
};

/** The scene that the address names; with "popup" it plays in a window that this page draws into. */
const Scene = scenes[parameters.get('scene') ?? ''] ?? SceneList;

function SceneList() {
  return (
    <ul>
      {Object.keys(scenes).map((name) => (
        <li key={name}>
          <a href={`${location.pathname}?scene=${name}`}>{name}</a>
        </li>
      ))}
    </ul>
  );
}

function Stage() {
  // The fixed window name lets a repeated render reuse the same popup. A blocked popup gives null,
  // and the scene then stays in this page.
  const popup = parameters.has('popup') ? window.open('', 'stage-popup', 'width=1024,height=640') : null;
  const table = (
    <div className="stage">
      <Scene />
    </div>
  );
  return popup ? (
    <SamplePopup window={popup} onClose={() => undefined}>
      {table}
    </SamplePopup>
  ) : (
    table
  );
}

await i18nInitPromise;
await loadNamespaces(authenticatedNamespaces);
createRoot(document.getElementById('root')!).render(<Stage />);
