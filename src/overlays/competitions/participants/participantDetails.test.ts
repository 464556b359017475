import { PICKLEBALL_SPORT_ID, sportsById } from 'contract';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { CompetitionParticipant } from '~/stores/competitions';
import { competitionWith, type Situation } from '../../../../test/records/competitionSituations';
import { isOutsideLimits, participantName } from './participantDetails';

test('the signed-in user reads "You" in place of their name', () => {
  i18n.init();
  const { states } = stores;
  states.user.userId = 1;
  const nameOf = (user_id: number, name: string) => {
    states.players.merge([{ user_id, name } as never]);
    return participantName(new CompetitionParticipant(states, { reference_type: 1, reference_id: user_id }));
  };
  expect([nameOf(1, 'Ana'), nameOf(2, 'Ben')]).toEqual(['You', 'Ben']);
});

const [low, middle, high] = sportsById.get(PICKLEBALL_SPORT_ID)!.levels.map(({ id }) => id);
test.each<[Situation, object, boolean]>([
  [{}, { gender: 'M', age_group: 'J', sport_level_ids: [low] }, false],
  [{ age_group: 'A' }, { age_group: 'J' }, true],
  [{ gender: 'F' }, { gender: 'M' }, true],
  [{ gender: 'F', age_group: 'A', participant_min_level: middle }, {}, false],
  [{ participant_min_level: middle }, { sport_level_ids: [low] }, true],
  [{ participant_max_level: middle }, { sport_level_ids: [high] }, true],
  [{ participant_min_level: middle, participant_max_level: middle }, { sport_level_ids: [middle] }, false],
])('a competition for %j, and a player with %j: outside its limits is %s', (limits, player, isOutside) => {
  const competition = competitionWith({ sport_id: PICKLEBALL_SPORT_ID, own: {}, ...limits });
  stores.states.players.players.clear();
  stores.states.players.merge([{ user_id: 7, ...player } as never]);
  expect(isOutsideLimits(competition, competition.userParticipant!)).toBe(isOutside);
});
