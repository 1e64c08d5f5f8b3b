/**
 * Tells whether a click on an element belongs to that element, going by its tag, attributes, focus
 * and role. It looks at the one element given and not at its ancestors, so a caller that starts
 * from a nested target has to climb by itself.
 */
const interactiveTags = new Set(['BUTTON', 'IFRAME', 'INPUT', 'LABEL', 'SELECT', 'SUMMARY', 'TEXTAREA']);

const interactiveRoles = new Set([
  'button',
  'checkbox',
  'combobox',
  'link',
  'menuitem',
  'menuitemcheckbox',
  'menuitemradio',
  'option',
  'radio',
  'slider',
  'spinbutton',
  'switch',
  'tab',
  'textbox',
]);

/** Whether an element has a use of its own for a click. */
export function isInteractiveReplayElement(element: Element): boolean {
  return (
    interactiveTags.has(element.tagName) ||
    element.matches('a[href], area[href], audio[controls], video[controls]') ||
    element.matches('[data-hand-replay-controls], [data-hand-replay-no-click-through]') ||
    isEditable(element) ||
    takesKeyboardFocus(element) ||
    interactiveRoles.has(element.getAttribute('role')?.toLowerCase() ?? '')
  );
}

function isEditable(element: Element): boolean {
  // The attribute without a value reads as an empty string, which means editable.
  const editable = element.getAttribute('contenteditable');
  return editable !== null && editable.toLowerCase() !== 'false';
}

function takesKeyboardFocus(element: Element): boolean {
  const index = element.getAttribute('tabindex');
  // The null check has to come first, since Number(null) is 0 and would pass. A tabindex of -1
  // doesn't count.
  return index !== null && Number(index) >= 0;
}
