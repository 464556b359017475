import {
  CompetitionParticipantRole as Role,
  CompetitionParticipantStatus as Status,
  CompetitionPrivacy,
  CompetitionStatus,
  CompetitionTeamStatus,
} from 'contract';
import i18n from '~/common/i18n';
import { type Competition, type CompetitionTeam, CompetitionUIStatus } from '~/stores/competitions';
import { hasRoom } from '../../participants/teamRoster';
import { canLeaveCompetition } from '../../participantSheets/rules/facts';
import { EXCLUDED, lacksClubTag, mayAcceptTeam, mayJoinAsPlayer } from '../joining';
import type { FooterAction } from './footerActions';

export interface FooterView {
  /** The line above the buttons. */
  top?: { text: string; look?: 'done' | 'club' };
  main?: FooterAction;
  /** The small red button. */
  left?: FooterAction;
  more?: FooterAction[];
  /** The notice replaces the bar. */
  isExcluded?: boolean;
}

interface Context {
  now: number;
  /** The server shows a private competition to this user, and not as staff. */
  isInvited?: boolean;
  /** On a team's own page, that team. */
  teamId?: string;
}

const { Forfeit, Withdrawn, Confirmed } = CompetitionTeamStatus;

const only = (...actions: (FooterAction | false)[]) => actions.filter((action) => action !== false);
const line = (key: string, values?: Record<string, string | number>) => ({ text: i18n.s(key, values) });

/** What the footer offers this user; the first matching rule wins. Null hides it. */
export function footerView(competition: Competition, context: Context): FooterView | null {
  if (competition.status === CompetitionStatus.Cancelled) return null;
  if (context.teamId) return onTeamPage(competition, context.teamId, context.now);
  const { userTeam } = competition;
  return (
    forAdmin(competition) ??
    (userTeam && forMember(competition, userTeam, context.now)) ??
    forInvited(competition, context.now) ??
    forVisitor(competition, context)
  );
}

const ADMIN_STEPS: Partial<Record<CompetitionUIStatus, FooterView>> = {
  [CompetitionUIStatus.Draft]: { main: 'setUpMatches' },
  [CompetitionUIStatus.Publishable]: { main: 'publish' },
  [CompetitionUIStatus.Open]: { main: 'start', more: ['lock', 'invite'] },
  [CompetitionUIStatus.OpenLocked]: { main: 'start', more: ['unlock', 'invite'] },
  [CompetitionUIStatus.Started]: { main: 'seeMatches', more: ['reset'] },
  [CompetitionUIStatus.Complete]: { main: 'end' },
};

function forAdmin({
  isUserAdmin,
  isSinglePlayer,
  UIStatus,
  userParticipant: own,
  userTeam,
}: Competition): FooterView | undefined {
  const step = isUserAdmin && UIStatus && ADMIN_STEPS[UIStatus];
  if (!step) return undefined;
  const asPlayer = userTeam
    ? only(!isSinglePlayer && 'seeTeam')
    : only('joinAsPlayer', own?.role !== Role.Spectator && 'joinAsSpectator');
  const top = {
    ...line('CompetitionDetailFooterComponent:all_matches_are_finalized'),
    look: 'done' as const,
  };
  return {
    top: step.main === 'end' ? top : undefined,
    main: step.main,
    more: [...(step.more ?? []), ...asPlayer],
  };
}

function forMember(competition: Competition, team: CompetitionTeam, now: number): FooterView {
  const { isOver, isSinglePlayer, participantMinSize, userTeamMember } = competition;
  const see = isSinglePlayer ? 'seeParticipants' : 'seeTeam';
  if (isOver) return { main: see };
  const isCaptain = userTeamMember?.isCaptain ?? false;
  const isStarted = competition.status === CompetitionStatus.Started;
  const leave = !isStarted && canLeaveCompetition(competition) && 'leave';
  if (team.status === Withdrawn)
    return {
      top: line('CompetitionTeamDetailOverlay:withdrawn'),
      main: isCaptain && competition.takesTeams ? 'reactivate' : see,
      more: only(!isSinglePlayer && mayJoinAsPlayer(competition, now) && 'join', leave),
    };
  if (team.status === Forfeit)
    return {
      top: line('CompetitionTeamDetailOverlay:forfeited'),
      main: isCaptain ? 'unforfeit' : see,
      more: only(leave),
    };
  const num = participantMinSize - competition.getApprovedMembers(team.id).length;
  const isShort = !isStarted && !isSinglePlayer && num > 0;
  // Otherwise the page would look as if they had a spot.
  const waiting = team.isConfirmed ? undefined : entryLine(competition, team);
  return {
    top: isShort ? line('CompetitionDetailFooterComponent:this_team_needs_more_players', { num }) : waiting,
    main: see,
    more: only(
      isCaptain && !isStarted && 'withdraw',
      isCaptain && isStarted && team.status === Confirmed && 'forfeit',
      leave,
    ),
  };
}

const membershipsOf = ({ userTeamMembers }: Competition, wanted: Status) =>
  userTeamMembers.filter(({ status }) => status === wanted);

function forInvited(competition: Competition, now: number): FooterView | undefined {
  if (!mayAcceptTeam(competition, now)) return undefined;
  const all = membershipsOf(competition, Status.Invited);
  const invitations = all.some(({ team }) => mayAcceptTeam(competition, now, team)) ? all : [];
  const teams = invitations.map(({ team }) => team?.name).join(', ');
  const top = { text: `${i18n.s('common:invited')}: ${teams}` };
  if (invitations.length === 1) return { top, main: 'acceptTeam', left: 'declineTeam', more: ['join'] };
  if (invitations.length) return { top, main: 'join', left: 'declineAllTeams' };
  if (
    competition.userParticipant?.status !== Status.Invited ||
    membershipsOf(competition, Status.Requested).length
  )
    return undefined;
  return { top: line('MeetDetailFooterComponent:youre_invited'), main: 'join', left: 'decline' };
}

function forVisitor(competition: Competition, { now, isInvited }: Context): FooterView | null {
  const { status, privacy, groupReference, referenceGroup: club, userParticipant: own } = competition;
  if (status !== CompetitionStatus.Open && status !== CompetitionStatus.Started) return null;
  const isSpectator = own?.role === Role.Spectator;
  if (isSpectator && own.status === Status.Requested)
    return { main: 'spectatorRequested', more: ['cancelSpectatorRequest'] };
  if (privacy === CompetitionPrivacy.Private && !own) {
    if (lacksClubTag(competition)) return { isExcluded: true };
    if (!groupReference && !isInvited) return null;
  }

  const hasDeclined = own?.status === Status.Declined;
  const cantGo = hasDeclined ? undefined : 'cantGo';
  const top = roleLine(competition);
  // Also once registration has closed: the list of teams is where a request is withdrawn.
  const requests = membershipsOf(competition, Status.Requested);
  if (requests.length)
    return {
      top:
        requests.length === 1
          ? line('CompetitionTeamDetailOverlay:requested_to_join_team_name', {
              teamName: requests[0]!.team?.name ?? '',
            })
          : line('CompetitionTeamDetailOverlay:requested_to_join_x_teams', { num: requests.length }),
      main: 'teamRequested',
      more: ['join'],
    };
  if (!mayJoinAsPlayer(competition, now)) {
    const isForOthers = status === CompetitionStatus.Open && lacksClubTag(competition);
    const reason = isForOthers ? line(EXCLUDED) : undefined;
    return { top: top ?? reason, main: isSpectator ? undefined : 'joinAsSpectator', left: cantGo };
  }
  if (hasDeclined || !club?.isUserInGroup) return { top, main: 'join' };
  return {
    top: top ?? { ...line('CompetitionDetailFooterComponent:your_club_competition'), look: 'club' },
    main: 'join',
    left: cantGo,
  };
}

/** The status of a user without a team. */
function roleLine({ status, userParticipant: own }: Competition): FooterView['top'] {
  if (own?.status === Status.Declined) return line('MeetDetailFooterComponent:youre_declined');
  if (own && !own.isEligible)
    return line('CompetitionDetailParticipantsComponent:ineligible_user_note_before');
  if (own?.role === Role.FreeAgent && status === CompetitionStatus.Open)
    return line('CompetitionDetailFooterComponent:joined_free_agent');
  if (own?.role !== Role.Spectator) return undefined;
  return line(
    own.isReferee
      ? 'MeetDetailFooterComponent:youre_referee'
      : 'CompetitionDetailFooterComponent:joined_spectator',
  );
}

function entryLine({ isFull, takesTeams }: Competition, { isConfirmed }: CompetitionTeam): FooterView['top'] {
  if (isConfirmed) return { ...line('CompetitionDetailFooterComponent:entry_confirmed'), look: 'done' };
  if (!takesTeams) return line('competitions:left_out');
  return line(`CompetitionDetailFooterComponent:${isFull ? 'waitlisted' : 'awaiting_confirmation'}`);
}

function onTeamPage(competition: Competition, teamId: string, now: number): FooterView | null {
  const { isOver, userTeam, userTeamMembers } = competition;
  if (isOver) return null;
  if (userTeam?.id === teamId) {
    const { top, main, more } = forMember(competition, userTeam, now);
    if (main === 'reactivate' || main === 'unforfeit') return { top, main, more };
    // The status fills the place of the main button, so that "More" does not stand alone.
    return top || more?.length ? { top: top ?? entryLine(competition, userTeam), more } : null;
  }
  const member = userTeamMembers.find((each) => each.teamId === teamId);
  if (member?.status === Status.Requested)
    return { top: line('CompetitionDetailFooterComponent:requested_to_join'), main: 'cancelTeamRequest' };
  if (member?.status === Status.Invited && mayAcceptTeam(competition, now, member.team))
    return { top: line('MeetDetailFooterComponent:youre_invited'), main: 'acceptTeam', left: 'declineTeam' };
  const isFree = !userTeam || userTeam.status === Withdrawn;
  const mayAsk = isFree && mayJoinAsPlayer(competition, now) && hasRoom(competition, teamId);
  return mayAsk ? { main: 'requestTeam' } : null;
}
