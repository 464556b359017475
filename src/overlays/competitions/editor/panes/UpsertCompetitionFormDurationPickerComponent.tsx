import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { ROW, Wheel } from '~/components/dates/Wheel';
import { Colors, scale } from '~/components/ui';
import { type PaneValues, UpsertCompetitionDurationType } from './PaneValues';

const COUNTS = Array.from({ length: 31 }, (_, index) => index + 1);
const { Days, Weeks } = UpsertCompetitionDurationType;

export const UpsertCompetitionFormDurationPickerComponent = observer(({ panes }: { panes: PaneValues }) => {
  const { draft, duration, durationType } = panes;
  // A saved duration that is not on the wheel gets a row, so that opening the pane does not change it.
  const saved = draft.duration / (draft.duration % Weeks ? Days : Weeks);
  const counts = [...new Set([...COUNTS, saved || 1])].toSorted((a, b) => a - b);
  return (
    <View style={styles.wheels}>
      <View style={styles.band} />
      <Wheel
        label={i18n.s('UpsertCompetitionOverlay:duration')}
        rows={counts.map((count) => String(Number(count.toFixed(4))))}
        chosen={counts.indexOf(duration)}
        onChoose={(row) => (panes.duration = counts[row]!)}
      />
      <Wheel
        label={i18n.s('UpsertCompetitionOverlay:duration.unit')}
        rows={[
          i18n.s('UpsertCompetitionOverlay:duration.days'),
          i18n.s('UpsertCompetitionOverlay:duration.weeks'),
        ]}
        chosen={durationType === Weeks ? 1 : 0}
        onChoose={(row) => (panes.durationType = row ? Weeks : Days)}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  wheels: { flexDirection: 'row', marginVertical: scale(12), marginHorizontal: scale(36) },
  band: {
    position: 'absolute',
    top: 2 * ROW,
    left: 0,
    right: 0,
    height: ROW,
    borderRadius: scale(12),
    backgroundColor: Colors.LIGHTBLUE,
  },
});
