/*
 * Draws one sport as a tile and opens its level sheet when pressed. The user's levels are read
 * from the store inside an observer, so the tile follows a saved change without new props from the
 * grid.
 */
import type { Sport } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import { Colors, SPORT_ICON_MAP } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import { levelName, sportName } from '~/components/sports/sportNames';

interface Props {
  sport: Sport;
  /** The flow in which the sport is chosen. */
  context: string;
}

/** A selectable sport, with the user's level if they already play it. */
export const SportItem = observer(({ sport, context }: Props) => {
  const { sportsLevelsIds } = stores.states.user;
  // The user's level ids span several sports, so the search goes through this sport's levels: with
  // 10 and 11 here and 4 and 11 held, it finds 11. Without a match the tile stays plain and shows
  // no level.
  const selectedLevel = sport.levels.find(({ id }) => sportsLevelsIds.includes(id));
  // The flow travels in the path, so sport 7 during onboarding opens
  // /overlays/manage-sport-levels/7/onboard.
  const onSetLevel = () =>
    stores.services.navigation.post(`/overlays/manage-sport-levels/${sport.id}/${context}`);
  return (
    <Touchable onPress={onSetLevel} style={[styles.tile, selectedLevel && styles.held]}>
      <SvgIcon name={SPORT_ICON_MAP[sport.key]} size={28} />
      <Text size={13} weight={700} align="center" numberOfLines={3}>
        {sportName(sport)}
      </Text>
      {selectedLevel && (
        <Text size={11} weight={500} align="center" keepsSize>
          {levelName(sport, selectedLevel)}
        </Text>
      )}
    </Touchable>
  );
});

/**
 * `held` comes after `tile` in the style list, so its border and background win.
 */
const styles = StyleSheet.create({
  tile: {
    flex: 1,
    minHeight: verticalScale(88),
    alignItems: 'center',
    justifyContent: 'center',
    gap: verticalScale(3),
    paddingVertical: verticalScale(9),
    paddingHorizontal: scale(5),
    borderWidth: scale(1.5),
    borderRadius: scale(16),
    borderColor: Colors.LIGHTGRAY,
    backgroundColor: Colors.WHITE,
  },
  held: { borderWidth: scale(2), borderColor: Colors.YELLOW, backgroundColor: Colors.PALEYELLOW },
});
