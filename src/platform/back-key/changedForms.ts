/** The forms in which something was typed or pressed. */
const changed = new WeakSet<Element>();

const noteChange = ({ type, target }: Event) => {
  const element = target as Element;
  // A click into a field changes nothing yet.
  if (type === 'click' && !element.closest('[data-touch]')) return;
  const form = element.closest('[data-form]');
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

/** Also those of pages that are beneath others. */
export const changedForms = (): HTMLElement[] =>
  [...document.querySelectorAll<HTMLElement>('[data-form]')].filter(
    (form) => isDraft(form) || changed.has(form),
  );

const FIELDS = 'input, textarea, iframe, [role="radio"], [role="checkbox"], [role="switch"]';

/** Those with something to lose. A login has nothing, nor has a page with buttons only, such as "Copy" and "Next". */
const formsToSave = () =>
  changedForms().filter(
    (form) => form.querySelector(FIELDS) && !form.querySelector('[autocomplete="current-password"]'),
  );

let leavesUntil = 0;

/** Call before the app itself goes to another address. Browsers take `mailto:` for leaving the page, too. */
export const leaveUnasked = () => (leavesUntil = performance.now() + 1000);

export const losesOnReload = () => performance.now() > leavesUntil && formsToSave().length > 0;

/** Only the top page closes, and a draft stays. */
export const losesOnBack = () => formsToSave().some((form) => !form.closest('[inert]') && !isDraft(form));
