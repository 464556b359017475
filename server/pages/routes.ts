import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Call } from '../core/http/call.ts';
import { notFound } from '../core/http/errors.ts';
import { page, picture } from '../core/http/reply.ts';
import type { Routes } from '../core/http/routes.ts';
import { root } from '../core/settings.ts';
import { siteFrame, typefacePiece } from '../core/siteFrame.ts';
import { textOf, type Text } from './texts.ts';

const PAGES = {
  '/community-standards': 'community-standards',
  '/terms-of-service': 'terms',
  '/terms': 'terms',
  '/privacy': 'privacy',
  '/charter': 'charter',
};

const inFull = ({ introduction, sections }: Text) =>
  introduction + sections.map(({ heading, html }) => `<h2>${heading}</h2>${html}`).join('');

/** The linked question is listed first, and expanded. */
function questions({ sections }: Text, wanted: string): string {
  const isWanted = (slug: string | null) => slug === wanted;
  return sections
    .toSorted((a, b) => Number(isWanted(b.slug)) - Number(isWanted(a.slug)))
    .map(
      ({ heading, html, slug }) =>
        `<details${isWanted(slug) ? ' open' : ''}><summary>${heading}</summary>${html}</details>`,
    )
    .join('');
}

export function pagesRoutes(on: Routes): void {
  for (const language of ['en', 'vi'] as const) {
    const prefix = language === 'en' ? '' : `/${language}`;
    const show = (name: string, draw: (text: Text, call: Call) => string) => (call: Call) => {
      const text = textOf(name, language)!;
      return page(siteFrame(language, text.title, draw(text, call), call.input.has('app')));
    };
    for (const [path, name] of Object.entries(PAGES)) on.web.get(prefix + path, show(name, inFull));
    on.web.get(
      `${prefix}/faq`,
      show('faq', (text, { input }) => questions(text, input.text('slug') ?? '')),
    );
  }

  on.get('/cms', ({ input }) => {
    const language = input.text('locale')?.startsWith('vi') ? 'vi' : 'en';
    const found = input.texts('keys').map((key) => {
      const text = textOf(key.replace(/\.title$/, ''), language);
      if (!text) return null;
      return [key, key.endsWith('.title') ? text.title : inFull(text)] as const;
    });
    return Object.fromEntries(found.filter((entry) => entry != null));
  });

  on.web.get('/site/img/brand/logo-square.png', () =>
    picture(readFileSync(join(root, 'assets', 'brand', 'app-icon.png')), 'image/png'),
  );
  on.web.get('/site/fonts/:piece', (call) => {
    const piece = typefacePiece(call.param('piece'));
    if (!piece) throw notFound();
    return picture(piece, 'font/woff2');
  });
}
