/*
 * Reads from the settings, at each call, whether there is a community chat.
 */
import { getSettings } from '../../core/settings';

export function isCommunityChatAvailable(): boolean {
  return getSettings().communityChat;
}
