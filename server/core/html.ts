const ENTITIES: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

/** For every name, comment or title on a page or in a picture that we draw. */
export const escaped = (text: string) => text.replace(/[&<>"']/g, (letter) => ENTITIES[letter]!);
