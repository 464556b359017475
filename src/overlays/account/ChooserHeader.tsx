/*
 * Lays out the top of a chooser page: the back button, the title, an optional note and the search
 * field, which comes in as children. It holds no state, so the page that uses it owns the search
 * and the navigation. The title goes to PageAnnouncement as well as to the visible heading.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { BackButton, Text, TopSpace } from '~/components/ui';
import { PageAnnouncement } from '~/components/ui/text/announce';

interface Props {
  title: string;
  note?: string;
  onBack: () => void;
  /**
   * Sits opposite the back button. Without it the button stays at the left, as space-between puts
   * a lone child at the start.
   */
  right?: ReactNode;
  /** The search field. */
  children: ReactNode;
}

/** The header of a page with a grid of choices. */
export const ChooserHeader = ({ title, note, onBack, right, children }: Props) => (
  <View style={styles.head}>
    <PageAnnouncement title={title} />
    <TopSpace extraSpace={8} />
    <View style={styles.controls}>
      <BackButton size={24} onPress={onBack} />
      {right}
    </View>
    <Text type="screenTitle" role="heading">
      {title}
    </Text>
    {note && (
      <Text type="body" color={Colors.DARKGRAY}>
        {note}
      </Text>
    )}
    <View style={styles.search}>{children}</View>
  </View>
);

/**
 * The negative margin widens the row of controls into the padding: before scaling it begins 16 -
 * 10 = 6 from the edge, while the texts begin at 16.
 */
const styles = StyleSheet.create({
  head: { paddingHorizontal: scale(16), paddingBottom: verticalScale(12) },
  controls: { flexDirection: 'row', justifyContent: 'space-between', marginHorizontal: -scale(10) },
  search: { marginTop: verticalScale(8) },
});
