import {
  competitionEntryRefusal,
  type CompetitionEntryRefusal,
  CompetitionParticipantReferenceType,
  CompetitionParticipantRole as Role,
  CompetitionParticipantStatus as Status,
  CompetitionTeamStatus,
  DenormalizedGroupScope,
} from 'contract';
import i18n from '~/common/i18n';
import stores from '~/stores';
import type { Competition, CompetitionTeam } from '~/stores/competitions';

/** What `lacksClubTag` means to the user. It also holds when the last of these tags has been deleted. */
export const EXCLUDED = 'CompetitionDetailFooterComponent:exclude_club_member_competition_private_note';

/** The competition is limited to club tags, and the user is known to hold none of them. */
export function lacksClubTag({ groupReference, referenceGroup: club, states }: Competition): boolean {
  if (!groupReference?.tags.length) return false;
  if (!club) return states.groups.hiddenIds.has(Number(groupReference.referenceId));
  if (!club.isUserInGroup) return true;
  // Members see all tags that they hold, so one that is missing is somebody else's or has been deleted.
  const areTagsLoaded = club.cachedScopes.includes(DenormalizedGroupScope.Tags);
  return groupReference.tags.every((id) => {
    const tag = club.tags.find(({ groupTagId }) => groupTagId === id);
    return tag ? !tag.userIds.includes(states.user.userId!) : areTagsLoaded;
  });
}

/** Why the server would refuse the user in this role, or null. */
export function entryRefusal(
  competition: Competition,
  now: number,
  { role = Role.Player, isInvitedByTeam = false }: { role?: Role; isInvitedByTeam?: boolean } = {},
): CompetitionEntryRefusal | null {
  const { status, lockRegistration, registrationStart, userParticipant: own } = competition;
  const entry = {
    status,
    isLocked: lockRegistration,
    registrationStart,
    role,
    isAdmin: competition.isUserAdmin,
    isEligible: own?.isEligible ?? true,
    isMeant: !lacksClubTag(competition),
    hasPlace: isInvitedByTeam || competition.takesTeams,
    isInvited: isInvitedByTeam || own?.status === Status.Invited || own?.isInvitedByAdmin === true,
  };
  return competitionEntryRefusal(entry, now);
}

export const mayJoinAsPlayer = (competition: Competition, now: number): boolean =>
  entryRefusal(competition, now) === null;

/** Whether the user can still accept an invitation, to the competition or to this team. */
export const mayAcceptTeam = (competition: Competition, now: number, team?: CompetitionTeam): boolean =>
  (!team || team.isInDraw || competition.takesTeams) &&
  entryRefusal(competition, now, { isInvitedByTeam: true }) === null;

export const openJoinOverlay = ({ id }: Competition) =>
  stores.services.navigation.post(`/overlays/competitions/join-competition/${id}`);

export const openJoin = (competition: Competition, openJoinModal: () => void) =>
  competition.isSinglePlayer ? openJoinModal() : void openJoinOverlay(competition);

/** Creates or changes the user's own participant. */
export const saveOwnParticipant = ({ id }: Competition, status: Status, role: Role, notes?: string) =>
  stores.services.competitions.participant.addParticipant(
    id,
    CompetitionParticipantReferenceType.User,
    stores.states.user.userId,
    status,
    role,
    undefined,
    notes,
  );

/** For whoever has entered as pending. */
export function entryMessage({ isFull, isUserAdmin }: Competition): string {
  const forPlayer = isFull ? 'waitlisted' : 'joined_competition';
  return i18n.s(`CompetitionDetailFooterComponent:${isUserAdmin ? 'joined_competition_admin' : forPlayer}`);
}

/** A single player is only entered once their team of one exists too. */
export async function joinAsSinglePlayer(competition: Competition): Promise<boolean> {
  const { app, competitions } = stores.services;
  const saved = await saveOwnParticipant(competition, Status.Approved, Role.Player);
  if (!saved.isSuccess) return false;
  const { id, userTeam: team } = competition;
  const member = { competitionParticipantId: competition.userParticipant!.id, status: Status.Approved };
  const { isSuccess } = team
    ? await competitions.team.updateCompetitionTeam(team.id, id, undefined, CompetitionTeamStatus.Pending)
    : await competitions.team.createCompetitionTeam(id, stores.states.user.name, null, [member]);
  if (isSuccess) app.ui.indicate(entryMessage(competition));
  return isSuccess;
}

export async function joinAsSpectator(competition: Competition): Promise<boolean> {
  const { app, competitions } = stores.services;
  const { autoApproveSpectators, isUserAdmin, userTeamMembers } = competition;
  const status = autoApproveSpectators || isUserAdmin ? Status.Approved : Status.Requested;
  const { isSuccess } = await saveOwnParticipant(competition, status, Role.Spectator);
  if (!isSuccess) return false;
  // The server ends a new spectator's memberships.
  if (userTeamMembers.length) await competitions.competition.loadCompetitionById(competition.id);
  app.ui.indicate(
    i18n.s(
      competition.userParticipant?.isApproved
        ? 'CompetitionDetailFooterComponent:joined_spectator'
        : 'CompetitionDetailFooterComponent:requested_to_join',
    ),
  );
  return true;
}
