import { dirname, join, relative, resolve, sep } from 'node:path';
import type { Node, Rule } from './Rule.ts';

/** "overlays/meets" for a path in src/overlays/meets; undefined outside the features. */
function featureOf(src: string, path: string): string | undefined {
  const [layer, name] = relative(src, path).split(sep);
  return name && (layer === 'overlays' || layer === 'screens') ? `${layer}/${name}` : undefined;
}

/** Each direct folder of src/overlays and src/screens is a feature, and features don't import each other. */
export const noCrossFeatureImport: Rule = {
  create(context) {
    const src = join(context.cwd, 'src');
    const own = featureOf(src, context.filename);
    const check = (node: Node) => {
      const path = 'source' in node && node.source?.type === 'Literal' && node.source.value;
      if (!own || typeof path !== 'string' || !/^[~.]/.test(path)) return;
      const target = path.startsWith('~/')
        ? join(src, path.slice(2))
        : resolve(dirname(context.filename), path);
      const other = featureOf(src, target);
      if (other && other !== own)
        context.report({
          node,
          message: `${own} must not import ${other}. Move what they share to src/components.`,
        });
    };
    return {
      ImportDeclaration: check,
      ImportExpression: check,
      ExportAllDeclaration: check,
      ExportNamedDeclaration: check,
    };
  },
};
