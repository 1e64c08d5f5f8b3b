import '../ui/styles';
import { startHandReplay } from './page/startHandReplay';

startHandReplay();
