/*
 * Connects the shared level and position picker to the RequirementsModel, so that each choice
 * lands in the model that the join form later validates and saves.
 */
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { Storage } from '~/common/storage';
import { LevelAndPositions } from '~/components/sports/LevelAndPositions';
import { levelName } from '~/components/sports/sportNames';
import type { RequirementsModel } from './RequirementsModel';

/** Asks for the user's level in the sport, and shows the level of the club or meet. */
export const SportRequirement = observer(({ requirements }: { requirements: RequirementsModel }) => {
  const { context, type } = requirements;
  const sport = Storage.sports.getSportById(context.sportId ?? 0);
  if (!sport) return null;
  // A club for all levels has null here, which matches no level, so the picker gets no note.
  const level = sport.levels.find(({ id }) => id === context.sportLevelId);
  const note = type === 'club' ? 'groups:sport_level.note' : 'meets:sport_level.note';
  return (
    <LevelAndPositions
      sport={sport}
      levelId={requirements.sportLevelId}
      positionIds={requirements.sportPositionIds}
      onLevel={(id) => (requirements.sportLevelId = id)}
      onPosition={requirements.togglePosition}
      note={level && i18n.s(note, { sportLevel: levelName(sport, level) })}
    />
  );
});
