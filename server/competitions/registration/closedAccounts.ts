import {
  CompetitionParticipantRole,
  CompetitionStatus,
  type Id,
  type Uuid,
} from '../../../contract/index.ts';
import { links } from '../../core/data/links.ts';
import { isActive, languageOf, type User } from '../../core/data/users.ts';
import { notify } from '../../core/live/notify.ts';
import { otherAdminOf } from '../../groups/index.ts';
import { accountErased, FORMER_PLAYER } from '../../users/index.ts';
import { cancelCompetition } from '../editing/lifecycle.ts';
import { aboutCompetition, tookOverCompetitionNotice } from '../notifications/notices.ts';
import {
  adminsOf,
  isApproved,
  isForSingles,
  isOver,
  isUser,
  membershipsOf,
  participantOf,
} from '../people.ts';
import { COMPETITION, competitions, participantsOf, teams, type Competition } from '../stored.ts';
import { makeAdmin, peopleChanged } from './participantChanges.ts';
import { leaveCompetition } from './participants.ts';

/** A referee, an admin of its clubs, or the player who signed up first. */
function successorOf({ id, references }: Competition, userId: Id): Id | null {
  const others = participantsOf(id).filter(
    (each) =>
      isUser(each) && isApproved(each) && each.reference_id !== userId && isActive(each.reference_id!),
  );
  const admins = references.map(({ reference_id }) => otherAdminOf(reference_id, userId));
  return (
    others.find(({ is_referee }) => is_referee)?.reference_id ??
    admins.find((admin) => admin != null) ??
    others.find(({ role }) => role === CompetitionParticipantRole.Player)?.reference_id ??
    null
  );
}

/** Returns whether somebody is in charge without this user. */
function handOver(competition: Competition, user: User): boolean {
  if (adminsOf(competition.id).some(({ reference_id }) => isActive(reference_id!))) return true;
  const successor = successorOf(competition, user.id);
  if (successor == null) return false;
  makeAdmin(competition, successor);
  notify([successor], tookOverCompetitionNotice, aboutCompetition(competition), null);
  return true;
}

/** For an account that is closed: leaves the competitions that are not over. One without a successor is canceled. */
export function leaveCompetitions(user: User): void {
  const own = links.of<Uuid>(user.id, COMPETITION).map(({ object_id }) => object_id);
  for (const competition of competitions.all(own)) {
    if (isOver(competition)) continue;
    const participant = participantOf(competition.id, user.id)!;
    if (handOver(competition, user)) leaveCompetition(competition, participant, user);
    else if (competition.status !== CompetitionStatus.Draft) cancelCompetition(competition, user);
    peopleChanged(competition.id);
  }
}

/** In singles, teams are named after their player. */
accountErased.on((user) => {
  const own = links.of<Uuid>(user.id, COMPETITION).map(({ object_id }) => object_id);
  for (const { id } of competitions.all(own).filter(isForSingles))
    for (const { team_id } of membershipsOf(participantOf(id, user.id)!.id))
      teams.patch(team_id, { name: FORMER_PLAYER[languageOf(user)] });
});
