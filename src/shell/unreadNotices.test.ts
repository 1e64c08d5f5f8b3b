/*
 * Takes notices from one toast queue to another through a storage made of a Map, as when a page
 * starts anew. Only what is still open in the first queue may arrive.
 */
import { expect, test } from 'vitest';
import { ToastQueue } from '../ui/ToastQueue';
import { keepUnreadNotices, showUnreadNotices } from './unreadNotices';

test('the next page shows once what this one had no time for', () => {
  const stored = new Map<string, string>();
  const storage = {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => void stored.set(key, value),
    removeItem: (key: string) => void stored.delete(key),
  };
  const last = new ToastQueue();
  last.enqueue('You have back what you paid.', { variant: 'success' });
  last.enqueue('You are out.', { persist: true });
  // A closed notice counts as read, so it must be missing from the list below.
  last.close(last.enqueue('Read and closed.'));
  keepUnreadNotices(last, storage);

  const next = new ToastQueue();
  showUnreadNotices(next, storage);
  // The first call clears the stored entry before it enqueues, so this one finds nothing to add.
  showUnreadNotices(next, storage);
  expect(next.getState()).toMatchObject([
    { message: 'You have back what you paid.', options: { variant: 'success' } },
    { message: 'You are out.', options: { persist: true } },
  ]);
});
