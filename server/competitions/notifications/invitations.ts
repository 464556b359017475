import { CompetitionParticipantStatus, CompetitionStatus, type Id } from '../../../contract/index.ts';
import type { User } from '../../core/data/users.ts';
import { notify, withdrawNotice } from '../../core/live/notify.ts';
import { aboutCompetition, invitedToCompetitionNotice, invitedToTeamNotice } from './notices.ts';
import { isUser, membershipsOf } from '../people.ts';
import { participantsOf, teams, type Competition, type Participant, type Team } from '../stored.ts';

const { Approved, Invited } = CompetitionParticipantStatus;

/** Nobody can answer before the competition is published, so invitations to a draft are sent then. */
export function inviteTo(competition: Competition, userId: Id, by: User, team: Team | null = null): void {
  if (competition.status === CompetitionStatus.Draft) return;
  const about = { ...aboutCompetition(competition), by: by.name };
  if (team) notify([userId], invitedToTeamNotice, { ...about, team: team.name ?? '' }, by.id);
  else notify([userId], invitedToCompetitionNotice, about, by.id);
}

/** Deletes what would lead to a page that is closed again. */
export function withdrawInvitations(competition: Competition, userId: Id): void {
  const about = { ...aboutCompetition(competition), by: '', team: '' };
  withdrawNotice(userId, invitedToCompetitionNotice, about);
  withdrawNotice(userId, invitedToTeamNotice, about);
}

/** Called while the person is still invited. The notifications of all teams open the same page. */
export function withdrawTeamInvitation(competition: Competition, { id, reference_id }: Participant): void {
  const wanted = membershipsOf(id).filter(({ status }) => status === Invited || status === Approved);
  const about = { ...aboutCompetition(competition), by: '', team: '' };
  if (wanted.length === 1) withdrawNotice(reference_id!, invitedToTeamNotice, about);
}

const teamThatInvited = ({ id }: Participant): Team | null => {
  const invitation = membershipsOf(id).find(({ status }) => status === Invited);
  return invitation ? teams.get(invitation.team_id) : null;
};

/** Sends those that have waited for the competition to be published. */
export function sendInvitations(competition: Competition, by: User): void {
  const invited = participantsOf(competition.id).filter((each) => isUser(each) && each.status === Invited);
  const about = { ...aboutCompetition(competition), by: by.name };
  for (const [team, group] of Map.groupBy(invited, teamThatInvited)) {
    const people = group.map(({ reference_id }) => reference_id!);
    if (team) notify(people, invitedToTeamNotice, { ...about, team: team.name ?? '' }, by.id);
    else notify(people, invitedToCompetitionNotice, about, by.id);
  }
}
