/*
 * Draws the visitor's account page: a choice of pictures, sent the moment a radio button changes,
 * and a form with names and country, sent on submit. The server is asked once with 'look', and its
 * one answer fills both halves; if that fails, a plain message stands in their place. Each half
 * tells of its own failures in its own paragraph. A new picture also changes the portrait in the
 * header and is told to the framing client, while saved details are not.
 */
import { ask, create, createIcon, describeError, icons, show, showMessage, tellClient } from './kit';

interface Profile {
  firstName: string;
  lastName: string;
  countryCode: string;
}

interface Account {
  userId: string;
  username: string;
  avatarUrl: string;
  profile: Profile;
  pictures: { name: string; address: string }[];
  replaysPath: string;
}

/**
 * These are the codes the select offers. A profile whose code is not among them selects none of
 * the options, so the browser falls back to the first one, 'No flag'.
 */
const countryCodes =
  'AR AT AU BE BR CA CH CL CZ DE DK EE ES FI FR GB GE GR HR HU ID IE IL IN IT JP KR LT LV MA MX MY NL NO NZ PH PL PT RO SE SG SI SK TH TR UA US VN ZA'.split(
    ' ',
  );
const countryNames = new Intl.DisplayNames('en', { type: 'region' });

/** Pictures are named as the client finds them, from its own page. */
function toPictureAddress(avatarUrl: string): string {
  // An absolute address passes unchanged. A relative one is resolved from the root of the origin,
  // not from this page's own path.
  return new URL(avatarUrl, `${location.origin}/`).href;
}

/**
 * Takes the header's portrait because a choice made here changes that picture, which lies outside
 * this section.
 */
function createPictures({ userId, avatarUrl, pictures }: Account, portrait: HTMLImageElement): HTMLElement {
  const problem = create('p', { className: 'problem', role: 'alert' });
  const choose = async (picture: string): Promise<void> => {
    try {
      // The server comes first: if it refuses, the portrait stays as it was and the client hears
      // nothing.
      await ask('choosePicture', { avatarUrl: picture });
      portrait.src = toPictureAddress(picture);
      problem.textContent = '';
      tellClient('vlm.account.avatarUpdated', { userId, avatarUrl: picture });
    } catch (error) {
      problem.textContent = describeError(error);
    }
  };
  const options = pictures.map(({ name, address }) =>
    create(
      'label',
      {},
      create('input', {
        type: 'radio',
        name: 'picture',
        ariaLabel: name,
        checked: address === avatarUrl,
        onchange: () => void choose(address),
      }),
      create('img', { src: toPictureAddress(address), alt: '', title: name, width: 64, height: 64 }),
      create('span', {}, createIcon(icons.check)),
    ),
  );
  return create(
    'section',
    {},
    create('h2', {}, 'Picture'),
    create('p', {}, 'How the others see you at the tables.'),
    create('fieldset', { className: 'pictures', ariaLabel: 'Picture' }, ...options),
    problem,
  );
}

function createField(label: string, control: HTMLElement): HTMLElement {
  return create('label', { className: 'field' }, create('span', {}, label), control);
}

function createDetails({ profile }: Account): HTMLElement {
  const firstName = create('input', { value: profile.firstName, maxLength: 40, autocomplete: 'given-name' });
  const lastName = create('input', { value: profile.lastName, maxLength: 40, autocomplete: 'family-name' });
  // The options are sorted by their English names, not by code, so DE (Germany) stands after FR
  // (France). 'No flag' is added outside the sort and stays on top with the value ''.
  const country = create(
    'select',
    {},
    create('option', { value: '' }, 'No flag'),
    ...countryCodes
      .map((code) => ({ code, name: countryNames.of(code) ?? code }))
      .sort((one, other) => one.name.localeCompare(other.name))
      .map(({ code, name }) => create('option', { value: code, selected: code === profile.countryCode }, name)),
  );
  const outcome = create('p', { role: 'status' });
  const save = async (): Promise<void> => {
    try {
      await ask('save', { firstName: firstName.value, lastName: lastName.value, countryCode: country.value });
      outcome.className = 'done';
      outcome.textContent = 'Saved. The tables show it the next time you sit down.';
    } catch (error) {
      outcome.className = 'problem';
      outcome.textContent = describeError(error);
    }
  };
  const onsubmit = (event: Event): void => {
    // Otherwise the browser would submit the form itself and load the page anew, without the visit
    // in its address.
    event.preventDefault();
    void save();
  };
  // Input events rise from the fields to the form, so one handler here clears an old outcome on
  // any edit.
  return create(
    'form',
    { onsubmit, oninput: () => (outcome.textContent = '') },
    create('h2', {}, 'Details'),
    create('p', {}, 'All of this is up to you.'),
    createField('First name', firstName),
    createField('Last name', lastName),
    createField('Country', country),
    create('button', { type: 'submit', className: 'primary' }, 'Save'),
    outcome,
  );
}

function showAccount(account: Account): void {
  const portrait = create('img', { src: toPictureAddress(account.avatarUrl), alt: '', width: 88, height: 88 });
  show(
    create(
      'main',
      { className: 'account' },
      create(
        'header',
        {},
        portrait,
        create('div', {}, create('h1', {}, account.username), create('p', {}, 'Plays for fun, with play money')),
        create('a', { href: account.replaysPath, target: '_blank', className: 'replaysLink' }, 'Watch my hands again'),
      ),
      create('div', { className: 'columns' }, createPictures(account, portrait), createDetails(account)),
    ),
  );
}

try {
  showAccount(await ask<Account>('look'));
} catch (error) {
  showMessage(describeError(error));
}
// Sent after a failure, too: the page is up even if it only shows a message.
tellClient('vlm.account.loaded');
