import type { PropsWithChildren } from 'react';
import { RefreshControl, ScrollView, StyleSheet } from 'react-native';
import { scale } from '~/components/ui';
import type { MatchesPaneProps } from './panes';

type Props = PropsWithChildren<Omit<MatchesPaneProps, 'competition'> & { hasCards?: boolean }>;

/** The scrolling body of a pane, with pull to refresh. Focusable, as it may hold no control for the keyboard. */
export const PaneScroll = ({ isRefreshing, onRefresh, hasCards, children }: Props) => (
  <ScrollView
    tabIndex={0}
    style={styles.pane}
    contentContainerStyle={[styles.content, hasCards && styles.cards]}
    refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={onRefresh} />}
  >
    {children}
  </ScrollView>
);

const styles = StyleSheet.create({
  pane: { flex: 1 },
  content: { flexGrow: 1, paddingBottom: scale(64) },
  cards: { gap: scale(12), paddingHorizontal: scale(12), paddingTop: scale(2) },
});
