import { escaped } from './html.ts';

const STYLE = `
  :root { color-scheme: light; font: 17px/1.55 'Be Vietnam Pro', system-ui, sans-serif; color: #1d2733 }
  body { margin: 0 auto; padding: 24px 20px 64px; max-width: 680px }
  header { font-weight: 700; margin-bottom: 24px } header a { color: inherit; text-decoration: none }
  h1 { font-size: 28px; line-height: 1.25 } h2 { font-size: 20px; margin-top: 32px } a { color: #0b6bcb }
  summary { font-weight: 600; padding: 14px 0; cursor: pointer } details { border-bottom: 1px solid #e3e8ee }
  input, button { font: inherit; padding: 12px 14px; border-radius: 12px; width: 100%; box-sizing: border-box }
  input { border: 1px solid #b8c2cc; margin: 8px 0 } button { border: 0; background: #1d2733; color: #fff }`;

/** A page of the site. The app has a head of its own, with the title in it. */
export function siteFrame(language: 'en' | 'vi', title: string, content: string, inApp = false): string {
  const name = escaped(title);
  const [head, heading] = inApp ? ['', ''] : ['<header><a href="/">Zumaro</a></header>', `<h1>${name}</h1>`];
  return `<!doctype html><html lang="${language}"><head><meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1"><title>${name}</title>
<style>${STYLE}</style></head><body>${head}<main>${heading}${content}</main></body></html>`;
}
