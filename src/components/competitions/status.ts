import { CompetitionMatchStatus, CompetitionStatus } from 'contract';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { type Competition, CompetitionUIStatus } from '~/stores/competitions';

/**
 * The number of unplayed matches: those of the user's team, or all for organisers and spectators. Forfeited
 * matches don't count, nor does a team's place in the brackets, which may change until pool play has finished.
 */
export function matchesToGo(competition: Competition): number {
  const { matches, userParticipant, userTeam: team } = competition;
  const { InProgress, Pending } = CompetitionMatchStatus;
  const open = matches.filter(
    ({ isCompleted, isRemoved, status }) =>
      !isRemoved && !isCompleted && (status === InProgress || status === Pending),
  );
  if (!team || userParticipant?.isAdmin) return open.length;
  const own = open.filter(({ team1Id, team2Id }) => team1Id === team.id || team2Id === team.id);
  return own.filter((match) => !match.awaitsPools).length;
}

/** How many matches are left, to play or to run. A team may still get others, as long as there are some. */
export function remainingText(competition: Competition): string {
  const count = matchesToGo(competition);
  if (count) return i18n.s('competitions:num_matches_remaining', { count });
  const isOver = competition.UIStatus === CompetitionUIStatus.Complete;
  return i18n.s(isOver ? 'competitions:all_matches_finalized' : 'competitions:own_matches_finalized');
}

const line = (color: string, key: string, values?: Record<string, number>) => ({
  color,
  text: i18n.s(key, values),
});

/** In hours for the last two days: "in 1 day" would be read as tomorrow. */
export function opensInText(seconds: number): string {
  const hours = Math.trunc(seconds / 60) / 60;
  return hours < 48
    ? i18n.s('CompetitionDetailOverlay:registration_open_in_hours', { hours: Math.ceil(hours) })
    : i18n.s('CompetitionDetailOverlay:registration_open_in_days', { day: Math.ceil(hours / 24) });
}

/** Whether registration is open, or how long until it opens. */
export function registrationLine({ lockRegistration, registrationStart, states }: Competition) {
  if (states.app.isPast(registrationStart - 60))
    return lockRegistration
      ? line(Colors.RED, 'CompetitionDetailOverlay:registration_is_closed')
      : line(Colors.BLUE, 'CompetitionDetailOverlay:registration_is_open');
  const left = registrationStart - states.app.currentTimestamp;
  if (left < 3600) return line(Colors.YELLOW, 'CompetitionDetailOverlay:registration_is_opening_soon');
  return { color: Colors.YELLOW, text: opensInText(left) };
}

/** The line above the competition's name. */
export function statusLine(competition: Competition): { color: string; text: string } | null {
  switch (competition.status) {
    case CompetitionStatus.Draft:
      return line(Colors.BLUE, 'competitions:draft');
    case CompetitionStatus.Open:
      return registrationLine(competition);
    case CompetitionStatus.Started:
      return line(Colors.MEDIUMGREEN, 'CompetitionDetailOverlay:competition_has_started');
    case CompetitionStatus.Ended:
      return line(Colors.GRAY, 'CompetitionDetailOverlay:competition_has_ended');
    case CompetitionStatus.Cancelled:
      return line(Colors.RED, 'CompetitionDetailOverlay:competition_is_cancelled');
    default:
      return null;
  }
}
