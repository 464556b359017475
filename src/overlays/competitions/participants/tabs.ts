import {
  CompetitionParticipantRole as Role,
  CompetitionParticipantStatus as Status,
  CompetitionStatus,
  CompetitionTeamStatus,
} from 'contract';
import i18n from '~/common/i18n';
import type { Competition } from '~/stores/competitions';
import { COMPETITION_PARTICIPANTS_TABS as Tabs } from '../participantSheets';
import { formerPayers, invitedPlayers, isManaging, participantsWith, teamsWith } from './people';

export type TabKey = (typeof Tabs)[keyof typeof Tabs];
export type TeamTabKey = 'your_team' | 'confirmed' | 'pending' | 'withdrawn';

export interface Tab<Key> {
  key: Key;
  title: string;
  /** Something there waits for the organiser's decision. */
  needReviews?: boolean;
}

const { Pending, Withdrawn } = CompetitionTeamStatus;

export const counted = (textKey: string, count: number | string) => `${i18n.s(textKey)} • ${count}`;
const countedIfAny = (textKey: string, count: number) => (count ? counted(textKey, count) : i18n.s(textKey));

const countWithdrawn = (competition: Competition) =>
  teamsWith(competition, Withdrawn).length + formerPayers(competition).length;

/** Once play has begun, only organisers see who did not get in. */
const showsWaiting = (competition: Competition) => competition.isUserAdmin || !competition.hasStarted;

export function tabsOf(competition: Competition): Tab<TabKey>[] {
  const { isSinglePlayer, isUserAdmin, participantMaxCount, participants, status } = competition;
  const count = (role: Role, wanted: Status) => participantsWith(competition, role, wanted).length;
  const staff = participants.filter(({ isAdmin, isReferee }) => isAdmin || isReferee).length;
  const confirmed = competition.confirmedTeams.length;
  const pending = teamsWith(competition, Pending).length;
  const withdrawn = countWithdrawn(competition);
  const invited = invitedPlayers(competition).length;
  const isReviewing = isUserAdmin && status === CompetitionStatus.Open;
  const tabs: (Tab<TabKey> | false)[] = [
    { key: Tabs.Staff, title: counted('CompetitionDetailParticipantsComponent:staff', staff) },
    !isSinglePlayer && {
      key: Tabs.Teams,
      title: countedIfAny('common:teams', confirmed + pending),
      needReviews: isReviewing && pending > 0,
    },
    isSinglePlayer && {
      key: Tabs.Confirmed,
      title: confirmed
        ? counted('meets:confirmed', `${confirmed}/${participantMaxCount}`)
        : i18n.s('meets:confirmed'),
    },
    isSinglePlayer &&
      showsWaiting(competition) && {
        key: Tabs.Pending,
        title: countedIfAny('common:pending', pending),
        needReviews: isReviewing && pending > 0,
      },
    !isSinglePlayer &&
      showsWaiting(competition) && {
        key: Tabs.FreeAgent,
        title: countedIfAny(
          'CompetitionDetailParticipantsComponent:free_agents',
          count(Role.FreeAgent, Status.Approved),
        ),
      },
    {
      key: Tabs.Spectator,
      title: countedIfAny('meets:spectators', count(Role.Spectator, Status.Approved)),
      needReviews: isReviewing && count(Role.Spectator, Status.Requested) > 0,
    },
    isSinglePlayer &&
      withdrawn > 0 && {
        key: Tabs.Withdrawn,
        title: counted('CompetitionTeamDetailOverlay:withdrawn', withdrawn),
      },
    (isManaging(competition) || (competition.isBeforeStart && invited > 0)) && {
      key: Tabs.Invited,
      title: countedIfAny('meets:invited', invited),
    },
  ];
  return tabs.filter((tab) => tab !== false);
}

/** "Your team" stays while it is the selected one, so that it can tell a user that they have none. */
export function teamTabsOf(competition: Competition, selected: TeamTabKey): Tab<TeamTabKey>[] {
  const own = competition.userParticipant;
  const hasOwnTab =
    selected === 'your_team' ||
    own?.role === Role.FreeAgent ||
    competition.teamMembers.some((member) => member.competitionParticipantId === own?.id);
  const withdrawn = countWithdrawn(competition);
  const tabs: (Tab<TeamTabKey> | false)[] = [
    hasOwnTab && { key: 'your_team', title: i18n.s('CompetitionDetailParticipantsComponent:your_team') },
    { key: 'confirmed', title: counted('meets:confirmed', competition.confirmedTeams.length) },
    showsWaiting(competition) && {
      key: 'pending',
      title: counted('meets:pending', teamsWith(competition, Pending).length),
    },
    withdrawn > 0 && {
      key: 'withdrawn',
      title: counted('CompetitionTeamDetailOverlay:withdrawn', withdrawn),
    },
  ];
  return tabs.filter((tab) => tab !== false);
}
