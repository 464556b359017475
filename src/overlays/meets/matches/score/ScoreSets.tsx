/*
 * Lists the sets of a score draft that are not removed, with a ScoreBox for each side and a delete
 * button or a dash between them. Entries and removals change the draft alone; its save sends them
 * later. Whoever may update the score can enter points, while the draft decides separately which
 * sets may be removed.
 */
import { observer } from 'mobx-react-lite';
import { type ComponentRef, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { sportText } from '~/common/i18n';
import { scale } from '~/common/scaling';
import { IconButton, Text } from '~/components/ui';
import { setTitle } from '~/stores/competitions/scores/CompetitionScore';
import { sideNames } from '../sides';
import { ScoreBox } from './ScoreBox';
import type { ScoreDraft } from './ScoreDraft';

/** One row for each set. The list scrolls to a set that was just added. */
export const ScoreSets = observer(({ draft }: { draft: ScoreDraft }) => {
  const { meet, match, canUpdateScore } = draft;
  const list = useRef<ComponentRef<typeof ScrollView>>(null);
  // Counts removed sets too, since they stay in the draft until it is saved. It is a ref because
  // changing it needs no redraw.
  const shownCount = useRef(draft.sets.length);
  // Runs once the content has its new size, so the end of the list includes the new row. Going
  // from 2 sets to 3 scrolls; removing one leaves the count at 3 and doesn't.
  const revealNewSet = () => {
    if (draft.sets.length > shownCount.current) list.current?.scrollToEnd();
    shownCount.current = draft.sets.length;
  };
  const [first, second] = [match.team1, match.team2].map((side) => sideNames(meet, side).join(', '));
  return (
    <ScrollView
      ref={list}
      onContentSizeChange={revealNewSet}
      bounces={false}
      style={styles.list}
      contentContainerStyle={styles.content}
    >
      {draft.sets
        .filter(({ isRemoved }) => !isRemoved)
        .map((set, index) => {
          // The index is taken after filtering, so numbers close up: when the second of three sets
          // is removed, the third becomes the second.
          const name = setTitle(meet.sport, index);
          return (
            <View key={set.id} style={styles.row}>
              <ScoreBox set={set} side="team1Score" label={`${first}, ${name}`} canEdit={canUpdateScore} />
              <View style={styles.middle}>
                {draft.canRemove(set) ? (
                  <IconButton
                    icon="ico-trash"
                    color={Colors.RED}
                    label={`${sportText(meet.sport, 'matches:remove_set')} ${index + 1}`}
                    onPress={() => (set.isRemoved = true)}
                  />
                ) : (
                  <Text aria-hidden size={18} color={Colors.DARKGRAY}>
                    –
                  </Text>
                )}
              </View>
              <ScoreBox set={set} side="team2Score" label={`${second}, ${name}`} canEdit={canUpdateScore} />
            </View>
          );
        })}
    </ScrollView>
  );
});

const styles = StyleSheet.create({
  list: { flexGrow: 0 },
  content: { gap: scale(10), paddingHorizontal: scale(14) },
  row: { flexDirection: 'row' },
  middle: { width: scale(48), alignItems: 'center', justifyContent: 'center' },
});
