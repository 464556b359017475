import i18n from '~/common/i18n';
import stores from '~/stores';
import type { GenerateMeetMatchesModel } from './GenerateMeetMatchesModel';
import { MatchGeneration } from './MatchGeneration';

test.each([
  ['replaces matches with points', true, 11, true],
  ['replaces matches that nobody has played', true, 0, false],
  ['adds matches', false, 11, false],
])('a host who %s: asked first?', (_, replacesMatches, team1TotalPoints, isAsked) => {
  i18n.init('en');
  const confirm = jest.spyOn(stores.services.app.ui, 'confirm').mockReset();
  const meet = { matches: [{ team1TotalPoints, team2TotalPoints: 0 }] };
  const model = { meet, replacesMatches, warningText: null } as unknown as GenerateMeetMatchesModel;
  const generation = new MatchGeneration(model);
  const run = jest.spyOn(generation.generate, 'run').mockResolvedValue(undefined as never);
  generation.onGenerate();
  expect([confirm.mock.calls.length, run.mock.calls.length]).toEqual(isAsked ? [1, 0] : [0, 1]);
});
