/*
 * Shows up to two buttons for the sets of a match, one to assign players and one to add a set.
 * Each has its own condition, and if neither holds nothing is rendered, not even the padded row.
 */
import { observer } from 'mobx-react-lite';
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { matchRoles, matchSides } from '~/components/competitions/matchRoles';
import { AsyncAction } from '~/components/forms';
import { Button, scale, verticalScale } from '~/components/ui';
import { hasLineUps, openLineUps } from '../../lineUp/lineUps';
import type { MatchProps } from '../../matches/card/sides';
import { addSet, canAddSet, nextSet } from '../../scoreSets/sets';

/** "Assign" for admins and captains, "Add set" for organisers. */
export const MatchScoreActions = observer(({ competition, match }: MatchProps) => {
  // Memoised so that renders share one action and its state. It is replaced only when another
  // match comes in.
  const add = useMemo(() => new AsyncAction(() => addSet(match)), [match]);
  const mayAdd = matchRoles(competition, match).isOrganizer && canAddSet(match);
  // The side whose line-up opens first. Admins start at side 1, a captain at their own side, for
  // example 2, and anybody else gets undefined and so no assign button.
  const ownSide = competition.isUserAdmin
    ? 1
    : matchSides(competition, match).find(({ isCaptain }) => isCaptain)?.number;
  const mayAssign = ownSide !== undefined && hasLineUps(competition);
  if (!mayAssign && !mayAdd) return null;
  // `as const` keeps the literal types that the button's props require.
  const look = { type: 'blue-stroke', size: 'sm', fullWidth: false, style: styles.button } as const;
  return (
    <View style={styles.row}>
      {mayAssign && (
        <Button
          {...look}
          iconLeft="ico-people"
          label={i18n.s('common:assign')}
          onPress={() => openLineUps(match, ownSide)}
        />
      )}
      {mayAdd && <Button {...look} iconLeft="ico-plus" label={nextSet(match).label} {...add.button()} />}
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: scale(8),
    paddingHorizontal: scale(16),
    paddingTop: verticalScale(10),
    paddingBottom: verticalScale(4),
  },
  button: { flex: 1 },
});
