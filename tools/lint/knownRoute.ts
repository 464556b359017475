import { globSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Node, Rule } from './Rule.ts';

const ROUTE = /^\/(overlays|screens)\//;
/** Stands for an expression in a template literal. */
const EXPRESSION = '${}';
/** These take a fragment of a URI. */
const FRAGMENT_CALL = /(ByUrlFragment|sendToTop|matchesWholeSegment|startsWith|includes)$/;

/** "/a(/:b)" gives "/a" and "/a/:b". */
function expand(pattern: string): string[] {
  const optional = /\(([^()]*)\)/;
  if (!optional.test(pattern)) return [pattern];
  return ['', '$1'].flatMap((part) => expand(pattern.replace(optional, part)));
}

/** The route table imports React Native, so its patterns are read from the source. */
const routes = globSync(join(import.meta.dirname, '../../src/navigation/routes/*.ts'))
  .filter((file) => !file.endsWith('.test.ts'))
  .flatMap((file) => [...readFileSync(file, 'utf8').matchAll(/\b(?:screen|overlay|page)\(\s*'([^']+)'/g)])
  .flatMap(([, pattern]) => expand(pattern!))
  .map((pattern) => pattern.split('/'));

function fitsSegment(segment: string, expected: string | undefined): boolean {
  if (expected === undefined) return false;
  if (expected.startsWith(':')) return segment !== '';
  const [start, ...rest] = segment.split(EXPRESSION);
  return rest.length ? expected.startsWith(start!) && expected.endsWith(rest.at(-1)!) : segment === expected;
}

function isKnown(uri: string, isFragment: boolean): boolean {
  const path = uri.split('?')[0]!;
  // A trailing slash, or an expression appended to the last segment, means that more may follow.
  const isPrefix = isFragment || /(\/|[^/]\$\{\})$/.test(path);
  const segments = path.replace(/\/$/, '').split('/');
  return routes.some(
    (route) =>
      (isPrefix || route.length === segments.length) &&
      segments.every((segment, index) => fitsSegment(segment, route[index])),
  );
}

/**
 * Every string that starts like a route must match a row of the route table. A type on `post` would miss the URIs that
 * pass through a variable, a table or the server's notifications.
 */
export const knownRoute: Rule = {
  create(context) {
    const check = (node: Node, uri: unknown) => {
      if (typeof uri !== 'string' || !ROUTE.test(uri)) return;
      const callee = node.parent?.type === 'CallExpression' ? node.parent.callee : undefined;
      const isFragment = callee !== undefined && FRAGMENT_CALL.test(context.sourceCode.getText(callee));
      if (!isKnown(uri, isFragment))
        context.report({ node, message: `No row in src/navigation/routes matches ${uri}` });
    };
    return {
      Literal: (node) => check(node, node.value),
      TemplateLiteral: (node) => check(node, node.quasis.map(({ value }) => value.cooked).join(EXPRESSION)),
    };
  },
};
