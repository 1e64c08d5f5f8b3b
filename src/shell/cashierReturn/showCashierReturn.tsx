import { createRoot } from 'react-dom/client';
import { i18nInitPromise } from '../../i18n';
import { CashierReturn } from './CashierReturn';

export async function showCashierReturn(element: HTMLElement): Promise<void> {
  await i18nInitPromise;
  createRoot(element).render(<CashierReturn />);
}
