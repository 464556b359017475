const ENTITIES: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

/** For every name, comment or title on a page or in a picture that we draw. */
export const escaped = (text: string) => text.replace(/[&<>"']/g, (letter) => ENTITIES[letter]!);

/** Browsers put each new line of an editor into a `div`. */
const TEXT_TAGS = 'p div br b strong i em u s ul ol li h1 h2 h3 blockquote code pre a'.split(' ');

/** What of a post's HTML is kept: text, and links that open pages, mails or calls. Call it before the transaction. */
export async function cleanHtml(html: string): Promise<string> {
  // Loaded with the first post, to start sooner.
  const { default: sanitize } = await import('sanitize-html');
  return sanitize(html, {
    allowedTags: TEXT_TAGS,
    allowedAttributes: { a: ['href'] },
    allowedSchemes: ['http', 'https', 'mailto', 'tel'],
    allowProtocolRelative: false,
  });
}
