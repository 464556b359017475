/*
 * Frames one section of the manage sheet as a white card, with an icon, a title that also labels
 * the group, and an optional action.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Fact } from '~/components/details/Fact';
import { Colors, type IconName, scale } from '~/components/ui';

interface Props {
  icon: IconName;
  title: string;
  action?: ReactNode;
  children?: ReactNode;
}

/**
 * Without children the body is left out, so a card with just a title, such as the schedule, gets
 * no extra padding below it.
 */
export const SectionCard = ({ icon, title, action, children }: Props) => (
  <View role="group" aria-label={title} style={styles.card}>
    <Fact icon={icon} text={title} action={action} />
    {children ? <View style={styles.body}>{children}</View> : null}
  </View>
);

const styles = StyleSheet.create({
  card: { borderRadius: scale(16), backgroundColor: Colors.WHITE },
  body: { gap: scale(8), paddingHorizontal: scale(12), paddingBottom: scale(12) },
});
