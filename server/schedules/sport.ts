import { Language, sportsById } from '../../contract/index.ts';
import { users } from '../core/data/users.ts';
import { clubs } from '../groups/index.ts';
import { consistent, formatOf, defaultName } from '../meets/index.ts';
import { schedules, type Schedule } from './stored.ts';

const hasFormat = (sportId: number, formatId: number) =>
  sportsById.get(sportId)!.formats.some(({ id }) => id === formatId);

/** The name of the first host is part of the default name of a schedule. */
export const defaultNameOf = (
  { participants, sport_format_id }: Pick<Schedule, 'participants' | 'sport_format_id'>,
  sportId: number,
  language: Language,
): string =>
  defaultName(
    sportId,
    sport_format_id,
    users.get(participants.find(({ is_host }) => is_host)?.reference_id ?? 0),
    language,
  );

/** After the club has changed its sport, its schedules take the new sport's usual format. */
export function inSportOfClub(schedule: Schedule): Schedule {
  const { sport_id } = clubs.get(schedule.context_id)!;
  if (hasFormat(sport_id, schedule.sport_format_id)) return schedule;
  const format = formatOf(sport_id, null);
  const next = { ...schedule, sport_format_id: format.id };
  const formerSport = [...sportsById.keys()].find((id) => hasFormat(id, schedule.sport_format_id));
  const language = Object.values(Language).find(
    (each) => formerSport != null && schedule.name === defaultNameOf(schedule, formerSport, each),
  );
  const settings = {
    ...next,
    name: language ? defaultNameOf(next, sport_id, language) : schedule.name,
    num_players: format.default_player_count,
    slots: [schedule.start_time],
    // Levels belong to a sport.
    min_sport_level_value: null,
    max_sport_level_value: null,
    sport_level_basis: null,
  };
  return schedules.patch(schedule.id, consistent(sport_id, settings));
}
