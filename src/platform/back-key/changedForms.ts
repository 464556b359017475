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

/** Also those of pages that are beneath others. */
export const changedForms = (): Element[] =>
  [...document.querySelectorAll('[data-form]')].filter((form) => changed.has(form));
