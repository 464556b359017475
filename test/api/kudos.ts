import { sportsById } from '../../contract/index.ts';
import type { ApiUser } from './user';

export const PICKLEBALL = 36;

export const dimensionId = (key: string) =>
  sportsById.get(PICKLEBALL)!.kudo_dimensions.find((dimension) => dimension.key === key)!.id;

/** The demo world's pickleball meet that Marcus and Omar played a few hours ago. Neither has given kudos yet. */
export async function justPlayedMeet(user: ApiUser): Promise<{ id: number; name: string }> {
  const query = `types=MEETS&fields=id,name&max_end_datetime=${Math.floor(Date.now() / 1000)}&limit=20`;
  const { activities } = await user.send('GET', `/users/${user.id}/activities?${query}`);
  return activities.find(({ name }: { name: string }) => name === 'Rated morning');
}
