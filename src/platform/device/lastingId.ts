const held = new Map<string, string>();

function draw(): string {
  // A page without encryption, such as one from a computer nearby, has no `randomUUID`.
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  return Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
}

const TAB = 'zumaro-tab';

/** A name for this tab, which it keeps when it loads again. */
export function tabId(): string {
  try {
    const { sessionStorage } = window;
    const id = sessionStorage.getItem(TAB) ?? draw();
    // A copy of a tab gets a copy of its storage, so the name lies there only from one page to the next.
    sessionStorage.removeItem(TAB);
    window.addEventListener('pagehide', () => sessionStorage.setItem(TAB, id));
    return id;
  } catch {
    return draw();
  }
}

/** A secret name for this browser. It outlives a sign-out, which empties the app's own storage. */
export function lastingId(name: string): string {
  const known = held.get(name);
  if (known) return known;
  let id = draw();
  try {
    id = window.localStorage.getItem(name) ?? id;
    window.localStorage.setItem(name, id);
  } catch {
    // Forbidden storage: the name lasts until the page closes.
  }
  held.set(name, id);
  return id;
}
