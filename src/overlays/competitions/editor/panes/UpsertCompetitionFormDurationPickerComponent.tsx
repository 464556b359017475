/*
 * Shows two wheels, one for the count and one for the unit, that write straight to the working
 * duration in `panes`. The draft is read only to add its saved count to the rows.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { Wheel, WheelGroup } from '~/components/dates/Wheel';
import { scale } from '~/components/ui';
import { type PaneValues, UpsertCompetitionDurationType } from './PaneValues';

const COUNTS = Array.from({ length: 31 }, (_, index) => index + 1);
const { Days, Weeks } = UpsertCompetitionDurationType;

export const UpsertCompetitionFormDurationPickerComponent = observer(({ panes }: { panes: PaneValues }) => {
  // `duration` must equal a row exactly to be found by `indexOf`. `onSyncData` divides the draft's
  // duration in the same way as the line below, so the two numbers match.
  const { draft, duration, durationType } = panes;
  // A saved duration that is not on the wheel gets a row, so that opening the pane does not change it.
  const saved = draft.duration / (draft.duration % Weeks ? Days : Weeks);
  // The set drops a saved count that the wheel already has. A saved 45 days becomes a 32nd row
  // after 31, and a missing duration falls back to 1.
  const counts = [...new Set([...COUNTS, saved || 1])].toSorted((a, b) => a - b);
  return (
    <WheelGroup style={styles.wheels}>
      <Wheel
        label={i18n.s('UpsertCompetitionOverlay:duration')}
        rows={counts.map((count) => i18n.decimal(Number(count.toFixed(4))))}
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
    </WheelGroup>
  );
});

const styles = StyleSheet.create({
  wheels: { marginVertical: scale(12), marginHorizontal: scale(36) },
});
