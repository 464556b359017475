/*
 * Switches the recording of timings on and off, lists what was recorded and sends it as feedback.
 * Timings holds the switch, the entries and their order; the pane keeps just the chosen sort in
 * its own state and hands it over in an effect. The list is mounted only while tracking is on, yet
 * clearing and sending are offered in both states. The report is built from the same entries that
 * the list shows, in the order they have at that moment.
 */
import { FeedbackCategory } from 'contract';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { DEV_SORT_TYPES, type DevSortType, type PerformanceMark, Timings } from '~/common/timings';
import { FlashList, IconButton, SwitchBar, Text, Touchable } from '~/components/ui';
import stores from '~/stores';

/**
 * Pairs of label and value. The label is the key in DEV_SORT_TYPES, so the same pairs fill the
 * action sheet and give the text for the current choice.
 */
const SORTS = Object.entries(DEV_SORT_TYPES);

/** The recorded timings. The pane itself is not measured: each entry would re-render it and add another. */
export const TimingsPane = observer(() => {
  const [sortBy, setSortBy] = useState<DevSortType>(DEV_SORT_TYPES.Time);
  // Runs after the first render too, so the default order reaches Timings as soon as the pane
  // opens. React treats a returned function as a cleanup, so sortBy must return either nothing or
  // one.
  useEffect(() => Timings.sortBy(sortBy), [sortBy]);
  const isOn = Boolean(Timings.isTrackTiming);
  const { ui } = stores.services.app;

  const chooseSort = () =>
    ui.showActionSheet({
      title: 'Sort by',
      options: SORTS.map(([text, value]) => ({
        text,
        selected: value === sortBy,
        action: () => setSortBy(value),
      })),
    });
  const showOptions = () =>
    ui.showActionSheet({
      title: 'Options',
      options: [
        { text: 'Clear list', action: () => Timings.reset() },
        { text: 'Send report', action: () => void sendReport() },
      ],
    });

  return (
    <View style={styles.pane}>
      <View style={styles.row}>
        <Text size={14} weight={500} color={isOn ? Colors.BLUE : Colors.BLACK}>
          Track Timings
        </Text>
        <SwitchBar
          aria-label="Track Timings"
          isActive={isOn}
          onSwitch={() => void Timings.toggleTrackTimings()}
        />
      </View>
      <View style={styles.row}>
        <Touchable style={styles.sort} onPress={chooseSort}>
          <Text size={14}>Sort by: {SORTS.find(([, value]) => value === sortBy)?.[0]} ▼</Text>
        </Touchable>
        <IconButton icon="ico-more" label="Options" onPress={showOptions} />
      </View>
      {isOn && <Entries entries={Timings.entries} />}
    </View>
  );
});

/**
 * The same name can be recorded repeatedly, so the index is part of the key: two entries "load" at
 * places 0 and 3 become "load-0" and "load-3".
 */
const Entries = ({ entries }: { entries: readonly PerformanceMark[] }) => (
  <>
    <View style={styles.row}>
      <Text type="groupLabel">Event</Text>
      <Text type="groupLabel">Duration</Text>
    </View>
    <FlashList
      data={entries}
      keyExtractor={({ name }, index) => `${name}-${index}`}
      renderItem={({ item }) => (
        <View style={styles.entry}>
          <Text size={13} weight={500} style={styles.name}>
            {item.name}
          </Text>
          <Text size={13}>{item.duration}ms</Text>
        </View>
      )}
    />
  </>
);

async function sendReport(): Promise<void> {
  const { deviceModel, version } = stores.states.app.device;
  // One line for each entry, the duration first: 12 and "open" give "[12ms] open". With no entries
  // the report still carries the device and the version.
  const lines = Timings.entries.map(({ duration, name }) => `[${duration}ms] ${name}`);
  const report = `DeviceModel: ${deviceModel}\nVersion: ${version}\n\n${lines.join('\n')}`;
  await stores.services.feedback.sendUserFeedback(FeedbackCategory.Performance, report);
}

const styles = StyleSheet.create({
  pane: { flex: 1, paddingHorizontal: scale(16), paddingTop: verticalScale(8) },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 44 },
  sort: { justifyContent: 'center', minHeight: 44 },
  entry: {
    flexDirection: 'row',
    gap: scale(12),
    paddingVertical: verticalScale(6),
    borderTopWidth: 1,
    borderTopColor: Colors.WHITEGRAY,
  },
  name: { flex: 1 },
});
