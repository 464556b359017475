import { knownRoute } from './knownRoute.ts';
import { nestedSideScroll } from './nestedSideScroll.ts';
import { noCrossFeatureImport } from './noCrossFeatureImport.ts';

/** The project's own oxlint rules. */
export default {
  meta: { name: 'zumaro' },
  rules: {
    'known-route': knownRoute,
    'nested-side-scroll': nestedSideScroll,
    'no-cross-feature-import': noCrossFeatureImport,
  },
};
