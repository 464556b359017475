import { GroupUserStatus, MeetParticipantStatus, MeetParticipantType } from '../../contract/index.ts';
import { notFound } from '../core/http/errors.ts';
import type { Input } from '../core/http/input.ts';
import type { User } from '../core/data/users.ts';
import { clubs, setStatus } from '../groups/index.ts';
import { assumeCompetition } from './hooks.ts';
import { changeMeet, entryOf, meets, newEntry } from '../meets/index.ts';

/** Lets staff make themselves admin of a club or competition, or host of a meet. */
export function assumeAdmin(viewer: User, input: Input): void {
  const [competition, meet, club] = [
    input.text('competition_id'),
    input.integer('meet_id'),
    input.integer('group_id'),
  ];
  const found =
    (competition != null && assumeCompetition(viewer, competition)) ||
    (meet != null && assumeMeet(viewer, meet)) ||
    (club != null && assumeClub(viewer, club));
  if (!found) throw notFound();
}

function assumeClub(viewer: User, id: number): boolean {
  const club = clubs.get(id);
  if (club) setStatus(club, viewer.id, GroupUserStatus.Admin, viewer.id);
  return club != null;
}

/** A staff member who was not in the meet is added without taking a spot. */
function assumeMeet(viewer: User, id: number): boolean {
  if (!meets.get(id)) return false;
  changeMeet(id, { by: viewer.id }, (meet) => {
    const own = entryOf(meet, viewer.id);
    if (own) own.is_host = true;
    else {
      const who = { reference_type: MeetParticipantType.User, reference_id: viewer.id };
      meet.participants.push(
        newEntry({ ...who, is_host: true, status: MeetParticipantStatus.Spectator }, viewer.id),
      );
    }
  });
  return true;
}
