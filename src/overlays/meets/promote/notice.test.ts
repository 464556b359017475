import { MeetPrivacy, PlayerAgeGroup, PlayerGender, PromoteMeetAudience, sportsById } from 'contract';
import stores from '~/stores';
import { PICKLEBALL } from '../../../../test/api/kudos';
import { as, signIn } from '../../../../test/pages';
import { noticeOf } from './notice';

const LOS_ANGELES = 4;

test('players get the notification that the host has seen', async () => {
  const [host, player] = [await as('marcus'), await as('ida')];
  const { id } = await host.send('POST', '/meets', {
    name: 'Dinks at dusk',
    start_datetime: Math.floor(Date.now() / 1000) + 5 * 3600,
    duration: 3600,
    num_players: 4,
    community_id: LOS_ANGELES,
    sport_id: PICKLEBALL,
    privacy: MeetPrivacy.Public,
    location: { name: 'Echo Park' },
  });
  await signIn('marcus');
  const { model } = await stores.services.meets.loadMeetById(id);
  const preview = noticeOf(model!, stores.states.user.firstName);
  await host.send('POST', `/meets/${id}/promotion`, {
    audience: PromoteMeetAudience.COMMUNITY,
    sport_level_ids: [null, ...sportsById.get(PICKLEBALL)!.levels.map((level) => level.id)],
    genders: [null, ...Object.values(PlayerGender)],
    age_groups: [null, ...Object.values(PlayerAgeGroup)],
  });
  const [received] = await player.send('GET', '/notifications');
  const words = /^Marcus is looking for 4 more players: .+, Echo Park\.$/;
  expect([preview.body, received.body]).toEqual([expect.stringMatching(words), expect.stringMatching(words)]);
  expect(received.title).toBe(preview.title);
});
