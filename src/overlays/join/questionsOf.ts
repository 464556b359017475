import type { Meet } from '~/stores/meets';
import type { UserState } from '~/stores/user';
import { type Requirement, RequirementsModel } from './RequirementsModel';

/** What a meet asks for and the profile lacks. A tee time belongs to the meet, so it is always asked for. */
export function questionsOf(meet: Meet, user: UserState): RequirementsModel {
  const { ageGroup, gender, isGolfTeeTime, slots, sport, userParticipant: own } = meet;
  const hasLevel = sport?.levels.some(({ id }) => user.sportsLevelsIds.includes(id));
  const asked: Record<Requirement, boolean> = {
    sport: sport !== undefined && !hasLevel,
    age_group: ageGroup !== null && user.ageGroup === null,
    gender: gender !== null && user.gender === null,
    golf: isGolfTeeTime,
  };
  const positions = sport?.positions.map(({ id }) => id) ?? [];
  return new RequirementsModel(
    'meet',
    (Object.keys(asked) as Requirement[]).filter((requirement) => asked[requirement]),
    { sportId: meet.sportId },
    {
      sportPositionIds: user.sportPositionIds.filter((id) => positions.includes(id)),
      // The host may have dropped the tee time since.
      slot: slots.find((slot) => slot === own?.slot),
      jersey: own?.jersey,
    },
  );
}
