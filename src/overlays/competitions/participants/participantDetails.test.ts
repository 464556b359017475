import i18n from '~/common/i18n';
import stores from '~/stores';
import { CompetitionParticipant } from '~/stores/competitions';
import { participantName } from './participantDetails';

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
