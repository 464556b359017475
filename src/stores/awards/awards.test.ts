/*
 * Takes one award through a failed and a successful creation, a status change, and a failed and a
 * successful deletion, using prepared answers. The steps build on each other: the id set by the
 * creation is used by the later calls, and the count of shown messages keeps growing.
 */
import { AwardStatus, AwardType } from 'contract';
import { openApp } from '../../../test/openApp';
import { Award } from './Award';

const CUP = 'cup';

test('a saved award shows in its competition as the server returns it, and a failure shows an error', async () => {
  const app = openApp();
  const { awards } = app.services;

  const competition = { id: CUP, awards: [] as readonly Award[] };
  jest.spyOn(app.states.competitions, 'getCompetitionById').mockReturnValue(competition as never);
  const award = new Award(app.states, {
    competition_id: CUP,
    type: AwardType.CompetitionGeneric,
    name: 'Loudest cheer',
    image_key: 'vote_funny',
  });
  const stored = { id: 'a1', competition_id: CUP, status: AwardStatus.Enabled, name: 'Loudest cheer' };

  app.answers(() => [500]);
  await awards.addAward(award);
  expect([competition.awards, award.id, app.shownMessages.length]).toEqual([[], '', 1]);

  // Mirrors the two response shapes: a single record for the creation, a list for the status
  // change.
  app.answers((call) => [
    200,
    call.startsWith('POST') ? stored : [{ ...stored, status: AwardStatus.Disabled }],
  ]);
  await awards.addAward(award);
  await awards.updateStatus(CUP, award.id, AwardStatus.Disabled);
  expect(competition.awards).toEqual([award]);
  expect([award.id, award.status, award.AwardSvg]).toEqual(['a1', AwardStatus.Disabled, expect.anything()]);

  app.answers(() => [500]);
  await awards.deleteAward(CUP, award.id);
  // The refused deletion keeps the award, and its message is the second after that of the failed
  // creation.
  expect([competition.awards.length, app.shownMessages.length]).toEqual([1, 2]);
  app.answers(() => [204]);
  await awards.deleteAward(CUP, award.id);
  expect(competition.awards).toEqual([]);
});
