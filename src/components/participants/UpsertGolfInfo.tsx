/*
 * Draws a row of tee time chips and a text field for the requested caddie. Every tap or keystroke
 * goes out through the callbacks, and the new value shows once the caller passes it back in. How
 * full a slot is comes from the meet's participants on each render, and since the component is an
 * observer, changes to them in the store redraw the chips. `canWait` decides whether a full slot
 * is still open to choice.
 */
import { MAX_LENGTH, PLAYERS_PER_TEE_TIME } from 'contract';
import { observer } from 'mobx-react-lite';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { SideScroll, Tappable, Text, TextInput } from '~/components/ui';
import type { Meet } from '~/stores/meets';
import { isSameSlot, placesTaken, teeTime } from './teeTimes';

interface Props {
  meet: Meet;
  /** In seconds after midnight. */
  teeTime: number | null;
  /** The caddie that the golfer asks for. */
  jersey: string | null;
  /**
   * Gets the slot in seconds after midnight, the same unit as `teeTime`.
   */
  onChangeTeeTime: (slot: number) => void;
  /**
   * Gets the full text after each edit, which is an empty string, not null, once the field is
   * cleared.
   */
  onChangeJersey: (jersey: string) => void;
  /** Allows choosing a full tee time, which puts the golfer on its waitlist. */
  canWait?: boolean;
  style?: StyleProp<ViewStyle>;
  inputStyle?: StyleProp<TextStyle>;
}

/** The tee time and caddie fields. They are controlled: the caller holds and saves the values. */
export const UpsertGolfInfo = observer((props: Props) => {
  // `teeTime` is renamed so that it does not shadow the imported formatter of the same name.
  const {
    meet,
    teeTime: chosen,
    jersey,
    onChangeTeeTime,
    onChangeJersey,
    canWait,
    style,
    inputStyle,
  } = props;
  // Serves as both the visible label and the accessible name of the input, so the two cannot drift
  // apart. The character count beside it is hidden from screen readers.
  const caddie = `${i18n.s('meets:request_caddy')} (${i18n.s('common:optional')})`;
  return (
    <View style={style}>
      <Text type="groupLabel">{i18n.s('meets:pick_tee_time')}</Text>
      <SideScroll
        role="radiogroup"
        aria-label={i18n.s('meets:pick_tee_time')}
        style={styles.chips}
        contentContainerStyle={styles.row}
      >
        {meet.slots.map((slot) => (
          <TeeTimeChip
            key={slot}
            slot={slot}
            isChosen={isSameSlot(slot, chosen)}
            isFull={placesTaken(meet, slot) >= PLAYERS_PER_TEE_TIME}
            canWait={canWait}
            onPress={() => onChangeTeeTime(slot)}
          />
        ))}
      </SideScroll>
      <View style={styles.label}>
        <Text type="groupLabel" style={styles.grows}>
          {caddie}
        </Text>
        <Text type="note" aria-hidden>
          {jersey?.length ?? 0}/{MAX_LENGTH.jersey}
        </Text>
      </View>
      <TextInput
        aria-label={caddie}
        placeholder={i18n.s('meets:request_caddy_number')}
        value={jersey ?? ''}
        maxLength={MAX_LENGTH.jersey}
        onChangeText={onChangeJersey}
        style={inputStyle}
      />
    </View>
  );
});

interface ChipProps {
  slot: number;
  isChosen: boolean;
  /**
   * True once the approved players reach the limit; those on the waitlist do not count.
   */
  isFull: boolean;
  canWait?: boolean;
  onPress: () => void;
}

/**
 * A full slot is disabled and dimmed only without `canWait`; with it, the chip stays tappable and
 * just says that it is full. `isChosen` is independent of this, so a golfer's own slot stays
 * marked even when it is full and cannot be tapped.
 */
const TeeTimeChip = ({ slot, isChosen, isFull, canWait, onPress }: ChipProps) => (
  <Tappable
    role="radio"
    aria-checked={isChosen}
    disabled={isFull && !canWait}
    onPress={onPress}
    style={[styles.chip, isChosen && styles.chosen, isFull && !canWait && styles.full]}
  >
    <Text size={13} weight={isChosen ? 700 : 600}>
      {teeTime(slot)}
      {isFull && ` (${i18n.s('MeetDetailOverlay:tee_time_full').toLowerCase()})`}
    </Text>
  </Tappable>
);

const styles = StyleSheet.create({
  chips: { flexGrow: 0, marginTop: verticalScale(8), marginBottom: verticalScale(16) },
  row: { gap: scale(8) },
  chip: {
    minHeight: scale(36),
    justifyContent: 'center',
    paddingHorizontal: scale(14),
    borderWidth: scale(1),
    borderRadius: scale(24),
    borderColor: Colors.LIGHTGRAY,
    backgroundColor: Colors.WHITE,
  },
  chosen: { borderColor: Colors.GREEN, backgroundColor: Colors.GREEN },
  full: { opacity: 0.5 },
  label: { flexDirection: 'row', alignItems: 'center', marginBottom: verticalScale(8) },
  grows: { flex: 1 },
});
