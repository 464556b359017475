import type { Rule } from './Rule.ts';

/** The scroll views and lists of React Native and of the packages. */
const SCROLLER = /(ScrollView|List)$/;

/** On Android the pager around a row takes every sideways swipe, unless the row has `nestedScrollEnabled`. */
export const nestedSideScroll: Rule = {
  create: (context) => ({
    JSXOpeningElement(node) {
      const has = (name: string) =>
        node.attributes.some(
          (attribute) => attribute.type === 'JSXAttribute' && attribute.name.name === name,
        );
      if (
        SCROLLER.test(context.sourceCode.getText(node.name)) &&
        has('horizontal') &&
        !has('nestedScrollEnabled')
      )
        context.report({ node, message: 'Use SideScroll, or give a list nestedScrollEnabled too.' });
    },
  }),
};
