// oxlint-disable-next-line no-restricted-imports -- has to run before React, which both pages share
import '../shell/windows/pageTime';
import '../ui/styles';
import { startHandReplay } from './page/startHandReplay';

startHandReplay();
