import { CompetitionFeeType } from 'contract';
import i18n from '~/common/i18n';
import { audienceText } from '~/components/details/audienceText';
import { levelName, levelRange } from '~/components/sports/sportNames';
import type { Competition } from '~/stores/competitions';

const HOUR = 3600;
const DAY = 24 * HOUR;

export function mostEntriesText({ isSinglePlayer, participantMaxCount: num }: Competition): string {
  const entries = i18n.s(isSinglePlayer ? 'common:num_players' : 'common:num_teams', { num });
  return `${i18n.s('common:max')} ${entries}`;
}

export function teamSizeText({
  isSinglePlayer,
  participantMinSize: min,
  participantMaxSize: max,
}: Competition): string | undefined {
  if (isSinglePlayer) return undefined;
  const players = i18n.s('common:num_players', { num: max });
  return `${min === max ? '' : `${min}-`}${players} ${i18n.s('UpsertCompetitionOverlay:per_team').toLowerCase()}`;
}

export function levelsText({ sport, minSportLevel: min, maxSportLevel: max }: Competition): string {
  if (!sport || (!min && !max)) return i18n.s('common:all_level');
  return levelRange(min && levelName(sport, min), max && levelName(sport, max));
}

export const restrictionsText = (competition: Competition): string =>
  audienceText(competition) || i18n.s('CompetitionDetailsTabComponent:no_player_restrictions');

export function durationText(seconds: number): string {
  if (seconds < DAY)
    return i18n.s('datetime:duration_hours', { duration: Math.round((seconds / HOUR) * 2) / 2 });
  const days = Math.round(seconds / DAY);
  return days % 7
    ? i18n.s('datetime:duration_days', { duration: days })
    : i18n.s('datetime:duration_weeks', { duration: days / 7 });
}

/** The fees that apply. The editor keeps the amounts of fields that it hides, and those must not be asked for. */
export function feeRows(competition: Competition) {
  const { feeType, isSinglePlayer, registrationEarlyBirdDeadline } = competition;
  if (feeType !== CompetitionFeeType.PerParticipant) return [];
  const row = (label: string, early: number | null, regular: number | null) => ({
    label,
    early: registrationEarlyBirdDeadline ? early : null,
    regular,
  });
  const entry = isSinglePlayer ? 'common:player' : 'common:team';
  const rows = [row(entry, competition.feeEarlyBirdAmount, competition.feeAmount)];
  if (!isSinglePlayer)
    rows.push(
      row('meets:free_agent', competition.feeFreeAgentEarlyBirdAmount, competition.feeFreeAgentAmount),
    );
  return rows.filter(({ early, regular }) => early || regular);
}
