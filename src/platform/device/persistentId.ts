const held = new Map<string, string>();

function draw(): string {
  // `randomUUID` is unavailable in insecure contexts, such as plain HTTP on a local network.
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  return Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
}

const TAB = 'zumaro-tab';

/** An id for this tab that survives a reload. */
export function tabId(): string {
  try {
    const { sessionStorage } = window;
    const id = sessionStorage.getItem(TAB) ?? draw();
    // Duplicating a tab copies its session storage, so the id is stored only between unload and the next
    // load.
    sessionStorage.removeItem(TAB);
    window.addEventListener('pagehide', () => sessionStorage.setItem(TAB, id));
    return id;
  } catch {
    return draw();
  }
}

/** A secret id for this browser. It survives a sign-out, which clears the app's own storage. */
export function persistentId(name: string): string {
  const known = held.get(name);
  if (known) return known;
  let id = draw();
  try {
    id = window.localStorage.getItem(name) ?? id;
    window.localStorage.setItem(name, id);
  } catch {
    // Storage is blocked, so the id lasts until the page closes.
  }
  held.set(name, id);
  return id;
}
