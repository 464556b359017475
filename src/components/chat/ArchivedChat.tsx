/*
 * Centres an EmptyState on a white page: the caller supplies picture, title and text, while the
 * picture width stays fixed at 140.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { EmptyState } from '~/components/ui';

/** Replaces the chat of an activity that ended long ago. */
export const ArchivedChat = (
  props: Pick<ComponentProps<typeof EmptyState>, 'picture' | 'title' | 'text'>,
) => (
  <View style={styles.page}>
    <EmptyState {...props} pictureWidth={140} />
  </View>
);

/**
 * Without `flex: 1` there is no spare height to centre in.
 */
const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center', backgroundColor: Colors.WHITE },
});
