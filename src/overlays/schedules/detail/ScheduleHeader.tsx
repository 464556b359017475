import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { OverlayHeader, StatusPill } from '~/components/ui';

type Props = Pick<ComponentProps<typeof OverlayHeader>, 'title' | 'buttons' | 'onBack'> & {
  tag: string;
  tagColor: string;
};

/** The schedule's name above a tag that says what the page shows. */
export const ScheduleHeader = ({ tag, tagColor, ...header }: Props) => (
  <>
    <OverlayHeader {...header} showBackButton shadow={false} />
    <View style={styles.tag}>
      <StatusPill label={tag} color={tagColor} />
    </View>
  </>
);

const styles = StyleSheet.create({
  tag: { flexDirection: 'row', justifyContent: 'center' },
});
