import { hasText, t } from '../i18n/textFiles';
import { splitCamelCase } from './splitCamelCase';

/** Why the server refuses money matters, by its code. One that the client doesn't know is shown as its words. */
export function describeCode(code: string): string {
  const key = `Cash:codes.${code}`;
  return hasText(key) ? t(key) : splitCamelCase(code);
}
