/*
 * Checks that each table notice and tournament refusal reads the same in the client's
 * Notifications texts as on the server, so that neither side can be reworded alone.
 */
import { expect, it } from 'vitest';
import { t } from '../../src/i18n/textFiles';
import { tableNotices } from './tableNotices';
import { describeRefusal, refusalTexts } from './tournaments/describeRefusal';

const refusals = Object.keys(refusalTexts) as (keyof typeof refusalTexts)[];

it.each([
  ...Object.entries(tableNotices).map(([name, message]) => [`table.${name}`, message]),
  ...refusals.map(describeRefusal).map(({ messageKey, message }) => [messageKey, message]),
])('the client has the text that the server names as "%s"', (messageKey, message) => {
  expect(t(`Notifications:${messageKey}`)).toBe(message);
});
