import { knownRoute } from './knownRoute.ts';
import { noCrossFeatureImport } from './noCrossFeatureImport.ts';

/** The project's own oxlint rules. */
export default {
  meta: { name: 'zumaro' },
  rules: { 'known-route': knownRoute, 'no-cross-feature-import': noCrossFeatureImport },
};
