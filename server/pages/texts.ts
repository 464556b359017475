import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Language } from '../../contract/index.ts';
import { escaped } from '../core/html.ts';
import { root } from '../core/settings.ts';

interface Section {
  /** Identifies the section in links, such as "competitions/point_calculation". */
  slug: string | null;
  heading: string;
  html: string;
}
export interface Text {
  title: string;
  introduction: string;
  sections: Section[];
}

const folder = join(root, 'server', 'pages', 'texts');
/** Read at the start: during an upgrade, the files may hold a merge conflict. */
const texts = new Map(
  readdirSync(folder).map((file) => [file, read(readFileSync(join(folder, file), 'utf8'))]),
);

/** `name` is like "faq" or "promote.learn". Falls back to English. */
export function textOf(name: string, language: Language): Text | null {
  return texts.get(`${name}.${language}.md`) ?? texts.get(`${name}.en.md`) ?? null;
}

function read(source: string): Text {
  const [head = '', ...rest] = source.split(/^## /m);
  const [title = '', ...introduction] = head.replace(/^# /, '').split('\n');
  return {
    title,
    introduction: toHtml(introduction.join('\n')),
    sections: rest.map((part) => {
      const [, heading = '', , slug = null, body = ''] = /^(.*?)( \{(.*)\})?\n([^]*)$/.exec(part) ?? [];
      return { heading, slug, html: toHtml(body) };
    }),
  };
}

/** Minimal Markdown: our texts need only paragraphs, lists and bold. */
function toHtml(text: string): string {
  return escaped(text)
    .replace(/\*\*(.+?)\*\*/g, '<b>$1</b>')
    .replace(/^- (.+)\n?/gm, '<li>$1</li>')
    .replace(/(<li>.*<\/li>)+/g, '<ul>$&</ul>\n')
    .replace(/^(?!<ul>)(.+)$/gm, '<p>$1</p>')
    .replaceAll('\n', '');
}
