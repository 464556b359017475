/*
 * Lays out participants in wrapping cells with a picture, a name and, on request, a level. With
 * selection each cell becomes a check box that reports the id pressed, while the chosen ids stay
 * with the caller, who passes them back in. Without it the same contents sit in plain views.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { displayName, sportLevelOf } from '~/components/participants';
import { shortName } from '~/components/players/TileName';
import { Tappable, Text } from '~/components/ui';
import type { Meet, MeetParticipant } from '~/stores/meets';
import { ParticipantPicture } from '../participants/ParticipantPicture';
import { shortLevelName } from './skill';

interface Props {
  meet: Meet;
  players: readonly MeetParticipant[];
  size: number;
  /**
   * Sets the cell width as a share of the row: 4 gives 25% and 5 gives 20%. Above 4 the full name
   * is shown in place of the short one.
   */
  columns?: number;
  /**
   * Has an effect only when the meet has a sport and a level is found for the player.
   */
  showLevel?: boolean;
  /** Makes each player a check box. */
  selection?: { ids: readonly number[]; disabledIds?: readonly number[]; onToggle: (id: number) => void };
}

/** Faces with names. It does not scroll by itself. */
export const PlayerGrid = observer(({ meet, players, size, columns = 4, showLevel, selection }: Props) => (
  <View style={styles.grid}>
    {players.map((player) => {
      const name = displayName(meet, player);
      const isSelected = selection?.ids.includes(player.id) ?? false;
      // Stays undefined without selection or disabledIds, which leaves the cell enabled. It is
      // independent of isSelected, so a disabled player who is among the ids keeps the ring.
      const isDisabled = selection?.disabledIds?.includes(player.id);
      const level = showLevel ? sportLevelOf(meet.sport, player) : undefined;
      // The const assertion keeps the width typed as a percentage; React Native's style types
      // don't accept a plain string there.
      const style = [styles.cell, { width: `${100 / columns}%` as const }, isDisabled && styles.faded];
      const content = (
        <>
          <View style={[styles.face, isSelected && styles.ring]}>
            <ParticipantPicture participant={player} startDateTime={meet.startDateTime} size={size} />
          </View>
          <Text
            size={11.5}
            weight={700}
            align="center"
            numberOfLines={4}
            color={isSelected ? Colors.BLUE : Colors.BLACK}
          >
            {/* Players of one given name have to differ, also where a short name doesn't fit. */}
            {columns > 4 ? name : shortName(name)}
          </Text>
          {level && meet.sport && (
            <Text size={10} weight={500} align="center" numberOfLines={2} color={Colors.DARKGRAY}>
              {shortLevelName(meet.sport, level)}
            </Text>
          )}
        </>
      );
      // The key belongs on the outer element of either branch, as that is what the list holds.
      return selection ? (
        <Tappable
          key={player.id}
          role="checkbox"
          aria-checked={isSelected}
          disabled={isDisabled}
          onPress={() => selection.onToggle(player.id)}
          style={style}
        >
          {content}
        </Tappable>
      ) : (
        <View key={player.id} style={style}>
          {content}
        </View>
      );
    })}
  </View>
));

/**
 * The ring is drawn as a shadow, which takes no room in the layout, so a face doesn't shift when
 * it is selected. White covers the inner 2 units and leaves blue visible from 2 to 4.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  cell: {
    alignItems: 'center',
    paddingHorizontal: scale(1),
    paddingVertical: scale(6),
    borderRadius: scale(8),
  },
  faded: { opacity: 0.25 },
  face: { marginBottom: verticalScale(5), borderRadius: scale(50) },
  ring: { boxShadow: `0 0 0 ${scale(2)}px ${Colors.WHITE}, 0 0 0 ${scale(4)}px ${Colors.BLUE}` },
});
