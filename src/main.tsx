import './ui/styles';
import { startPage } from './shell/startPage';

void startPage(document.getElementById('root')!);
