import { type JsxAST, parse, SvgAst } from 'react-native-svg';
import icons from '../../../../assets/icons.json';
import type { IconDrawingProps } from './IconDrawingProps';

const parsed = new Map<string, JsxAST | null>();

/** Parsing an icon's SVG takes longer than rendering it, so each is parsed on first use and cached. */
function drawing(name: keyof typeof icons) {
  let ast = parsed.get(name);
  if (ast === undefined) {
    ast = parse(`<svg viewBox="0 0 24 24">${icons[name].svg}</svg>`);
    parsed.set(name, ast);
  }
  return ast;
}

export const IconDrawing = ({ name, width, height, color }: IconDrawingProps) => (
  // Sets no fill or stroke: most icons are outlines, which a fill would turn solid.
  <SvgAst ast={drawing(name)} override={{ width, height, color }} />
);
