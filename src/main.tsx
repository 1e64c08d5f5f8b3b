import { createRoot } from 'react-dom/client';
import { i18nInitPromise } from './i18n';

const root = createRoot(document.getElementById('root')!);
void i18nInitPromise.then(() => root.render(null));
