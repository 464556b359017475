/*
 * Compares the preview that `noticeOf` builds on the client with the notification that another
 * player receives from the test server. The host creates a meet and promotes it to the community;
 * then the player's notifications are read.
 */
import { MeetPrivacy, PlayerAgeGroup, PlayerGender, PromoteMeetAudience, sportsById } from 'contract';
import stores from '~/stores';
import { PICKLEBALL } from '../../../../test/api/kudos';
import { as, signIn } from '../../../../test/pages';
import { noticeOf } from './notice';

const LOS_ANGELES = 4;

// One meet has a named place and one has none, which covers the fallback text.
test.each([
  [{ name: 'Echo Park' }, 'Echo Park'],
  [null, 'location to be decided'],
])('players get the notification that the host has seen: %o', async (location, place) => {
  const [host, player] = [await as('marcus'), await as('ida')];
  const { id } = await host.send('POST', '/meets', {
    name: 'Dinks at dusk',
    start_datetime: Math.floor(Date.now() / 1000) + 5 * 3600,
    duration: 3600,
    num_players: 4,
    community_id: LOS_ANGELES,
    sport_id: PICKLEBALL,
    privacy: MeetPrivacy.Public,
    location,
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
  // The meet has 4 places and the text expects 4 open ones, so the host takes none. The date is
  // matched loosely with `.+`, as it depends on when the test runs.
  const words = new RegExp(`^Marcus is looking for 4 more players: .+, ${place}\\.$`);
  // Each body is matched against the pattern and not against the other, so their dates may be
  // worded differently.
  expect([preview.body, received.body]).toEqual([expect.stringMatching(words), expect.stringMatching(words)]);
  expect(received.title).toBe(preview.title);
});
