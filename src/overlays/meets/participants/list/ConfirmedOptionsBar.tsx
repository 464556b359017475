/*
 * Shows two pickers that name the current sort order and the details visible on the cards. Both
 * read the tab's display state and only open a panel by name, so the choice itself is made
 * elsewhere and comes back here as a new label.
 */
import { observer } from 'mobx-react-lite';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { SvgIcon, Text, Touchable } from '~/components/ui';
import { courtsWord, sortName, VISIBILITY_TYPE, type VisibilityType } from '../displayTypes';
import type { ParticipantsTab } from '../ParticipantsTab';

const { ShowClubTags, ShowCourts, ShowParticipantTags } = VISIBILITY_TYPE;

/** "Sort: Name" and "Show: level, tags" above the confirmed participants. */
export const ConfirmedOptionsBar = observer(({ tab: { display, sport } }: { tab: ParticipantsTab }) => {
  // Club tags and participant tags share one short label, and courts use the sport's own word in
  // lower case. Other keys form their translation key directly, so each needs a matching text
  // ending in "_short".
  const shortLabel = (key: VisibilityType) => {
    if (key === ShowCourts) return courtsWord(sport).toLowerCase();
    const isTags = key === ShowClubTags || key === ShowParticipantTags;
    return i18n.s(`MeetDetailParticipantsComponent:${isTags ? 'show_tags' : key}_short`);
  };
  // The Set removes the repeat when both kinds of tags are on, so "tags" is listed once. With
  // nothing visible the string is empty, and the picker falls back to a general label.
  const shown = [...new Set(display.visibility.map(shortLabel))].join(', ');
  return (
    <View style={styles.bar}>
      <Picker
        label={i18n.s('MeetDetailParticipantsComponent:sort') + sortName(display.sortType, sport)}
        onPress={() => display.open('sort')}
      />
      <Picker
        label={
          shown
            ? i18n.s('MeetDetailParticipantsComponent:show') + shown
            : i18n.s('MeetDetailParticipantsComponent:visibility')
        }
        onPress={() => display.open('visibility')}
        style={styles.shrinks}
      />
    </View>
  );
});

interface PickerProps {
  label: string;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

const Picker = ({ label, onPress, style }: PickerProps) => (
  <Touchable onPress={onPress} style={[styles.picker, style]}>
    <Text size={12} color={Colors.DARKGRAY} numberOfLines={1} style={styles.shrinks}>
      {label}
    </Text>
    <SvgIcon name="ico-arrow-down-fill" size={9} color={Colors.DARKGRAY} />
  </Touchable>
);

/**
 * The shrinks style is needed on the picker as well as on its text: without both, a long list of
 * details would push past the row instead of being cut to one line.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: scale(16),
    paddingHorizontal: scale(16),
  },
  picker: { flexDirection: 'row', alignItems: 'center', gap: scale(3), minHeight: 44 },
  shrinks: { flexShrink: 1 },
});
