/** The forms in which something was typed or pressed. */
const changed = new WeakSet<Element>();

const noteChange = ({ target }: Event) => {
  const form = (target as Element).closest('[data-form]');
  if (form) changed.add(form);
};

/** Returns a function that stops it. */
export function watchForms(): () => void {
  const types = ['input', 'click'];
  // While capturing, because a pressed control stops the event.
  for (const type of types) window.addEventListener(type, noteChange, true);
  return () => {
    for (const type of types) window.removeEventListener(type, noteChange, true);
  };
}

const isDraft = (form: HTMLElement) => form.dataset.form === 'draft';

/** Whether closing the top page would lose what was entered. A draft stays. */
export const losesInput = () => changedForms().some((form) => !form.closest('[inert]') && !isDraft(form));

/** Also those of pages that are beneath others. */
export const changedForms = (): HTMLElement[] =>
  [...document.querySelectorAll<HTMLElement>('[data-form]')].filter(
    (form) => isDraft(form) || changed.has(form),
  );
