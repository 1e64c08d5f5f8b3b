import { create } from './kit';

const parameters = new URLSearchParams(location.search);
const returnAddress = findReturnAddress();

/** What the player is about to pay for at the bank; null at the cashier itself. */
export const bankGift = parameters.has('bank') ? Number(parameters.get('bank')) : null;

/** Null where nobody waits for the player. */
export function linkToBank(getGift: () => number): HTMLElement | null {
  if (!returnAddress) return null;
  const link = (text: string, target: string): HTMLElement => {
    const anchor = create('a', { href: '#', target, rel: 'opener' }, text);
    anchor.addEventListener('click', () => {
      parameters.set('bank', String(getGift()));
      anchor.href = `?${parameters}`;
    });
    return anchor;
  };
  return create(
    'p',
    { className: 'bankLinks' },
    'Or try a practice bank: ',
    link('right here', '_self'),
    ' or ',
    link('in a new window', '_blank'),
  );
}

/** The browser's way back must not lead to a bank that has been paid. */
export function returnFromBank(): void {
  location.replace(returnAddress ?? '/');
}

/** Anybody could have written the address of this page: it sends players only to its own neighbours. */
function findReturnAddress(): string | null {
  const address = parameters.get('return') ?? '';
  return URL.canParse(address) && new URL(address).origin === location.origin ? address : null;
}
