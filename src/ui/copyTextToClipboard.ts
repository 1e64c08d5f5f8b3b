/** True when the text is in the clipboard. It takes the window in which the player has asked for it. */
export async function copyTextToClipboard(text: string, view: Window = window): Promise<boolean> {
  if (copyWithExecCommand(text, view.document)) return true;
  // Browsers have it on secure pages only.
  if (!view.isSecureContext || !view.navigator.clipboard?.writeText) return false;
  return view.navigator.clipboard.writeText(text).then(
    () => true,
    () => false,
  );
}

/**
 * Works on every page, and within the very click. The browser may call a copy successful that no clipboard has taken:
 * only the copy event knows.
 */
function copyWithExecCommand(text: string, document: Document): boolean {
  const focused = document.activeElement as HTMLElement | null;
  const source = document.createElement('textarea');
  source.value = text;
  source.readOnly = true;
  source.style.cssText =
    'position: fixed; top: 0; left: 0; width: 1px; height: 1px; opacity: 0; pointer-events: none; z-index: -1';
  let isTaken = false;
  const handleCopy = (event: ClipboardEvent): void => {
    if (!event.clipboardData) return;
    event.preventDefault();
    event.clipboardData.setData('text/plain', text);
    isTaken = true;
  };
  document.body.append(source);
  document.addEventListener('copy', handleCopy, { once: true });
  try {
    source.focus({ preventScroll: true });
    source.select();
    return document.execCommand('copy') && isTaken;
  } catch {
    return false;
  } finally {
    document.removeEventListener('copy', handleCopy);
    source.remove();
    focused?.focus?.({ preventScroll: true });
  }
}
