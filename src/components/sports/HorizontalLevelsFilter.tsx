import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Storage } from '~/common/storage';
import { ChoicePill, scale, SideScroll, verticalScale } from '~/components/ui';
import { levelName } from './sportNames';

interface Props {
  sportId: number;
  initialSelectedLevelId?: number | null;
  /** Null: all levels. */
  onChangeLevel: (id: number | null) => void;
}

/** A sport's levels as chips. At most one is chosen; a second tap clears it. */
export function HorizontalLevelsFilter({ sportId, initialSelectedLevelId = null, onChangeLevel }: Props) {
  const [selectedId, setSelectedId] = useState(initialSelectedLevelId);
  const sport = Storage.sports.getSportById(sportId);
  const toggle = (id: number) => {
    const next = id === selectedId ? null : id;
    setSelectedId(next);
    onChangeLevel(next);
  };
  return (
    <SideScroll style={styles.strip} contentContainerStyle={styles.chips}>
      {sport?.levels.map((level) => (
        <ChoicePill
          key={level.id}
          isOneOfMany
          label={levelName(sport, level)}
          isChosen={level.id === selectedId}
          onPress={() => toggle(level.id)}
        />
      ))}
    </SideScroll>
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0, flexShrink: 0 },
  chips: { gap: scale(8), paddingVertical: verticalScale(10), paddingHorizontal: scale(16) },
});
