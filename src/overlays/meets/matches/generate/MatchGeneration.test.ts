import i18n from '~/common/i18n';
import stores from '~/stores';
import type { GenerateMeetMatchesModel } from './GenerateMeetMatchesModel';
import { MatchGeneration } from './MatchGeneration';

test.each([
  ['replaces matches with points', true, true, true],
  ['replaces matches that nobody has played', true, false, false],
  ['adds matches', false, true, false],
])('a host who %s: asked first?', (_, replacesMatches, hasScores, isAsked) => {
  i18n.init('en');
  const confirm = jest.spyOn(stores.services.app.ui, 'confirm').mockReset();
  const model = { hasScores, replacesMatches, warningText: null } as GenerateMeetMatchesModel;
  const generation = new MatchGeneration(model);
  const run = jest.spyOn(generation.generate, 'run').mockResolvedValue(undefined as never);
  generation.onGenerate();
  expect([confirm.mock.calls.length, run.mock.calls.length]).toEqual(isAsked ? [1, 0] : [0, 1]);
});
