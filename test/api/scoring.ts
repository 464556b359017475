import { CompetitionMatchStatus, type MeetMatchRecord, type MeetRecord } from '../../contract/index.ts';
import type { ApiUser } from './user';

/** A meet of the last days that the user was in, with its matches. */
export async function playedMeet(user: ApiUser, name: string) {
  const since = Math.floor(Date.now() / 1000) - 4 * 86_400;
  const { meets } = await user.send('GET', `/meets?filter=related&min_start_datetime=${since}`);
  const meet = meets.find((each: MeetRecord) => each.name === name);
  if (!meet) throw new Error(`The demo world has no meet "${name}" for this user`);
  const matches: MeetMatchRecord[] = await user.send('GET', `/meets/${meet.id}/matches`);
  return { id: meet.id as number, matches };
}

/** Reopens the basketball match that Omar hosts and Marcus plays in, at 0–0. */
export async function openLiveMatch(omar: ApiUser) {
  const { id, matches } = await playedMeet(omar, 'Reds against blues');
  const match = matches[0]!;
  const scoreId = match.scores[0]!.id;
  await omar.send('PUT', `/meets/${id}/matches/${match.id}`, { status: CompetitionMatchStatus.Pending });
  await omar.send('PUT', `/competitions/scores/${scoreId}`, { team1_score: 0, team2_score: 0 });
  const matchUri = `/overlays/matches/upsert-match-scores/meet/${id}/${match.id}`;
  // The generator decides which team is the first side.
  const [first, second] = match.team_1.context_id === 'red_team' ? ['Red', 'Blue'] : ['Blue', 'Red'];
  return { first, second, meetId: id, matchId: match.id, scoreId, matchUri, uri: `${matchUri}/${scoreId}` };
}
