import {
  CompetitionParticipantRole as Role,
  CompetitionParticipantStatus as Status,
  CompetitionTeamStatus,
} from 'contract';
import type { APIResponse } from '~/common/http';
import i18n from '~/common/i18n';
import { giveUpRole } from '~/components/players/giveUpRole';
import stores from '~/stores';
import { editableCopy } from '~/stores/base';
import type { Competition } from '~/stores/competitions';
import { RosterActions } from '../../participantSheets/RosterActions';
import type { CompetitionPage } from '../CompetitionPage';
import { joinAsSpectator, openJoin, saveOwnParticipant } from '../joining';

export interface FooterHost {
  competition: Competition;
  /** The detail page. A team's own page gives `teamId` instead. */
  page?: CompetitionPage;
  teamId?: string;
}

interface Action {
  label: string;
  /** For competitions of single players, who have no team. */
  playerLabel?: string;
  run(host: FooterHost): unknown;
  /** Asked first. */
  question?: (competition: Competition) => string;
  /** The look as the main button; blue by default. */
  button?: 'blue-stroke' | 'red-bg';
  /** Red in the menu. */
  isDestructive?: boolean;
}

const services = () => stores.services.competitions;
const post = (uri: string) => stores.services.navigation.post(uri);

/** The service has already reported a failure. */
async function announce(request: Promise<APIResponse>, key: string): Promise<void> {
  if ((await request).isSuccess) stores.services.app.ui.indicate(i18n.s(key));
}

const setTeamStatus = ({ competition }: FooterHost, status: CompetitionTeamStatus) =>
  competition.userTeam && new RosterActions(competition).setTeamStatus(competition.userTeam, status);

/** Answers the invitation of the page's team, or else every invitation. */
async function answerInvitations({ competition, teamId }: FooterHost, status: Status): Promise<boolean> {
  const invitations = competition.userTeamMembers.filter(
    (member) => member.status === Status.Invited && (!teamId || member.teamId === teamId),
  );
  for (const member of invitations) {
    const answer = Object.assign(editableCopy(member), { status });
    const { isSuccess } = await services().teamMember.updateTeamMember(competition.id, member.teamId, answer);
    if (!isSuccess) return false;
  }
  // The answer also changes the user's participant and their other memberships.
  await services().competition.loadCompetitionById(competition.id);
  return invitations.length > 0;
}

async function acceptTeam(host: FooterHost): Promise<void> {
  if (!(await answerInvitations(host, Status.Approved))) return;
  stores.services.app.ui.indicate(i18n.s('CompetitionDetailFooterComponent:joined_team'));
  await stores.services.navigation.popByUrlFragment(
    `/overlays/competitions/join-competition/${host.competition.id}`,
  );
}

/** The server also clears the referee flag and ends the user's memberships. */
async function decline({ competition }: FooterHost): Promise<void> {
  const { isSuccess } = await saveOwnParticipant(competition, Status.Declined, Role.Player);
  if (isSuccess) await services().competition.loadCompetitionById(competition.id);
}

/** A referee can't take the role again. */
function cantGo(host: FooterHost) {
  const own = host.competition.userParticipant;
  if (!own?.isReferee || own.isAdmin) return decline(host);
  return giveUpRole(own.referenceId, () => decline(host));
}

/** Staff stay in the competition. */
function cancelSpectatorRequest({ competition }: FooterHost) {
  const own = competition.userParticipant;
  if (!own) return undefined;
  return own.isAdmin || own.isReferee
    ? saveOwnParticipant(competition, own.status, Role.Player)
    : services().participant.deleteParticipant(competition.id, own.id);
}

function requestTeam({ competition, teamId }: FooterHost) {
  const member = { player_id: stores.states.user.userId!, status: Status.Requested };
  return announce(services().teamMember.addTeamMembers(competition.id, teamId!, [member]), 'meets:requested');
}

function cancelTeamRequest({ competition: { id, userParticipant }, teamId }: FooterHost) {
  return announce(
    services().teamMember.deleteTeamMember(id, teamId!, userParticipant!.id),
    'meets:cancelled',
  );
}

const join = ({ competition, page }: FooterHost) => openJoin(competition, () => page?.openJoinModal());
const seeTeam = ({ page }: FooterHost) => page?.goTo('participants', 'your_team');

const showMenuWith = (label: string, run: Action['run']) => (host: FooterHost) =>
  stores.services.app.ui.showActionSheet({
    title: host.competition.name,
    options: [{ text: i18n.s(label), action: () => void run(host) }],
  });

const actions = {
  setUpMatches: {
    label: 'CompetitionDetailFooterComponent:set_up_matches',
    run: ({ competition }) => post(`/overlays/matches/upsert-match-format/${competition.id}`),
  },
  publish: {
    label: 'competitions:publish_competition',
    run: ({ competition }) => post(`/overlays/competitions/confirm-publish-competition/${competition.id}`),
  },
  start: {
    label: 'competitions:start_competition',
    run: ({ competition }) => services().ui.onStartCompetition(competition.id),
  },
  lock: {
    label: 'competitions:lock_registration',
    run: ({ competition }) => post(`/overlays/competitions/confirm-lock-registration/${competition.id}`),
  },
  unlock: {
    label: 'competitions:reopen_registration',
    run: ({ competition }) => services().ui.onReopenRegistration(competition.id),
  },
  invite: {
    label: 'common:inviteFriendBtn',
    run: ({ competition }) => post(`/overlays/invite-friends/competitions/${competition.id}`),
  },
  reset: {
    label: 'competitions:reset_competition',
    isDestructive: true,
    run: ({ competition }) => post(`/overlays/competitions/confirm-reset-competition/${competition.id}`),
  },
  end: {
    label: 'competitions:end_competition',
    button: 'red-bg',
    run: ({ competition }) => services().ui.onEndCompetition(competition.id),
  },

  seeMatches: {
    label: 'CompetitionDetailFooterComponent:see_matches',
    run: ({ page }) => page?.goTo('matches'),
  },
  seeTeam: { label: 'CompetitionDetailFooterComponent:see_team', run: seeTeam },
  seeParticipants: {
    label: 'CompetitionDetailFooterComponent:see_players',
    run: ({ page }) => page?.goTo('participants'),
  },

  join: { label: 'competitions:join_competition', run: join },
  joinAsPlayer: { label: 'CompetitionDetailOverlay:join_as_player', run: join },
  joinAsSpectator: {
    label: 'CompetitionDetailOverlay:join_as_spectator',
    run: ({ competition }) => joinAsSpectator(competition),
  },
  spectatorRequested: {
    label: 'CompetitionDetailFooterComponent:requested_to_join',
    button: 'blue-stroke',
    run: showMenuWith('CompetitionDetailFooterComponent:cancel_request', cancelSpectatorRequest),
  },
  cancelSpectatorRequest: {
    label: 'CompetitionDetailFooterComponent:cancel_request',
    isDestructive: true,
    run: cancelSpectatorRequest,
  },
  decline: { label: 'common:decline', run: decline },
  cantGo: { label: 'common:cant_go', run: cantGo },
  leave: {
    label: 'competitions:leave_competition',
    isDestructive: true,
    run: ({ competition }) => services().ui.onLeaveCompetition(competition.id),
  },

  requestTeam: { label: 'common:request_join', run: requestTeam },
  teamRequested: {
    label: 'CompetitionDetailFooterComponent:requested_to_join',
    button: 'blue-stroke',
    run: showMenuWith('CompetitionDetailFooterComponent:see_team', seeTeam),
  },
  cancelTeamRequest: {
    label: 'CompetitionDetailFooterComponent:cancel_request',
    button: 'blue-stroke',
    run: cancelTeamRequest,
  },
  acceptTeam: { label: 'common:accept_invite', run: acceptTeam },
  declineTeam: { label: 'common:decline', run: (host) => answerInvitations(host, Status.Declined) },
  declineAllTeams: {
    label: 'CompetitionDetailFooterComponent:decline_all',
    run: (host) => answerInvitations(host, Status.Declined),
  },
  withdraw: {
    label: 'CompetitionDetailParticipantsComponent:withdraw',
    playerLabel: 'CompetitionDetailFooterComponent:withdraw_player',
    isDestructive: true,
    question: ({ isSinglePlayer }) =>
      i18n.s(
        isSinglePlayer
          ? 'CompetitionDetailFooterComponent:withdraw_player_alert_title'
          : 'CompetitionDetailFooterComponent:withdraw_alert_title',
      ),
    run: (host) => setTeamStatus(host, CompetitionTeamStatus.Withdrawn),
  },
  reactivate: {
    label: 'CompetitionDetailFooterComponent:reactivate_team',
    playerLabel: 'CompetitionDetailFooterComponent:reactivate_player',
    run: (host) => setTeamStatus(host, CompetitionTeamStatus.Pending),
  },
  forfeit: {
    label: 'CompetitionDetailFooterComponent:forfeit',
    isDestructive: true,
    run: (host) => setTeamStatus(host, CompetitionTeamStatus.Forfeit),
  },
  unforfeit: {
    label: 'CompetitionTeamDetailOverlay:unforfeit',
    run: (host) => setTeamStatus(host, CompetitionTeamStatus.Confirmed),
  },
} satisfies Record<string, Action>;

export type FooterAction = keyof typeof actions;
export const FOOTER_ACTIONS: Record<FooterAction, Action> = actions;

export function labelOf(action: FooterAction, { isSinglePlayer }: Competition): string {
  const { label, playerLabel } = FOOTER_ACTIONS[action];
  return i18n.s((isSinglePlayer && playerLabel) || label);
}
