/*
 * Shows the round and the court of a match in two cells, each of which opens its own picker. The
 * cells read the match and the pickers write to that same object, so a new choice comes back
 * through the observer and not through local state. Which picker is open is all that is kept here.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { SvgIcon, Text, Touchable } from '~/components/ui';
import type { Meet, MeetMatch } from '~/stores/meets';
import { courtOf, courtWord } from '../courts';
import { MatchPlacePickers, type PlacePicker } from '../MatchPlacePickers';

/** The round and the court of the match that is being edited. */
export const PlaceCells = observer(({ meet, match }: { meet: Meet; match: MeetMatch }) => {
  // One value for both pickers means that they can't be open together; null closes them.
  const [picker, setPicker] = useState<PlacePicker | null>(null);
  const { round, sublocationIdx } = match;
  // A function that returns elements, not a component: a component defined in here would be a new
  // type on each render and remount its cell. Without a value the cell shows the icon and the
  // prompt, otherwise the value and the text for changing it.
  const cell = (kind: PlacePicker, icon: IconName, value: string | null, prompt: string) => (
    <Touchable onPress={() => setPicker(kind)} style={[styles.cell, kind === 'court' && styles.divided]}>
      {value ? (
        <Text type="section" numberOfLines={2}>
          {value}
        </Text>
      ) : (
        <SvgIcon name={icon} size={24} color={Colors.GRAY} />
      )}
      <Text size={13} weight={700} color={Colors.BLUE}>
        {value ? i18n.s('common:change') : prompt}
      </Text>
    </Touchable>
  );
  // The two tests for an empty cell differ. A round of 0 is no round, but 0 is the first court, so
  // the court has to be compared with null or it would look unassigned.
  return (
    <View style={styles.row}>
      {cell(
        'round',
        'ico-round-robin',
        round ? i18n.s('matches:round_with_num', { num: round }) : null,
        i18n.s('matches:set_round'),
      )}
      {cell(
        'court',
        'ico-court',
        sublocationIdx === null ? null : courtOf(meet, sublocationIdx),
        i18n.s('matches:assign_court', { court: courtWord(meet).toLowerCase() }),
      )}
      <MatchPlacePickers meet={meet} match={match} open={picker} onClose={() => setPicker(null)} />
    </View>
  );
});

/**
 * Only the court cell has a left border, which draws a single line between two cells of equal
 * width.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    borderTopWidth: 1,
    borderTopColor: Colors.WHITEGRAY,
    backgroundColor: Colors.WHITE,
  },
  cell: {
    flex: 1,
    minHeight: scale(84),
    alignItems: 'center',
    justifyContent: 'center',
    gap: verticalScale(4),
  },
  divided: { borderLeftWidth: 1, borderLeftColor: Colors.WHITEGRAY },
});
