/*
 * Shows one row with a name field for each set, plus buttons to remove a set or add another. It
 * edits the caller's array and its items in place and has no change callback, so the array must be
 * observable for the rows to follow.
 */
import { MAX_LENGTH, MOST_SETS, type Sport } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n, { sportText } from '~/common/i18n';
import { BaseStyles, Colors, IconButton, LinkButton, TextInput, verticalScale } from '~/components/ui';

/** Edits the observable list of the sets that each match begins with. */
export const UpsertMatchScoresets = observer(
  ({ sport, sets }: { sport: Sport | undefined; sets: { label: string }[] }) => (
    <View style={styles.list}>
      {sets.map((set, index) => {
        // Counts from 1 and depends on the position alone. If the second of three sets is removed,
        // the third becomes number 2 and takes over that row's key, with its label read from the
        // item.
        const name = `${sportText(sport, 'matches:set_name')} ${index + 1}`;
        // The remove button needs more than one set, so the list cannot be emptied here. The add
        // button disappears at MOST_SETS, and a new set starts with an empty label.
        return (
          <View key={name} style={styles.row}>
            <View style={BaseStyles.flex1}>
              <TextInput
                aria-label={name}
                placeholder={sportText(sport, 'matches:set_name')}
                maxLength={MAX_LENGTH.label}
                value={set.label}
                onChangeText={(text) => (set.label = text)}
              />
            </View>
            {sets.length > 1 && (
              <IconButton
                icon="ico-trash"
                size={18}
                color={Colors.RED}
                label={`${i18n.s('common:remove')}: ${set.label || name}`}
                onPress={() => void sets.splice(index, 1)}
              />
            )}
          </View>
        );
      })}
      {sets.length < MOST_SETS && (
        <LinkButton
          label={sportText(sport, 'matches:add_set')}
          onPress={() => void sets.push({ label: '' })}
          style={styles.add}
        />
      )}
    </View>
  ),
);

const styles = StyleSheet.create({
  list: { gap: verticalScale(8) },
  row: { flexDirection: 'row', alignItems: 'center' },
  add: { alignSelf: 'flex-start' },
});
