import { type PropsWithChildren, useState } from 'react';
import { RefreshControl, ScrollView, StyleSheet } from 'react-native';
import { scale } from '~/components/ui';
import type { MatchesPaneProps } from './panes';
import { Viewport, ViewportContext } from './VirtualRows';

export const CARD_GAP = scale(12);

type Props = PropsWithChildren<Omit<MatchesPaneProps, 'competition'> & { hasCards?: boolean }>;

/** The scrolling body of a pane, with pull to refresh. Focusable, as it may hold no control for the keyboard. */
export const PaneScroll = ({ isRefreshing, onRefresh, hasCards, children }: Props) => {
  const [viewport] = useState(() => new Viewport());
  return (
    <ScrollView
      tabIndex={0}
      onScroll={viewport.onScroll}
      scrollEventThrottle={32}
      style={styles.pane}
      contentContainerStyle={[styles.content, hasCards && styles.cards]}
      refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={onRefresh} />}
    >
      <ViewportContext value={viewport}>{children}</ViewportContext>
    </ScrollView>
  );
};

const styles = StyleSheet.create({
  pane: { flex: 1 },
  content: { flexGrow: 1, paddingBottom: scale(64) },
  cards: { gap: CARD_GAP, paddingHorizontal: scale(12), paddingTop: scale(2) },
});
