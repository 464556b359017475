/*
 * Lists the sets of one match in a bottom sheet where they can be renamed, removed and added.
 * Typed names collect in an observable map keyed by set id, while the match itself is read from
 * the store. Saving compares the two and sends a request for each name that differs. Adding and
 * removing act at once and leave the typed names alone.
 */
import { MAX_LENGTH } from 'contract';
import { observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import i18n, { sportText } from '~/common/i18n';
import { AsyncAction } from '~/components/forms';
import { Button, Colors, IconButton, scale, TextInput, verticalScale } from '~/components/ui';
import { BaseBottomSheet, BottomSheetUI } from '~/components/ui/sheets';
import { addSet, askToRemoveSet, canAddSet, nextSet, renameSet, setName, setsInOrder } from './sets';
import { SheetHeader } from './SheetHeader';

/** Names, adds and removes the sets of a match. Only the names wait for "Save". */
export default class ManageScoreSetsOverlay extends BaseBottomSheet<{
  competitionId: string;
  matchId: string;
}> {
  /** What was typed, by set id. */
  private readonly scoreSetNames = observable.map<string, string>();

  /**
   * Found again from the route's ids at each access, so it follows the store. It is undefined when
   * the competition or the match is not there, and the sheet then lists no sets.
   */
  private get match() {
    const { competitionId, matchId } = this.route.data;
    return this.stores.states.competitions
      .getCompetitionById(competitionId)
      ?.matches.find(({ id }) => id === matchId);
  }

  /**
   * Goes through the match's current sets rather than the map, so a name typed for a set that has
   * since been removed is ignored.
   */
  private readonly save = new AsyncAction(async () => {
    const requests = (this.match?.scores ?? []).flatMap((set) => {
      // Undefined means the field was never touched. Typing " Final " over the label "Final" trims
      // to the same text and sends nothing, whereas clearing it gives an empty name, which differs
      // and is sent.
      const name = this.scoreSetNames.get(set.id)?.trim();
      return name === undefined || name === (set.label ?? '') ? [] : renameSet(set, name);
    });
    // With no requests `every` is true, so saving without changes just closes the sheet. If one
    // request fails the sheet stays open with the typed names still in place.
    if ((await Promise.all(requests)).every(({ isSuccess }) => isSuccess)) await this.close();
  });

  /**
   * Does nothing when the match is missing.
   */
  private readonly add = new AsyncAction(() => this.match && addSet(this.match));

  override template() {
    const sets = this.match ? setsInOrder(this.match) : [];
    const sport = this.match?.reference?.sport;
    // Each input shows the typed text, else the stored label, else nothing. Because `??` lets an
    // empty string through, a cleared field stays empty and shows the default label as its
    // placeholder instead of jumping back to the old name.
    return (
      <BottomSheetUI
        scrollable
        snapPoints={['80%']}
        onClose={this.close}
        headerComponent={
          <SheetHeader
            title={sportText(sport, 'matches:manage_scoresets')}
            label={i18n.s('common:save')}
            action={this.save}
          />
        }
      >
        <View style={styles.list}>
          {sets.map((set) => (
            <View key={set.id} style={styles.row}>
              <TextInput
                aria-label={`${sportText(sport, 'matches:set_name')}: ${set.defaultLabel}`}
                placeholder={set.defaultLabel}
                value={this.scoreSetNames.get(set.id) ?? set.label ?? ''}
                maxLength={MAX_LENGTH.label}
                onChangeText={(text) => this.scoreSetNames.set(set.id, text)}
                style={styles.name}
              />
              <IconButton
                icon="ico-trash"
                size={18}
                color={Colors.RED}
                label={`${sportText(sport, 'matches:remove_set')}: ${setName(set)}`}
                onPress={() => askToRemoveSet(set)}
              />
            </View>
          ))}
          {this.match && canAddSet(this.match) && (
            <Button
              size="sm"
              type="blue-stroke"
              iconLeft="ico-plus"
              label={nextSet(this.match).label}
              {...this.add.button()}
            />
          )}
        </View>
      </BottomSheetUI>
    );
  }
}

const styles = StyleSheet.create({
  list: {
    gap: verticalScale(10),
    padding: scale(16),
    paddingTop: scale(6),
    paddingBottom: verticalScale(48),
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(4) },
  name: { flex: 1, width: 'auto', minWidth: 0 },
});
