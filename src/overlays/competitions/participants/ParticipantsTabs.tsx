/*
 * Draws the two rows of tabs above the lists: the main tabs as pills, and the team sub-tabs as
 * plain words. Neither row keeps a selection of its own. A press goes to the model, whose derived
 * active key then comes back to set the highlight and the scroll position.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { useScrollToActive } from '~/components/ui/tabs/useScrollToActive';
import { Colors, scale, SideScroll, Tappable, Text } from '~/components/ui';
import type { ParticipantsModel } from './ParticipantsModel';

/** How much of the previous tab stays in view. */
const INSET = scale(110);

/**
 * The highlight follows tabActive and not the last key pressed, because the model falls back to
 * Teams or Confirmed when the selected tab no longer exists.
 */
export const ParticipantsTabs = observer(({ model }: { model: ParticipantsModel }) => {
  // Each tab reports its layout under its key through measure, which must use the same keys as the
  // active value passed here.
  const [scroller, measure] = useScrollToActive(model.tabActive, INSET);
  return (
    <SideScroll ref={scroller} role="tablist" style={styles.strip} contentContainerStyle={styles.pills}>
      {model.tabs.map(({ key, title, needReviews }) => {
        // Selection is also exposed through aria-selected, since colour alone would not reach a
        // screen reader; the review dot likewise gets words in the label.
        const isActive = key === model.tabActive;
        return (
          <Tappable
            key={key}
            role="tab"
            aria-selected={isActive}
            aria-label={needReviews ? `${title}, ${i18n.s('common:review')}` : undefined}
            onLayout={measure(key)}
            onPress={() => model.onChangeTab(key)}
            style={[styles.pill, isActive && styles.activePill]}
          >
            <Text size={12.5} color={isActive ? Colors.WHITE : Colors.BLACK}>
              {title}
            </Text>
            {needReviews && <View style={styles.dot} />}
          </Tappable>
        );
      })}
    </SideScroll>
  );
});

/**
 * Presses call show instead of onChangeTab, since a sub-tab is stored separately and show sets it
 * together with the Teams tab.
 */
export const TeamTabs = observer(({ model }: { model: ParticipantsModel }) => {
  const [scroller, measure] = useScrollToActive(model.teamTab, INSET);
  return (
    <SideScroll
      ref={scroller}
      role="tablist"
      style={[styles.strip, styles.teamStrip]}
      contentContainerStyle={styles.words}
    >
      {model.teamTabs.map(({ key, title }) => {
        // Compared with the resolved teamTab, so a wanted sub-tab that is not in the list does not
        // count as active.
        const isActive = key === model.teamTab;
        return (
          <Tappable
            key={key}
            role="tab"
            aria-selected={isActive}
            onLayout={measure(key)}
            onPress={() => model.show(key)}
            style={styles.word}
          >
            <Text size={13} weight={isActive ? 800 : 600} color={isActive ? Colors.BLUE : Colors.DARKGRAY}>
              {title}
            </Text>
          </Tappable>
        );
      })}
    </SideScroll>
  );
});

/**
 * Both strips refuse to grow or shrink, which leaves the remaining height of the pane to the list.
 */
const styles = StyleSheet.create({
  strip: { flexGrow: 0, flexShrink: 0 },
  pills: { gap: scale(8), paddingHorizontal: scale(16), paddingVertical: scale(10) },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(6),
    minHeight: scale(32),
    paddingHorizontal: scale(12),
    borderRadius: scale(24),
    borderWidth: scale(1),
    borderColor: Colors.LIGHTGRAY,
    backgroundColor: Colors.WHITE,
  },
  activePill: { borderColor: Colors.BLUE, backgroundColor: Colors.BLUE },
  dot: {
    width: scale(8),
    height: scale(8),
    borderRadius: scale(4),
    backgroundColor: Colors.RED,
    boxShadow: `0 0 0 ${scale(1)}px ${Colors.WHITE}`,
  },
  teamStrip: { borderBottomWidth: 1, borderColor: Colors.LIGHTERGRAY, backgroundColor: Colors.WHITE },
  words: { paddingHorizontal: scale(8) },
  word: { minHeight: 44, justifyContent: 'center', paddingHorizontal: scale(8) },
});
