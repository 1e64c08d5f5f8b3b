/**
 * The page `hand-replay.html?channel=…&parentOrigin=…` asks the page that frames it for a hand, by window messages, and
 * tells it when the hand is shown, has ended or is wrong (`page/`). That page is told in English, while who watches
 * reads the language of his browser. `practice-server/operator/pages/replays.ts` is a whole framing page. In a sandbox
 * the frame needs `allow-scripts` and `allow-same-origin`; without them it says so.
 *
 * The hand is turned into the records and events of a live table, and `TableScreen` shows them without the parts with
 * which one plays, so the page needn't load these.
 */
import '../ui/styles';
import { startHandReplay } from './page/startHandReplay';

startHandReplay();
