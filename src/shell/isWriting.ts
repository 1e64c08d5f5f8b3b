/** In the main window. Of a frame there, such as the chat or a casino game, the page knows nothing else. */
export function isWriting(): boolean {
  const { activeElement } = document;
  return activeElement instanceof HTMLIFrameElement || hasText(activeElement);
}

/** What is ticked or dragged keeps the focus and has a value, too. */
export function hasText(field: Element | null): boolean {
  return (
    field instanceof HTMLInputElement && !['checkbox', 'radio', 'range'].includes(field.type) && field.value !== ''
  );
}
