import type { Sport } from 'contract';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { RadioGroup } from '~/components/forms';
import { ChoicePill, Text } from '~/components/ui';
import { levelName, positionName, sportName } from './sportNames';

interface Props {
  sport: Sport;
  levelId: number | null;
  positionIds: readonly number[];
  onLevel: (id: number) => void;
  onPosition: (id: number) => void;
  /** A hint below the first question. */
  note?: string;
}

/** The fields for a player's level and positions in a sport. */
export const LevelAndPositions = ({ sport, levelId, positionIds, onLevel, onPosition, note }: Props) => (
  <View style={styles.questions}>
    <View>
      <Text type="section">
        {i18n.s('common:sport_level.prompt', { sport: sportName(sport) })}
        <Text type="section" color={Colors.RED}>
          {' *'}
        </Text>
      </Text>
      {note && <Text type="note">{note}</Text>}
      <RadioGroup
        label={i18n.s('common:sport_level.prompt', { sport: sportName(sport) })}
        heading="none"
        options={sport.levels.map((level) => ({ value: level.id, label: levelName(sport, level) }))}
        value={levelId}
        onChange={onLevel}
        optionsStyle={styles.pills}
      />
    </View>
    {sport.positions.length > 0 && (
      <View role="group" aria-label={i18n.s('common:sport_position.prompt')}>
        <Text type="section">{i18n.s('common:sport_position.prompt')}</Text>
        <View style={styles.pills}>
          {sport.positions.map((position) => (
            <ChoicePill
              key={position.id}
              isOneOfMany
              label={positionName(sport, position)}
              isChosen={positionIds.includes(position.id)}
              onPress={() => onPosition(position.id)}
            />
          ))}
        </View>
      </View>
    )}
  </View>
);

const styles = StyleSheet.create({
  questions: { gap: verticalScale(18) },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(8), marginTop: verticalScale(10) },
});
