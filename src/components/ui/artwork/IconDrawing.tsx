import { type JsxAST, parse, SvgAst } from 'react-native-svg';
import icons from '../../../../assets/icons.json';
import type { IconDrawingProps } from './IconDrawingProps';

const parsed = new Map<string, JsxAST | null>();

/** Reading an icon's drawing takes longer than showing it, so each is read once, when it is first shown. */
function drawing(name: keyof typeof icons) {
  let ast = parsed.get(name);
  if (ast === undefined) {
    ast = parse(`<svg viewBox="0 0 24 24">${icons[name].svg}</svg>`);
    parsed.set(name, ast);
  }
  return ast;
}

export const IconDrawing = ({ name, width, height, color }: IconDrawingProps) => (
  // No fill and no stroke: most icons are lines and would fill up.
  <SvgAst ast={drawing(name)} override={{ width, height, color }} />
);
