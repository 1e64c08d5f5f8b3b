/*
 * Hands out play money in one of two views: a cashier with a choice of amounts, or a practice bank
 * for a single gift when the address names one. Both send 'take' with the index of the gift, not
 * its amount. The cashier goes on to a card of thanks and from there back to the offer, while the
 * bank leaves for the return address. The views fill one and the same card element, whose size is
 * told to the framing client.
 */
import { bankGift, linkToBank, returnFromBank } from './bank';
import {
  ask,
  create,
  createIcon,
  createIconButton,
  describeError,
  formatMoney,
  icons,
  isFramed,
  reportSize,
  show,
  showMessage,
  tellClient,
  visitId,
} from './kit';

const WIDTH = 460;

interface Offer {
  balance: number;
  gifts: number[];
}

/**
 * Outside a frame tellClient stays silent, so the Escape key can call this there without effect.
 */
const close = (): void => tellClient('vlm.deposit.closed', { cashierSessionId: visitId });

/**
 * reportSize keeps watching this very element, so views must swap its children and never the card
 * itself.
 */
const card = create('main', { className: 'card cashier' });

/**
 * linkToBank may give null, and replaceChildren would write that as the text 'null', so nulls are
 * taken out first.
 */
function showCard(title: string, ...content: (Node | null)[]): void {
  card.replaceChildren(
    create('header', {}, create('h1', {}, title), isFramed && createIconButton('Close', icons.close, close)),
    ...content.filter((part) => part !== null),
  );
}

function showOffer({ balance, gifts }: Offer): void {
  // An index into gifts: the second one is chosen at first, and choose(chosen) below writes its
  // amount on the button.
  let chosen = 1;
  const take = create('button', { type: 'button', className: 'primary', onclick: () => void takeGift() });
  const problem = create('p', { className: 'problem', role: 'alert' });
  const choose = (index: number): void => {
    chosen = index;
    take.textContent = `Take ${formatMoney(gifts[index] ?? 0)}`;
  };
  const takeGift = async (): Promise<void> => {
    // Stays disabled after a success, as the card of thanks replaces the button. Only a failure
    // enables it again.
    take.disabled = true;
    try {
      const answer = await ask<{ balance: number }>('take', { gift: chosen });
      // The balance is the server's new one; the gifts are passed on so that 'Take more' needs no
      // second 'look'.
      showThanks(gifts[chosen]!, { balance: answer.balance, gifts });
    } catch (error) {
      problem.textContent = describeError(error);
      take.disabled = false;
    }
  };
  const options = gifts.map((dollars, index) =>
    create(
      'label',
      {},
      create('input', { type: 'radio', name: 'gift', checked: index === chosen, onchange: () => choose(index) }),
      create('strong', {}, formatMoney(dollars)),
      create('span', {}, ['A few hands', 'An evening', 'A long night'][index] ?? ''),
    ),
  );
  choose(chosen);
  showCard(
    'Play money',
    create('p', {}, 'Nobody pays for chips at the practice tables. Take what you need.'),
    create('p', { className: 'balance' }, 'Your balance ', create('strong', {}, formatMoney(balance))),
    create('fieldset', { className: 'gifts', ariaLabel: 'Amount' }, ...options),
    problem,
    take,
    linkToBank(() => chosen),
  );
}

/** Real cashiers send the player to pages of others, which send him back when he has paid. */
function showBank(gift: number, { gifts }: Offer): void {
  const problem = create('p', { className: 'problem', role: 'alert' });
  // The index comes from the page's address. If it fits no gift, the label reads 'Pay $0'.
  const pay = create('button', { type: 'button', className: 'primary' }, `Pay ${formatMoney(gifts[gift] ?? 0)}`);
  pay.addEventListener('click', async () => {
    pay.disabled = true;
    try {
      await ask('take', { gift });
      returnFromBank();
    } catch (error) {
      problem.textContent = describeError(error);
      pay.disabled = false;
    }
  });
  showCard(
    'Practice Bank',
    create('p', {}, 'At a real bank you would pay now. This one only sends you back, and the play money after you.'),
    problem,
    pay,
    create('button', { type: 'button', className: 'quiet', onclick: returnFromBank }, 'Rather not'),
  );
}

function showThanks(dollars: number, offer: Offer): void {
  showCard(
    `${formatMoney(dollars)} is yours`,
    create('div', { className: 'seal' }, createIcon(icons.check)),
    create('p', { className: 'balance' }, 'Your balance ', create('strong', {}, formatMoney(offer.balance))),
    isFramed
      ? create('button', { type: 'button', className: 'primary', onclick: close }, 'Back to the tables')
      : create('p', {}, 'You can close this page.'),
    create('button', { type: 'button', className: 'quiet', onclick: () => showOffer(offer) }, 'Take more'),
  );
}

try {
  const offer = await ask<Offer>('look');
  // Compared with null because 0 is a gift as well: '?bank=0' must open the bank.
  if (bankGift === null) showOffer(offer);
  else showBank(bankGift, offer);
  show(card);
  reportSize('vlm.deposit.resize', card, WIDTH);
} catch (error) {
  showMessage(describeError(error));
}
tellClient('vlm.deposit.loaded', { cashierSessionId: visitId });
document.addEventListener('keydown', ({ key }) => {
  if (key === 'Escape') close();
});
