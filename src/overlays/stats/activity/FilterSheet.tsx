/*
 * Provides the shared body of the filter sheets: a titled list of radio rows, of which one can be
 * picked. A subclass supplies the title, the height and the options. The page that opens the sheet
 * passes the current value and a callback in the route, and picking a row calls back and closes
 * the sheet.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { safeBottomSpace } from '~/common/scaling';
import { Colors, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import { BaseBottomSheet, BottomSheetUI } from '~/components/ui/sheets';

export interface FilterOption<Value> {
  value: Value;
  label: string;
  picture?: ReactNode;
}

/** Chooses one value of a competition's stats filter, and hands it to the route's callback. */
export abstract class FilterSheet<Value> extends BaseBottomSheet<{
  competitionId: string;
  initialValue: Value;
}> {
  protected abstract readonly titleKey: string;
  protected abstract readonly snapPoints: string[];
  /**
   * Values need distinct string forms, because they serve as React keys; null becomes "null". The
   * getter is read on each render, so options can follow the store.
   */
  abstract get options(): FilterOption<Value>[];

  /**
   * Undefined if the store doesn't have the competition, so subclasses must handle that.
   */
  protected get competition() {
    return this.stores.states.competitions.getCompetitionById(this.route.data.competitionId);
  }

  /**
   * Also runs for the value that was already chosen. Closing by other means doesn't call back,
   * which leaves the filter as it was.
   */
  private select(value: Value): void {
    this.route.callback?.(value);
    void this.close();
  }

  override template() {
    const title = i18n.s(this.titleKey);
    return (
      <BottomSheetUI snapPoints={this.snapPoints} bare hasHandle onClose={this.close}>
        <Text type="section" role="heading" style={styles.title}>
          {title}
        </Text>
        <ScrollView contentContainerStyle={styles.list}>
          <View role="radiogroup" aria-label={title}>
            {this.options.map((option) => this.renderOption(option))}
          </View>
        </ScrollView>
      </BottomSheetUI>
    );
  }

  /**
   * The mark follows the value the sheet was opened with, not a new pick, as picking closes the
   * sheet. Strict comparison lets null stand for a choice of its own.
   */
  private renderOption({ value, label, picture }: FilterOption<Value>) {
    const isChosen = value === this.route.data.initialValue;
    return (
      <Touchable
        key={String(value)}
        role="radio"
        aria-checked={isChosen}
        onPress={() => this.select(value)}
        style={styles.row}
      >
        {picture}
        <Text size={15} weight={isChosen ? 800 : 600} style={styles.label}>
          {label}
        </Text>
        {isChosen && <SvgIcon name="ico-checkmark" size={18} color={Colors.BLUE} />}
      </Touchable>
    );
  }
}

const styles = StyleSheet.create({
  title: { paddingHorizontal: scale(16), paddingBottom: scale(10) },
  list: { paddingBottom: safeBottomSpace },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(14),
    minHeight: scale(48),
    paddingHorizontal: scale(16),
    borderTopWidth: 1,
    borderTopColor: Colors.LIGHTERGRAY,
  },
  label: { flex: 1 },
});
