/*
 * Wraps the dynamic import of the chat panel, passing its named export as default.
 */
import { lazyPart } from '../../ui/lazyPart';

export const CommunityChatPanel = lazyPart(async () => ({
  default: (await import('../../account/pages/chat/CommunityChatPanel')).CommunityChatPanel,
}));
