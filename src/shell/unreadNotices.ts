import type { KeyValueStorage } from '../core/environment';
import { readStored, writeStored } from '../core/storage';
import { parseJson, toList } from '../protocol/values';
import type { ToastOptions, ToastQueue } from '../ui/ToastQueue';

interface UnreadNotice extends Pick<ToastOptions, 'persist' | 'variant'> {
  readonly message: string;
}

const STORE_KEY = 'vlmPoker.unreadNotices';

/** Before the page starts anew by itself: some notices, as that of a refund, come only once. */
export function keepUnreadNotices(queue: ToastQueue, storage: KeyValueStorage): void {
  const unread = queue.getState().flatMap(({ leaving, message, options }): UnreadNotice[] => {
    const { persist, variant } = options;
    return leaving || typeof message !== 'string' ? [] : [{ message, persist, variant }];
  });
  writeStored(storage, STORE_KEY, JSON.stringify(unread));
}

/** Those of the page before this one. */
export function showUnreadNotices(queue: ToastQueue, storage: KeyValueStorage): void {
  const kept = readStored(storage, STORE_KEY);
  if (kept === null) return;
  writeStored(storage, STORE_KEY, null);
  for (const { message, ...options } of toList<UnreadNotice>(parseJson(kept))) queue.enqueue(message, options);
}
