/*
 * Shows the points of one side in one set, with buttons and a prompt for those who may edit. Every
 * entry goes to the shared SetDraft, by step or by enter, and the box redraws from what the draft
 * then returns. It keeps no points of its own, so both boxes of a set stay in line.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { Tappable, Text, Touchable } from '~/components/ui';
import { Announcement } from '~/components/ui/text/Announcement';
import stores from '~/stores';
import type { ScoreSide, SetDraft } from './SetDraft';

interface Props {
  set: SetDraft;
  side: ScoreSide;
  /** The side and the set, for screen readers. */
  label: string;
  canEdit: boolean;
}

/**
 * Starts from the current points, or from an empty field when the side has none. The answer goes
 * to the same set object that was there when the prompt opened.
 */
function promptForScore(set: SetDraft, side: ScoreSide): void {
  stores.services.app.ui.ask({
    title: i18n.s('matches:input_score'),
    numeric: true,
    value: String(set[side] ?? ''),
    // Without a number it enters 0, since many football matches end 0–0.
    onAnswer: (typed) => set.enter(side, typed),
  });
}

/** The points of one side in one set. A dash, until somebody has scored the set. */
export const ScoreBox = observer(({ set, side, label, canEdit }: Props) => {
  const points = set[side] ?? 0;
  // Depends on the whole set: once one side has 3, the other shows 0 instead of a dash.
  const shown = set.hasValue ? points : '–';
  // Strictly more, so at 5–5 neither box is highlighted.
  const isAhead = points > (set[side === 'team1Score' ? 'team2Score' : 'team1Score'] ?? 0);
  const number = (
    <Text
      size={48}
      weight={set.hasValue ? 900 : 500}
      color={set.hasValue ? Colors.BLACK : Colors.DARKGRAY}
      align="center"
      numberOfLines={1}
      keepsSize
      style={styles.number}
    >
      {shown}
    </Text>
  );
  // The draft stops at 0. On an unscored set, minus therefore enters 0, and both dashes turn into
  // zeros.
  const step = (delta: number, sign: string, text: string) => (
    <Tappable
      aria-label={`${i18n.s(text)}: ${label}`}
      onPress={() => set.step(side, delta)}
      style={styles.step}
    >
      <Text size={24} weight={500} align="center" color={Colors.BLUE} selectable={false}>
        {sign}
      </Text>
    </Tappable>
  );
  return (
    <View style={[styles.box, isAhead && styles.ahead]}>
      {canEdit && <Announcement text={`${label}: ${points}`} />}
      {canEdit ? (
        <>
          {step(1, '+', 'MeetMatches:add_point')}
          <Touchable aria-label={`${label}: ${shown}`} onPress={() => promptForScore(set, side)}>
            {number}
          </Touchable>
          {step(-1, '−', 'MeetMatches:remove_point')}
        </>
      ) : (
        number
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  box: {
    flex: 1,
    minHeight: scale(96),
    justifyContent: 'center',
    borderRadius: scale(16),
    backgroundColor: Colors.LIGHTPURPLE,
  },
  ahead: { backgroundColor: Colors.PALEBLUE },
  number: { lineHeight: scale(52) },
  step: { minHeight: 44, justifyContent: 'center', borderRadius: scale(16) },
});
