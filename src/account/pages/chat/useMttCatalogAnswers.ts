/*
 * Fetches a page of tournaments for each valid request and posts it back with the request's id,
 * kind and query, while a shared abort controller silences whatever a newer request has replaced.
 */
import { useEffect, useRef } from 'react';
import { t } from '../../../i18n/textFiles';
import type { ChatPageMessage } from './chatMessages';
import { fetchMttCatalog } from './mttCatalog';

type Post = (type: string, fields: object) => void;

/** Answers the page's questions for tournaments, of which only the newest counts. */
export function useMttCatalogAnswers(post: Post): (message: ChatPageMessage) => void {
  const pending = useRef<AbortController | null>(null);
  // Leaving the chat ends the request that is still running.
  useEffect(() => () => pending.current?.abort(), []);

  return ({ requestId, kind, query = '', cursor, limit }) => {
    if (!requestId || kind !== 'mtt') return;
    pending.current?.abort();
    const { signal } = (pending.current = new AbortController());
    const answer = (fields: object): void => {
      if (!signal.aborted) post('vlm.chat.pokerLinkCatalogPage', { kind, requestId, query, ...fields });
    };
    fetchMttCatalog({ query, cursor, limit, signal }).then(answer, (error: unknown) => {
      // An aborted fetch is expected to fail, and is neither logged nor answered.
      if (signal.aborted) return;
      console.error('Chat MTT catalog request failed', error);
      answer({ error: t('OperatorPages:chat.scheduleFailed') });
    });
  };
}
