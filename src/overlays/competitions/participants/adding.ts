/*
 * Holds the ways to bring people or teams into a competition, apart from the components that offer
 * them. Most of them open another page and pass it what to do with the selection. Reserving and
 * adding staff first work out which sources are open to this user, and club members are a source
 * only when the hosting club is accessible.
 */
import {
  CompetitionParticipantReferenceType,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  UserPermissions,
} from 'contract';
import i18n from '~/common/i18n';
import type { ActionSheetOption } from '~/components/ui';
import stores from '~/stores';
import type { Competition } from '~/stores/competitions';
import { COMPETITION_PARTICIPANTS_MODAL_TYPE } from '../participantSheets';
import type { ParticipantsModel } from './ParticipantsModel';

/**
 * Drops the navigation result, so the helpers fit plain press handlers and callers cannot wait for
 * the page.
 */
const post = (uri: string, data?: object) => void stores.services.navigation.post(uri, data);

export const inviteFriends = ({ id }: Competition) => post(`/overlays/invite-friends/competitions/${id}`);

export const inviteToOwnTeam = ({ id }: Competition) =>
  post(`/overlays/invite-friends/competition-team/${id}`);

export const createTeam = ({ id }: Competition) =>
  post(`/overlays/competitions/upsert-competition-team/${id}/reserve`);

/** Undefined without a hosting club that the user can see. */
function clubMemberOption(
  { id, referenceGroup: club }: Competition,
  data: object,
): ActionSheetOption | undefined {
  // Covers both a missing club and one the user cannot access; callers must handle undefined.
  if (!club?.isUserAccessible) return undefined;
  const uri = `/overlays/select-club-members/${club.id}`;
  return { text: i18n.s('common:add_club_member'), action: () => post(uri, { competitionId: id, ...data }) };
}

/** Holds a place: for a team, a club member, or somebody without an account. */
export function reserve({ competition, sheets, show }: ParticipantsModel): void {
  // A team is reserved through its own creation page, so everything below concerns single-player
  // competitions.
  if (!competition.isSinglePlayer) return createTeam(competition);
  const openForm = () => sheets.onOpenModal(COMPETITION_PARTICIPANTS_MODAL_TYPE.UpsertReservedSpot);
  // Limits the selection to the free places, but never below one: with a maximum of 16 and 14
  // confirmed teams it is 2, and with 16 confirmed it is 1.
  const fromClub = clubMemberOption(competition, {
    action: 'add_competition_single_player',
    maxCount: Math.max(1, competition.participantMaxCount - competition.confirmedTeams.length),
    // Moves the user to the pending list once the selection succeeds.
    onSuccess: () => show('pending'),
  });
  // With only one way left, the form opens directly instead of a sheet with a single choice.
  if (!fromClub) return openForm();
  stores.services.app.ui.showActionSheet({
    title: i18n.s('common:reserve_spot'),
    options: [fromClub, { text: i18n.s('common:add_outsider'), action: openForm }],
  });
}

/** Somebody who already takes part keeps their role, and with it their place in a team. */
async function addFromCommunity(competition: Competition, userId: number): Promise<void> {
  // Only an approved participant is skipped; somebody with another status still goes through the
  // request below.
  if (competition.getParticipantOfUser(userId)?.isApproved) return;
  await stores.services.competitions.participant.addParticipant(
    competition.id,
    CompetitionParticipantReferenceType.User,
    userId,
    CompetitionParticipantStatus.Approved,
    CompetitionParticipantRole.Spectator,
  );
}

/** The ways in which this user may add staff. */
export function staffOptions(competition: Competition): ActionSheetOption[] {
  // Callers get an empty list, not undefined, when the user may not add staff.
  if (!competition.isUserAdmin) return [];
  const fromClub = clubMemberOption(competition, { action: 'add_competition_staff' });
  // Becomes false without the permission, which the filter at the end removes along with an
  // undefined club option.
  const fromCommunity = stores.states.user.permissions.includes(UserPermissions.AddFromCommunity) && {
    text: i18n.s('common:add_from_community'),
    // The excluded ids are read when the option is pressed, not when the list of options is built.
    action: () =>
      post('/overlays/add-from-community', {
        communityId: competition.communityId,
        excludeUserIds: competition.activeParticipantUserIds,
        onSelect: (userId: number) => addFromCommunity(competition, userId),
      }),
  };
  return [fromClub, fromCommunity].filter((option) => !!option);
}
