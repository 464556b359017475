import { focusBeneathDialogs } from '../dialogs/dialogFocus';

const CONTROLS = 'input, textarea, button, [tabindex="0"]';

/** The group or control that an `ErrorMark` belongs to: around it, else the last one before it, or the first after it. */
function fieldOf(mark: Element): Element | undefined {
  const around = mark.closest(`[role=radiogroup], ${CONTROLS}`);
  if (around) return around;
  for (let parent = mark.parentElement; parent; parent = parent.parentElement) {
    const controls = [...parent.querySelectorAll(CONTROLS)];
    const isBefore = (control: Element) =>
      control.compareDocumentPosition(mark) & Node.DOCUMENT_POSITION_FOLLOWING;
    if (controls.length) return controls.findLast(isBefore) ?? controls[0];
  }
  return undefined;
}

/** Tells screen readers that the field is invalid, and why. Returns the function that takes it back. */
export function markField(mark: unknown): () => void {
  const field = fieldOf(mark as Element);
  if (!field) return () => {};
  const message = (mark as Element).closest('[role=alert]');
  field.setAttribute('aria-invalid', 'true');
  if (message) field.ariaDescribedByElements = [message];
  return () => {
    field.removeAttribute('aria-invalid');
    if (message) field.ariaDescribedByElements = null;
  };
}

export function focusField(mark: unknown): void {
  const field = fieldOf(mark as Element);
  const control = field?.matches(CONTROLS) ? field : field?.querySelector(CONTROLS);
  if (control) focusBeneathDialogs(control as HTMLElement);
}
