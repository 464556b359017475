import { Colors } from '~/common/colors';
import { fontScale } from '~/common/scaling';
import faces from './editorFont.json';

export type Format = 'bold' | 'italic';

export type EditorCommand =
  | { type: 'load'; html: string; placeholder: string }
  | { type: 'format'; format: Format }
  | { type: 'focus' | 'blur' };

export type EditorEvent =
  | { type: 'change'; html: string }
  | { type: 'formats'; formats: Format[] }
  | { type: 'height'; height: number }
  /** `null` while the text does not have the focus. */
  | { type: 'cursor'; line: Line | null };

/** The top and the bottom of a line of text, in points from the top of the text. */
export interface Line {
  top: number;
  bottom: number;
}

/**
 * Be Vietnam Pro, Latin and Vietnamese, embedded: the page has no origin from which it could load a file. The app's
 * medium weight is called 400 here, because Firefox takes a text of 500 for bold.
 */
const FONTS = faces
  .map(
    ({ weight, range, woff2 }) =>
      `@font-face{font-family:Body;font-weight:${weight};font-display:swap;unicode-range:${range};` +
      `src:url(data:font/woff2;base64,${woff2}) format("woff2")}`,
  )
  .join('');

const STYLE = `
html, body { height: 100%; margin: 0; overflow: hidden; cursor: text; }
#editor {
  outline: none; overflow-wrap: anywhere; color: ${Colors.BLACK}; caret-color: ${Colors.BLUE};
  font: 400 ${fontScale(15)}px/1.45 Body, sans-serif;
}
#editor > * { margin-block: 8px 0; }
#editor > :first-child:is(p, div) { margin-top: var(--first-gap, 0); }
#editor.empty::before { content: attr(aria-label); position: absolute; color: #666677; }
b, strong { font-weight: 700; }
a { color: ${Colors.BLUE}; }
`;

// A string, because the phones' JavaScript engine keeps no source text of functions.
const SCRIPT = `
const editor = document.getElementById('editor');
const send = (event) => window.ReactNativeWebView.postMessage(JSON.stringify(event));
const reportFormats = () =>
  send({ type: 'formats', formats: ['bold', 'italic'].filter((format) => document.queryCommandState(format)) });
const reportHeight = () => send({ type: 'height', height: editor.offsetHeight });
const reportCursor = () => {
  const { focusNode, focusOffset } = getSelection();
  if (document.activeElement !== editor || !editor.contains(focusNode)) return;
  const range = new Range();
  range.setStart(focusNode, focusOffset);
  // A cursor in an empty line has no rectangle of its own.
  const line = range.getClientRects()[0] ?? (focusNode.childNodes[focusOffset] ?? focusNode).getBoundingClientRect?.();
  // The page itself may have scrolled until it has grown with its text.
  const start = editor.getBoundingClientRect().top;
  if (line) send({ type: 'cursor', line: { top: line.top - start, bottom: line.bottom - start } });
};
const restyle = () => {
  editor.classList.toggle('empty', !editor.textContent && editor.children.length < 2);
  editor.style.setProperty('--first-gap', editor.firstChild === editor.firstElementChild ? '0' : '8px');
};
const focusEditor = () => {
  const hasCursor = editor.contains(getSelection().anchorNode);
  window.focus();
  editor.focus();
  // Beneath a dialog that is still closing, nothing can have the focus. It comes once that is gone.
  if (document.activeElement !== editor) window.addEventListener('focus', focusEditor, { once: true });
  if (hasCursor) return;
  getSelection().selectAllChildren(editor.lastElementChild?.matches('p, div') ? editor.lastElementChild : editor);
  getSelection().collapseToEnd();
};

document.execCommand('defaultParagraphSeparator', false, 'p');
document.addEventListener('selectionchange', reportFormats);
document.addEventListener('selectionchange', reportCursor);
editor.addEventListener('focus', reportCursor);
editor.addEventListener('blur', () => send({ type: 'cursor', line: null }));
document.body.addEventListener('click', (event) => event.target === document.body && focusEditor());
new ResizeObserver(reportHeight).observe(editor);
editor.addEventListener('input', () => {
  restyle();
  send({ type: 'change', html: editor.innerHTML });
  reportFormats();
});
editor.addEventListener('paste', (event) => {
  event.preventDefault();
  document.execCommand('insertText', false, event.clipboardData.getData('text/plain'));
});
editor.addEventListener('drop', (event) => event.preventDefault());

window.addEventListener('message', ({ data, source }) => {
  if (source && source !== window.parent) return;
  const command = JSON.parse(data);
  if (command.type === 'load') {
    editor.innerHTML = command.html;
    editor.setAttribute('aria-label', command.placeholder);
    restyle();
    reportHeight();
  } else if (command.type === 'blur') editor.blur();
  else focusEditor();
  if (command.type !== 'format') return;
  document.execCommand(command.format);
  reportFormats();
});
`;

/** The editable page inside the editor's web view. It takes `EditorCommand`s and sends `EditorEvent`s. */
export const EDITOR_PAGE = `<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1">
<style>${FONTS}${STYLE}</style>
<div id="editor" contenteditable="true" role="textbox" aria-multiline="true" autocorrect="on"></div>
<script>${SCRIPT}</script>`;
