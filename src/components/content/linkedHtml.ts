import Autolinker from 'autolinker';
import { parseDocument } from 'htmlparser2';
import type { Content } from '~/stores/content';

type Node = ReturnType<typeof parseDocument>['children'][number];

const KEPT = new Set('p div br b strong i em u s ul ol li h1 h2 h3 blockquote code pre'.split(' '));
/** Elements whose content is never displayed. */
const SILENT = new Set(['script', 'style', 'title', 'template', 'textarea', 'iframe', 'noscript']);
const SAFE_ADDRESS = /^(https?|mailto|tel):/i;

const ENTITIES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };
const escaped = (text: string) => text.replace(/[&<>"]/g, (letter) => ENTITIES[letter]!);

const linkTo = (address: string, inner: string) => `<a href="${escaped(address)}">${inner}</a>`;

const linker = new Autolinker({
  stripPrefix: false,
  stripTrailingSlash: false,
  decodePercentEncoding: false,
  replaceFn(match) {
    const address = match.getAnchorHref();
    return SAFE_ADDRESS.test(address) && linkTo(address, match.getAnchorText());
  },
});

function written(node: Node, skipLinking: boolean): string {
  if ('data' in node) {
    if (node.type !== 'text') return '';
    return skipLinking ? escaped(node.data) : linker.link(escaped(node.data));
  }
  if (!('name' in node) || SILENT.has(node.name)) return '';
  const { name, attribs, children } = node;
  const href = name === 'a' && SAFE_ADDRESS.test(attribs.href ?? '') ? attribs.href! : null;
  const inner = children.map((child) => written(child, skipLinking || href !== null)).join('');
  if (href !== null) return linkTo(href, inner);
  if (!KEPT.has(name)) return inner;
  return name === 'br' ? '<br>' : `<${name}>${inner}</${name}>`;
}

/**
 * Sanitises user-written HTML down to formatting and links. Turns URLs, e-mail addresses and phone numbers
 * into links.
 */
export const linkedHtml = (html: string): string =>
  parseDocument(html)
    .children.map((node) => written(node, false))
    .join('');

/** Sanitises without adding links, for the editor. */
export const sanitizedHtml = (html: string): string =>
  parseDocument(html)
    .children.map((node) => written(node, true))
    .join('');

const INLINE = new Set('a b strong i em u s code'.split(' '));

function textOf(node: Node): string {
  if ('data' in node) return node.type === 'text' ? node.data : '';
  if (!('name' in node) || SILENT.has(node.name)) return '';
  const inner = node.children.map(textOf).join('');
  return INLINE.has(node.name) ? inner : ` ${inner} `;
}

/** The words of an HTML body on one line; empty when it holds only tags and white space. */
export const plainText = (html: string): string =>
  parseDocument(html).children.map(textOf).join('').replaceAll(/\s+/g, ' ').trim();

/** Plain text as HTML, with its addresses as links. */
export const linkedText = (text: string): string => linker.link(escaped(text)).replaceAll('\n', '<br>');

/**
 * The body of a post or comment as safe HTML, with its addresses as links. Not a getter of the model, because the models
 * are part of the web entry and the two parsers weigh 73 KB.
 */
export const autoLinkBody = ({ body, parentContentId }: Content): string =>
  parentContentId === null ? linkedHtml(body) : linkedText(body);
