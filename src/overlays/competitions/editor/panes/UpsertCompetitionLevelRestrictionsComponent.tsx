/*
 * Offers the sport's levels twice, as a minimum and as a maximum. Each tap goes to `panes`, which
 * keeps the two in order, and the new minimum comes back to the second list as its lowest choice.
 * That list then disables the levels below it and scrolls to it. The scroll needs the positions
 * that the pills report on layout, so each list remembers them by level id.
 */
import type { Sport, SportLevel } from 'contract';
import { observer } from 'mobx-react-lite';
import { type ComponentRef, useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { levelName } from '~/components/sports/sportNames';
import { ChoicePill, scale, SideScroll, Text, verticalScale } from '~/components/ui';
import type { PaneValues } from './PaneValues';

export const UpsertCompetitionLevelRestrictionsComponent = observer(({ panes }: { panes: PaneValues }) => {
  const {
    draft: { sport },
    minLevel,
    maxLevel,
  } = panes;
  // Levels belong to a sport, so there is nothing to choose from without one.
  if (!sport) return null;
  return (
    <>
      <LevelList
        title={i18n.s('common:min_level')}
        sport={sport}
        selectedId={minLevel}
        onSelect={panes.onChangeMinLevel}
      />
      <LevelList
        title={i18n.s('common:max_level')}
        sport={sport}
        selectedId={maxLevel}
        lowest={panes.level(minLevel)}
        onSelect={panes.onChangeMaxLevel}
      />
    </>
  );
});

interface ListProps {
  title: string;
  sport: Sport;
  /**
   * Null selects no pill, which means that this side has no limit.
   */
  selectedId: number | null;
  /** Lower levels are disabled, and the list scrolls past them. */
  lowest?: SportLevel;
  onSelect: (level: SportLevel) => void;
}

function LevelList({ title, sport, selectedId, lowest, onSelect }: ListProps) {
  const list = useRef<ComponentRef<typeof ScrollView>>(null);
  // Kept in a ref because positions arrive through layout events and must not cause a render of
  // their own.
  const offsets = useRef(new Map<number, number>());

  useEffect(() => {
    // Undefined without a minimum, or while its pill has not been measured, and the list then
    // stays where it is. Zero is a valid position, hence the check against undefined.
    const x = lowest && offsets.current.get(lowest.id);
    if (x !== undefined) list.current?.scrollTo({ x: x - LEAD });
  }, [lowest]);

  const onMeasure = (id: number, x: number) => {
    // Only the first measurement of the selected pill scrolls, and without animation, so the list
    // starts at the choice. Later layouts just update the position and do not pull the list away
    // from the user.
    if (id === selectedId && !offsets.current.has(id))
      list.current?.scrollTo({ x: x - LEAD, animated: false });
    offsets.current.set(id, x);
  };
  return (
    <View role="radiogroup" aria-label={title} style={styles.group}>
      <Text type="groupLabel">{title}</Text>
      <SideScroll ref={list} style={styles.list} contentContainerStyle={styles.pills}>
        {sport.levels.map((level) => (
          <View key={level.id} onLayout={({ nativeEvent }) => onMeasure(level.id, nativeEvent.layout.x)}>
            <ChoicePill
              label={levelName(sport, level)}
              isChosen={level.id === selectedId}
              disabled={lowest && level.value < lowest.value}
              onPress={() => onSelect(level)}
            />
          </View>
        ))}
      </SideScroll>
    </View>
  );
}

/** Keeps the end of the previous pill in view, which shows that the list scrolls. */
const LEAD = scale(40);

const styles = StyleSheet.create({
  group: { gap: verticalScale(8) },
  list: { marginHorizontal: -scale(16) },
  pills: { gap: scale(8), paddingHorizontal: scale(16) },
});
