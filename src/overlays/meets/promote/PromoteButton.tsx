/*
 * Draws the submit button of the promotion form from the observable state of a `Promotion`, which
 * also does the work after a press. Enabled and disabled presses both run `promote`, since that
 * method itself decides whether to send, to mark missing settings or to report a problem.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { Button, Text } from '~/components/ui';
import type { Promotion } from './Promotion';

/** Shows the estimated reach. While the form is incomplete, a press shows what is missing. */
export const PromoteButton = observer(({ promotion }: { promotion: Promotion }) => {
  // `promote` can be destructured because it is an arrow function property, bound to its instance.
  // A reach of 0 is shown as 0, since `??` replaces only null and undefined, but it still makes
  // `canPromote` false.
  const { canPromote, isComplete, isPromoting, promote, reach } = promotion;
  return (
    <Button
      disabled={!canPromote}
      isBusy={isPromoting}
      onPress={promote}
      onDisabledPress={isPromoting ? undefined : promote}
    >
      <View style={styles.row}>
        <Text size={18} color={Colors.WHITE}>
          {i18n.s('common:promote')}
        </Text>
        <View style={styles.reach}>
          <Text size={14} weight={700} color={Colors.WHITE}>
            {i18n.s('common:num_players', { num: isComplete ? (reach ?? '?') : '?' })}
          </Text>
        </View>
      </View>
    </Button>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(16) },
  reach: {
    paddingHorizontal: scale(12),
    paddingVertical: scale(3),
    borderRadius: scale(24),
    backgroundColor: 'rgba(255, 255, 255, 0.2)',
  },
});
