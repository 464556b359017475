import {
  CompetitionMatchStatus,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionStatus,
  CompetitionTeamStatus,
} from 'contract';
import type { Competition } from '~/stores/competitions';

export const TAB_TITLES = {
  details: 'common:details',
  participants: 'competitions:registration',
  matches: 'competitions:matches',
  results: 'MeetDetailOverlay:results',
  discussion: 'CompetitionDetailOverlay:discussion',
} as const;
export type CompetitionTab = keyof typeof TAB_TITLES;

/** The places inside each tab that a route or a bus message can name. */
const SUBTABS = {
  details: [],
  participants: [
    'your_team',
    'teams_your_team',
    'teams_confirmed',
    'teams_pending',
    'teams_withdrawn',
    'participants_staff',
    'participants_free_agents',
    'participants_pending',
    'spectators',
  ],
  matches: ['format'],
  results: ['kudos'],
  discussion: ['forum', 'team_chat', 'staff_chat', 'general_chat', 'captain_chat'],
} as const;
export type Subtab<Tab extends CompetitionTab = CompetitionTab> = (typeof SUBTABS)[Tab][number];

export const isSubtabOf = <Tab extends CompetitionTab>(
  tab: Tab,
  key: string | undefined,
): key is Subtab<Tab> => (SUBTABS[tab] as readonly unknown[]).includes(key);

const { Open, Started } = CompetitionStatus;
const { Requested } = CompetitionParticipantStatus;

export function tabsOf(competition: Competition | undefined): CompetitionTab[] {
  const tabs: CompetitionTab[] = ['details', 'participants'];
  if (competition) {
    const { drawFormat, isDrawOpen, isUserAdmin } = competition;
    if (drawFormat) tabs.push('matches');
    if (isUserAdmin || isDrawOpen) tabs.push('results');
  }
  return [...tabs, 'discussion'];
}

/** Whether the tab gets a red dot, because something there waits for this user's decision. */
export function needsReview(competition: Competition, tab: CompetitionTab): boolean {
  const { status, isUserAdmin } = competition;
  if (tab === 'participants') return status === Open && hasOpenRequests(competition);
  if (tab !== 'matches' || !isUserAdmin || (status !== Open && status !== Started)) return false;
  const { Pending, InProgress } = CompetitionMatchStatus;
  return competition.matches.some(
    (match) => (match.status === Pending || match.status === InProgress) && match.isInProgress,
  );
}

function hasOpenRequests(competition: Competition): boolean {
  const { isUserAdmin, participants, teams, userTeamMember: own } = competition;
  const hasTeamRequest = competition.getTeamMembers(own?.teamId).some(({ status }) => status === Requested);
  if (!isUserAdmin) return hasTeamRequest && Boolean(own?.isCaptain);
  return (
    hasTeamRequest ||
    teams.some(({ status }) => status === CompetitionTeamStatus.Pending) ||
    participants.some(
      ({ role, status }) => role === CompetitionParticipantRole.Spectator && status === Requested,
    )
  );
}
