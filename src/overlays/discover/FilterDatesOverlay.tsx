/*
 * Lets the user edit a range of days and a set of day parts on local state, then writes both to
 * the shared filters on confirm. Calendar taps replace the local range and tile taps toggle the
 * local times, so closing the sheet in another way leaves the filters as they were.
 */
import { Times } from 'contract';
import { observableRef, runInAction } from 'mobx';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { getMoment } from '~/common/time';
import { toggled } from '~/common/utilities';
import { type IconName, scale } from '~/components/ui';
import { BaseBottomSheet, BottomSheetUI } from '~/components/ui/sheets';
import { remainingRange } from '~/stores/filters';
import { DateRangePicker } from './DateRangePicker';
import { OptionTile } from './OptionTile';
import { SheetHeader } from './SheetHeader';

/**
 * The tiles appear in this order. Each `Times` value is also part of the translation keys for its
 * label and note.
 */
const OPTIONS: [Times, IconName][] = [
  [Times.Mornings, 'ico-sunrise'],
  [Times.Afternoons, 'ico-sun'],
  [Times.Evenings, 'ico-moon'],
];

/** Picks the days and the parts of the day of the meets list. Nothing is applied before the user confirms. */
export default class FilterDatesOverlay extends BaseBottomSheet {
  /**
   * Fields are initialized from top to bottom, and those below read this one, so it has to stay
   * first.
   */
  private readonly filters = this.stores.states.filters;
  /**
   * Taken once, in the active community's time zone, so the calendar's earliest day and the
   * starting range rest on the same moment while the sheet is open.
   */
  private readonly now = getMoment(this.filters.activeCommunity?.timezone);
  @observableRef accessor selectedTimes = this.filters.times;
  @observableRef accessor dateRange = remainingRange(this.filters.dateRange, this.now);

  onToggle(time: Times): void {
    const times = this.selectedTimes;
    // A new value is assigned because the list starts out as the one read from the filters;
    // editing it in place would bypass the confirm step.
    this.selectedTimes = toggled(times, time);
  }

  readonly onConfirm = () => {
    // One action makes both changes visible together, so observers do not react to new times
    // combined with the old range.
    runInAction(() => {
      this.filters.times = [...this.selectedTimes];
      this.filters.dateRange = this.dateRange;
    });
    void this.close();
  };

  override template() {
    // At least one part of the day has to stay chosen, whereas the range may be null.
    const confirm = {
      label: i18n.s('common:confirm'),
      disabled: !this.selectedTimes.length,
      onPress: this.onConfirm,
    };
    return (
      <BottomSheetUI
        scrollable
        snapPoints={[this.stores.states.ads.thirdParty.hasTopBanner ? '80%' : '70%']}
        onClose={this.close}
        headerComponent={<SheetHeader title={i18n.s('filters:filter.dates')} action={confirm} />}
      >
        <View style={styles.content}>
          <DateRangePicker
            range={this.dateRange}
            minDate={this.now}
            onSelect={(range) => (this.dateRange = range)}
          />
          <View style={styles.times}>
            {OPTIONS.map(([time, icon]) => (
              <OptionTile
                key={time}
                role="checkbox"
                icon={icon}
                label={i18n.s(`filters:${time}`)}
                note={i18n.s(`filters:${time}.description`)}
                isChosen={this.selectedTimes.includes(time)}
                onPress={() => this.onToggle(time)}
              />
            ))}
          </View>
        </View>
      </BottomSheetUI>
    );
  }
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: scale(16), paddingBottom: scale(24) },
  times: { flexDirection: 'row', gap: scale(8), marginTop: scale(10) },
});
