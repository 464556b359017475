import {
  CompetitionParticipantStatus,
  CompetitionStatus,
  isAbandoned,
  mayChangeStatus,
  PICKLEBALL_SPORT_ID,
} from 'contract';
import { type Competition, CompetitionUIStatus } from '~/stores/competitions';
import { canLeaveCompetition } from '../../participantSheets/rules/facts';

export const MenuOption = {
  JoinCompetition: 0,
  SetupFormat: 1,
  ShareCompetition: 2,
  RequestSupport: 3,
  EditDetails: 4,
  EditFormat: 5,
  LockRegistration: 6,
  ReopenRegistration: 7,
  LeaveCompetition: 8,
  ResetCompetition: 9,
  ReportCompetition: 10,
  DownloadScoreSheets: 11,
  PublishCompetition: 12,
  CancelCompetition: 13,
  DeleteCompetition: 14,
  StartComptition: 15,
  DUPRManager: 16,
  ReopenCompetition: 17,
  EndCompetition: 18,
} as const;
export type MenuOptionName = keyof typeof MenuOption;

const PRIORITIES: Partial<Record<MenuOptionName, number>> = {
  DUPRManager: 4,
  LockRegistration: 3,
  ReopenRegistration: 3,
  JoinCompetition: 2,
  SetupFormat: 2,
  StartComptition: 2,
  DownloadScoreSheets: 1,
};

const { Draft, Publishable, Open, OpenLocked, Started, Complete, Ended, Cancelled } = CompetitionUIStatus;

/** The header menu's entries for this user, in the order shown. */
export function menuOptions(
  competition: Competition,
  { isAppAdmin, now }: { isAppAdmin: boolean; now: number },
): MenuOptionName[] {
  const { isUserAdmin: isAdmin, userParticipant: own, status, UIStatus } = competition;
  const [starts, ends] = [competition.startDateTime, competition.endDateTime];
  const is = (...statuses: CompetitionUIStatus[]) => statuses.some((status) => status === UIStatus);
  const isIn = own !== undefined && own.status !== CompetitionParticipantStatus.Declined;
  const shown: Record<MenuOptionName, boolean> = {
    JoinCompetition: !own && status === CompetitionStatus.Open,
    SetupFormat: isAdmin && is(Draft),
    ShareCompetition: true,
    RequestSupport: isAdmin,
    EditDetails: isAdmin && is(Draft, Publishable, Open, OpenLocked),
    EditFormat: isAdmin && is(Publishable, Open, OpenLocked),
    LockRegistration: isAdmin && is(Open),
    ReopenRegistration: isAdmin && is(OpenLocked),
    LeaveCompetition: isIn && is(Draft, Publishable, Open, OpenLocked) && canLeaveCompetition(competition),
    ResetCompetition: isAdmin && is(Started, Complete),
    ReportCompetition: !isAdmin,
    DownloadScoreSheets: competition.matches.length > 0,
    PublishCompetition: isAdmin && is(Publishable),
    CancelCompetition: isAdmin && is(Open, OpenLocked, Started),
    DeleteCompetition:
      (isAdmin && is(Draft, Publishable, Cancelled)) || (isAppAdmin && isAbandoned({ status, starts }, now)),
    StartComptition: isAdmin && is(Open, OpenLocked),
    DUPRManager: competition.sportId === PICKLEBALL_SPORT_ID,
    ReopenCompetition:
      isAdmin && is(Ended) && mayChangeStatus({ status, ends }, CompetitionStatus.Started, now),
    EndCompetition: isAdmin && is(Complete),
  };
  return (Object.keys(MenuOption) as MenuOptionName[])
    .filter((option) => shown[option])
    .toSorted((a, b) => (PRIORITIES[b] ?? 0) - (PRIORITIES[a] ?? 0));
}
