const ENTITIES: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

/** Use for all user content in a server-rendered page or image. */
export const escaped = (text: string) => text.replace(/[&<>"']/g, (letter) => ENTITIES[letter]!);

/** Includes `div` because browsers wrap each line of an editor in one. */
const TEXT_TAGS = 'p div br b strong i em u s ul ol li h1 h2 h3 blockquote code pre a'.split(' ');

/**
 * Sanitises a post's HTML, keeping text markup and web, mail and phone links. Call it before the transaction.
 */
export async function cleanHtml(html: string): Promise<string> {
  // Loaded lazily to speed up server start.
  const { default: sanitize } = await import('sanitize-html');
  return sanitize(html, {
    allowedTags: TEXT_TAGS,
    allowedAttributes: { a: ['href'] },
    allowedSchemes: ['http', 'https', 'mailto', 'tel'],
    allowProtocolRelative: false,
    // Views of deeply nested text exhaust the stack of every reader's app.
    nestingLimit: 20,
  });
}
