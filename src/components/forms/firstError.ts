const forms = new Set<() => void>();

/** How long the fields take to render their errors. */
const RENDERED = 50;

/** The open forms scroll to their first error. Call it after a submit that marked some fields. */
export const showFirstError = () => void setTimeout(() => forms.forEach((scroll) => scroll()), RENDERED);

/** Returns the function that unregisters the form. */
export function registerForm(scroll: () => void): () => void {
  forms.add(scroll);
  return () => void forms.delete(scroll);
}
