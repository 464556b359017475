/*
 * Shows a golf round's tee times as a grid of cells, each with its time, the places left and one
 * dot per place. The outer component counts and caps the places taken per slot, and TeeTime only
 * draws what it is given. Once the meet is past or cancelled, the number of free places is no
 * longer shown.
 */
import { PLAYERS_PER_TEE_TIME } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { placesTaken, teeTime } from '~/components/participants';
import { Text } from '~/components/ui';
import type { Meet } from '~/stores/meets';
import { Band } from '~/components/details/Band';
import { isPastCancelled } from '../participants/sections';

/** The tee times of a round, and how many golfers still fit into each. */
export const MeetDetailBodyGroupSectionGolfSlotsComponent = observer(({ meet }: { meet: Meet }) => {
  // Without slots the heading would stand over an empty grid.
  if (!meet.isGolfTeeTime || !meet.slots.length) return null;
  return (
    <Band>
      <Text type="item" role="heading">
        {i18n.s('MeetDetailOverlay:tee_times')}
      </Text>
      <View style={styles.grid}>
        {meet.slots.map((slot) => (
          <TeeTime
            key={slot}
            time={teeTime(slot)}
            taken={Math.min(PLAYERS_PER_TEE_TIME, placesTaken(meet, slot))}
            isOpen={!isPastCancelled(meet)}
          />
        ))}
      </View>
    </Band>
  );
});

/**
 * taken must lie between 0 and PLAYERS_PER_TEE_TIME; the caller's Math.min keeps the upper bound.
 */
interface TeeTimeProps {
  time: string;
  taken: number;
  isOpen: boolean;
}

const TeeTime = ({ time, taken, isOpen }: TeeTimeProps) => {
  // The equality relies on that cap. If the limit were 4 and 5 places were taken, the cap gives 4
  // and the cell reads full; uncapped, it would show -1 places left.
  const isFull = taken === PLAYERS_PER_TEE_TIME;
  // Dots fill from the left: with 1 place taken only index 0 is solid, and the others are dashed.
  // In a closed meet the text of a cell that is not full is false, which renders nothing, but its
  // flex still holds the dots at the right edge.
  return (
    <View style={[styles.cell, isFull && styles.full]}>
      <Text size={15} weight={800}>
        {time}
      </Text>
      <View style={styles.places}>
        <Text type="note" weight={isFull ? 700 : 500} style={styles.words}>
          {isFull
            ? i18n.s('MeetDetailOverlay:tee_time_full')
            : isOpen && i18n.s('MeetCard:txt_spot_left', { num: PLAYERS_PER_TEE_TIME - taken })}
        </Text>
        {Array.from({ length: PLAYERS_PER_TEE_TIME }, (_, place) => (
          <View key={place} style={[styles.place, place < taken ? styles.taken : styles.open]} />
        ))}
      </View>
    </View>
  );
};

/**
 * A basis of 45% fits two cells in a row but not three, and flexGrow stretches them over the rest.
 * A last odd cell therefore takes the full width.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(8), marginTop: verticalScale(10) },
  cell: {
    flexGrow: 1,
    flexBasis: '45%',
    paddingVertical: scale(10),
    paddingHorizontal: scale(12),
    borderRadius: scale(12),
    backgroundColor: Colors.LIGHTBLUE,
  },
  full: { backgroundColor: Colors.WHITEGRAY },
  places: { flexDirection: 'row', alignItems: 'center', gap: scale(3), marginTop: scale(5) },
  words: { flex: 1 },
  place: { width: scale(8), height: scale(8), borderRadius: scale(4) },
  taken: { backgroundColor: Colors.DARKBLUE },
  open: {
    borderWidth: scale(1.2),
    borderStyle: 'dashed',
    borderColor: Colors.GRAY,
    backgroundColor: Colors.WHITE,
  },
});
