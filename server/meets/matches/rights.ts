import type { User } from '../../core/data/users.ts';
import { entryOf, managesMatches, maySeeMeet, seesTeams } from '../people.ts';
import type { Meet } from '../stored.ts';
import type { Match } from './stored.ts';

/** Whether the viewer plays in the match, directly or through a preset team. */
function playsIn(match: Match, meet: Meet, viewer: User): boolean {
  const own = entryOf(meet, viewer.id);
  if (!own) return false;
  return [match.team_1, match.team_2].some(
    ({ context_id, members }) =>
      (context_id != null && context_id === own.team_id) ||
      members.some((member) => member.meet_participant_id === own.id),
  );
}

export const mayScore = (match: Match, meet: Meet, viewer: User) =>
  managesMatches(meet, viewer) || (meet.allow_player_scoring && playsIn(match, meet, viewer));

/** Whether the viewer may know who plays whom. */
export const maySeeSides = (viewer: User, { team_1, team_2 }: Match, meet: Meet): boolean =>
  maySeeMeet(viewer, meet) &&
  ((team_1.context_id == null && team_2.context_id == null) || seesTeams(meet, viewer));
