import { createRoot } from 'react-dom/client';
import { i18nInitPromise, loadNamespaces } from '../../../src/i18n';
import { PopupWindow } from '../../../src/ui/gallery/PopupWindow';
import '../../../src/ui/styles';
import { scenes } from './scenes';
import './stage.css';

/** Draws the scene that the address names; with "popup" in a window that this page draws into. */
const parameters = new URLSearchParams(location.search);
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
  const popup = parameters.has('popup') ? window.open('', 'stage-popup', 'width=1024,height=640') : null;
  const table = (
    <div className="stage">
      <Scene />
    </div>
  );
  return popup ? (
    <PopupWindow window={popup} onClose={() => undefined}>
      {table}
    </PopupWindow>
  ) : (
    table
  );
}

await i18nInitPromise;
await loadNamespaces(['GameRoom', 'TurnActionControls', 'Activity', 'BuyInModal', 'WinTournamentModal', 'PlayerSlot']);
createRoot(document.getElementById('root')!).render(<Stage />);
