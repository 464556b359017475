import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { SvgIcon, Tappable, Text } from '~/components/ui';
import type { ParticipantsTab } from '../ParticipantsTab';
import { FOLDING, type ParticipantsSection } from '../sections';

interface Props {
  tab: ParticipantsTab;
  section: ParticipantsSection;
}

/** "Confirmed • 9/16" */
export function sectionTitle({ meet }: ParticipantsTab, { key, label, count }: ParticipantsSection): string {
  const amount = key === 'confirmed' ? `${count}/${meet.numPlayers}` : count;
  return count ? `${i18n.s(label)} • ${amount}` : i18n.s(label);
}

/** "CONFIRMED • 9/16". It opens the host options, or folds its section. */
export const SectionHeader = observer(({ tab, section }: Props) => {
  const { key } = section;
  const { meet } = tab;
  const isConfirmed = key === 'confirmed';
  const title = sectionTitle(tab, section);
  const isCoach = meet.userParticipant?.isCoach && !tab.isPastCancelled && !tab.isGolf;

  if (isConfirmed && (tab.isHost || isCoach))
    return (
      <Tappable
        aria-label={`${title}, ${i18n.s('common:Options')}`}
        onPress={() => tab.hostOptions.open()}
        style={styles.header}
      >
        <Text type="groupLabel">{title}</Text>
        <SvgIcon name="ico-more" size={18} color={Colors.DARKGRAY} />
      </Tappable>
    );
  if (FOLDING.includes(key)) {
    const isUnfolded = tab.unfolded.includes(key);
    return (
      <Tappable aria-expanded={isUnfolded} onPress={() => tab.onToggleSection(key)} style={styles.header}>
        <Text type="groupLabel">{title}</Text>
        <SvgIcon name={isUnfolded ? 'ico-arrow-down' : 'ico-arrow-right'} size={14} color={Colors.DARKGRAY} />
      </Tappable>
    );
  }
  return (
    <View style={styles.header}>
      <Text type="groupLabel" role="heading">
        {title}
      </Text>
    </View>
  );
});

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: Math.max(44, verticalScale(34)),
    paddingHorizontal: scale(16),
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: Colors.WHITEGRAY,
    backgroundColor: Colors.WHITE,
  },
});
