import { parseDocument } from 'htmlparser2';
import { type ReactNode, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { Text, type TextProps } from '~/components/ui';
import { openAddress } from '~/components/ui/links/onAutolinkPress';
import stores from '~/stores';

type Node = ReturnType<typeof parseDocument>['children'][number];
type Element = Extract<Node, { children: unknown; name: string }>;

const isElement = (node: Node): node is Element => 'name' in node && 'children' in node;

const HEADINGS = new Map<string, TextProps['type']>([
  ['h1', 'largeTitle'],
  ['h2', 'section'],
  ['h3', 'item'],
]);
const INLINE_LOOKS = new Map<string, TextProps>([
  ['b', { weight: 700 }],
  ['strong', { weight: 700 }],
  ['i', { italics: true }],
  ['em', { italics: true }],
  ['u', { style: { textDecorationLine: 'underline' } }],
  ['s', { style: { textDecorationLine: 'line-through' } }],
  ['code', { monospace: true }],
]);
const LISTS = new Set(['ul', 'ol']);
/** Elements whose content is never displayed. */
const SILENT = new Set(['script', 'style', 'title', 'template']);
const SAFE_LINK = /^(https?|mailto|tel):/i;

/**
 * Renders formatted text: paragraphs, headings, lists, inline styles and links. Whatever else the HTML holds shows as
 * plain text or not at all, so nothing in it can run.
 */
export function FormattedTextView({ value }: { value: string }) {
  const nodes = useMemo(() => parseDocument(value).children, [value]);
  return <View style={styles.text}>{blocks(nodes)}</View>;
}

const isBlock = (node: Node): boolean =>
  isElement(node) &&
  (/^(p|div|section|article|blockquote|pre|h\d|ul|ol|li)$/.test(node.name) || node.children.some(isBlock));

/** Inline content next to block elements forms its own paragraph. */
function blocks(nodes: Node[]): ReactNode[] {
  const drawn: ReactNode[] = [];
  let run: Node[] = [];
  const endRun = () => {
    if (run.some((node) => !('data' in node) || node.data.trim()))
      drawn.push(
        <Text key={drawn.length} type="body">
          {paragraph(run)}
        </Text>,
      );
    run = [];
  };
  for (const node of nodes) {
    if (!isElement(node) || !isBlock(node)) {
      run.push(node);
      continue;
    }
    endRun();
    drawn.push(<Block key={drawn.length} node={node} />);
  }
  endRun();
  return drawn;
}

function Block({ node }: { node: Element }) {
  const heading = HEADINGS.get(node.name);
  if (heading)
    return (
      <Text type={heading} role="heading">
        {words(node.children)}
      </Text>
    );
  if (!LISTS.has(node.name)) return <View style={styles.text}>{blocks(node.children)}</View>;
  return node.children
    .filter((item) => isElement(item) && item.name === 'li')
    .map((item, index) => (
      <View key={index} style={styles.item}>
        {node.name === 'ol' ? <Text type="body">{index + 1}.</Text> : <View style={styles.dot} />}
        <View style={styles.words}>{isElement(item) && blocks(item.children)}</View>
      </View>
    ));
}

/** Each weight and slant is a separate font file, so nested tags pass their style down explicitly. */
function words(nodes: Node[], outer: TextProps = { weight: 500 }): ReactNode[] {
  return nodes.map((node, index) => {
    if ('data' in node) return node.type === 'text' ? node.data.replaceAll(/[ \t\r\n]+/g, ' ') : null;
    if (!isElement(node) || SILENT.has(node.name)) return null;
    if (node.name === 'br') return '\n';
    const url = node.name === 'a' ? node.attribs.href : undefined;
    const isLink = url !== undefined && SAFE_LINK.test(url);
    const own = isLink ? { color: Colors.BLUE } : INLINE_LOOKS.get(node.name);
    if (!own) return words(node.children, outer);
    const look = { ...outer, ...own };
    return (
      <Text
        key={index}
        {...look}
        {...(isLink && { role: 'link', onPress: () => void openAddress(url, stores.services) })}
      >
        {words(node.children, look)}
      </Text>
    );
  });
}

/** As in a browser, a final line break adds no line, and one that stands alone is an empty line. */
function paragraph(run: Node[]): ReactNode {
  const last = run.at(-1)!;
  if (!isElement(last) || last.name !== 'br') return words(run);
  return run.length === 1 ? '\u00A0' : words(run.slice(0, -1));
}

const styles = StyleSheet.create({
  text: { gap: verticalScale(8) },
  item: { flexDirection: 'row', gap: scale(10) },
  words: { flex: 1 },
  dot: {
    width: scale(6),
    height: scale(6),
    marginTop: scale(7),
    borderRadius: scale(3),
    backgroundColor: Colors.BLUE,
  },
});
