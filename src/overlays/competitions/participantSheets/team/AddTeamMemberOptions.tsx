/*
 * Builds the list of choices shown for an empty place in the selected team. The shared sheets
 * object supplies the team and the roster actions, emptySlotActions decides which choices apply,
 * and this component only attaches a label, an icon and a handler to each. Handlers either change
 * the roster through the actions, open a sub-modal, or close the sheet and go on to another page.
 */
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { COMPETITION_PARTICIPANTS_SUB_MODAL_TYPE as SubModal } from '../keys';
import { type Option, OptionList } from '../OptionRow';
import type { SheetProps } from '../ParticipantSheets';
import { pickFromCommunity } from '../pickFromCommunity';
import { type EmptySlotAction, emptySlotActions } from '../rules/permissions';

/** The ways to fill an open place of the selected team. */
export const AddTeamMemberOptions = observer(({ sheets, competition }: SheetProps) => {
  const { teamSelected: team, actions } = sheets;
  // Without a selected team there is nothing to fill, so nothing renders and the code below can
  // rely on team being set.
  if (!team) return null;
  const { navigation } = stores.services;

  // The picker's limit is the number of places left, but at least one: with a maximum size of 5
  // and 3 approved members it is 2, and with 5 or more members it is still 1.
  const addClubMembers = () =>
    navigation.post(`/overlays/select-club-members/${competition.groupReference!.referenceId}`, {
      action: 'add_competition_team_member',
      competitionId: competition.id,
      competitionTeamId: team.id,
      maxCount: Math.max(1, competition.participantMaxSize - competition.getApprovedMembers(team.id).length),
    });

  // The Record type makes the compiler demand an entry for each EmptySlotAction, so a new action
  // in the permission rules cannot lack a row here.
  const options: Record<EmptySlotAction, Option> = {
    join: {
      text: i18n.s('CompetitionTeamDetailOverlay:join_team'),
      icon: 'ico-plus',
      action: sheets.saving(() => actions.joinTeam(team)),
    },
    assign: {
      text: i18n.s('CompetitionTeamDetailOverlay:assign_player'),
      icon: 'ico-user',
      action: () => sheets.onOpenSubModal(SubModal.AssignPlayer),
    },
    invite: {
      text: i18n.s('common:inviteFriendBtn'),
      icon: 'ico-envelope',
      action: sheets.closing(() =>
        navigation.post(`/overlays/invite-friends/competition-team/${competition.id}`, { teamId: team.id }),
      ),
    },
    reserve: {
      text: i18n.s('common:reserve_spot'),
      icon: 'ico-lock',
      action: () => sheets.onOpenSubModal(SubModal.UpsertReservedSpot),
    },
    addClubMember: {
      text: i18n.s('common:add_club_member'),
      icon: 'ico-club',
      action: sheets.closing(addClubMembers),
    },
    addFromCommunity: {
      text: i18n.s('common:add_from_community'),
      icon: 'ico-search',
      action: sheets.closing(() =>
        pickFromCommunity(competition, { onSelect: (userId) => actions.addUserToTeam(userId, team) }),
      ),
    },
  };
  // The participants pane offers the community only in a club's competition.
  const hidesCommunity = !sheets.host.isTeamDetail && !competition.referenceGroup;
  // Filtering keeps the order given by the rules.
  const offered = emptySlotActions(competition, team).filter(
    (action) => action !== 'addFromCommunity' || !hidesCommunity,
  );
  return <OptionList offered={offered} options={options} />;
});
