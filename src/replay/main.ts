import '../shell/windows/pageTime';
import '../ui/styles';
import { startHandReplay } from './page/startHandReplay';

startHandReplay();
