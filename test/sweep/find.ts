import type { ApiUser } from '../api/user';

/** Look-ups that several tables share. Ids in the demo world change with its contents, so rows never spell them out. */

function pick<Item>(items: Item[], matches: (item: Item) => boolean, what: string): Item {
  const item = items.find(matches);
  if (!item) throw new Error(`The demo world has no ${what} for this user`);
  return item;
}

/** The user's next meet of this name. */
export async function meetNamed(api: ApiUser, name: string) {
  const now = Math.floor(Date.now() / 1000);
  const { meets } = await api.send('GET', `/meets?filter=related&min_start_datetime=${now}`);
  return pick<any>(meets, (meet) => meet.name === name, `meet "${name}"`);
}

export async function clubNamed(api: ApiUser, name: string) {
  const { groups } = await api.send('GET', `/groups?keyword=${encodeURIComponent(name)}`);
  return pick<any>(groups, (club) => club.name === name, `club "${name}"`);
}

export async function playerNamed(api: ApiUser, name: string) {
  const { players } = await api.send('GET', `/players/keyword?keyword=${encodeURIComponent(name)}`);
  return pick<any>(players, (player) => player.name === name, `player "${name}"`);
}

export async function chatNamed(api: ApiUser, name: string) {
  return pick<any>(await api.send('GET', '/channels'), (chat) => chat.name === name, `chat "${name}"`);
}

/** One that the user takes part in. */
export async function competitionNamed(api: ApiUser, name: string) {
  const all = await api.send('GET', `/competitions?user_id=${api.id}`);
  return pick<any>(all, (competition) => competition.name === name, `competition "${name}"`);
}

export const EXPERIENCE = 'Six seasons with beginners';

/** The user's pickleball coach profile, created if they have none. */
export async function ownCoach(api: ApiUser): Promise<{ id: number; sport_id: number }> {
  const { coaches, community_ids } = await api.send('GET', `/users/${api.id}`);
  const profile = { sport_id: 36, community_ids, status: 1, experience: EXPERIENCE, rate: '$40 an hour' };
  return coaches.find(({ sport_id }: any) => sport_id === 36) ?? api.send('POST', '/coaches', profile);
}
