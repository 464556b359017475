import { BASIC_SCOPE, FULL_SCOPE, MOST_LAST_SEEN, MOST_USER_IDS, sportsById } from '../../contract/index.ts';
import type { Call } from '../core/http/call.ts';
import { notFound } from '../core/http/errors.ts';
import { atMost, type Input } from '../core/http/input.ts';
import { users, type User } from '../core/data/users.ts';
import { need } from '../core/auth/permissions.ts';
import type { Routes } from '../core/http/routes.ts';
import { profileRebuilt, trophiesOf } from './hooks.ts';
import { isHidden, playerRecord, sportProfile, sportProfiles } from './records.ts';
import { playersBy, playersNamed } from './search.ts';

function player(call: Call): User {
  const user = users.get(call.id());
  if (!user) throw notFound();
  return user;
}

const scopesOf = (input: Input) => (input.has('scopes') ? input.texts('scopes') : BASIC_SCOPE);
const isBasic = (scopes: readonly string[]) => scopes.every((scope) => BASIC_SCOPE.includes(scope as never));

const home = (input: Input) => ({
  community_ids: input.integers('community_ids'),
  active_community: input.flag('active_community') ?? false,
});

function pageOf(found: User[], { viewer, input }: Call) {
  const scopes = scopesOf(input);
  return { players: found.map((user) => playerRecord(user, viewer, scopes)) };
}

export function playersRoutes(on: Routes): void {
  on.get('/players', (call) => {
    const { input, viewer } = call;
    const filter = {
      ...home(input),
      sport_ids: input.integers('sport_ids'),
      sport_level_ids: input.integers('sport_level_ids'),
      gender: input.text('gender') || null,
    };
    return pageOf(playersBy(viewer, filter, input.integer('sort_dir') === 1, input.page(10)), call);
  });

  on.get('/players/keyword', (call) =>
    pageOf(
      playersNamed(call.viewer, call.input.text('keyword') ?? '', home(call.input), call.input.page(10)),
      call,
    ),
  );

  on.get('/players/userIds', ({ viewer, input }) => {
    const scopes = scopesOf(input);
    const held = new Set(isBasic(scopes) ? input.texts('hashes') : []);
    const players = users
      .all(new Set(atMost(input.integers('user_ids'), MOST_USER_IDS)))
      .map((user) => playerRecord(user, viewer, scopes))
      .filter((record) => !held.has(record.basic_hash));
    return { players };
  });

  on.get('/players/last-seen', ({ viewer, input }) =>
    users
      .all(new Set(atMost(input.integers('user_ids'), MOST_LAST_SEEN)))
      .map((user) => playerRecord(user, viewer, []))
      .map(({ user_id, last_seen }) => ({ user_id, last_seen })),
  );

  on.get('/players/:id/achievements', (call) => {
    const user = player(call);
    return isHidden(user, call.viewer) ? [] : trophiesOf(user.id, undefined, call.viewer);
  });
  on.get('/players/:id/sport-profiles', (call) => {
    const user = player(call);
    return isHidden(user, call.viewer) ? [] : sportProfiles(user, call.viewer);
  });

  on.post('/players/:id/build', (call) => {
    const user = player(call);
    profileRebuilt.emit(user.id);
    return playerRecord(user, call.viewer, FULL_SCOPE);
  });
  on.post('/players/:id/sport-profiles/:sport/build', (call) => {
    const [user, sport] = [player(call), call.id('sport')];
    if (!sportsById.has(sport)) throw notFound();
    need(!isHidden(user, call.viewer));
    profileRebuilt.emit(user.id);
    return sportProfile(user, sport, call.viewer);
  });
}
