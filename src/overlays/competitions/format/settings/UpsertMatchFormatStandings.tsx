/*
 * Lets the organiser choose what the standings rank by, what each result is worth and which
 * tiebreakers apply. The editor supplies the calculations and tiebreakers on offer and takes the
 * choices back through its own methods, while the point values are assigned directly to its
 * values. The point table appears only for the win and loss calculation. The tiebreakers are there
 * for each calculation, and their order in the editor's list is their priority.
 */
import { CompetitionPointCalculationType as Calculation } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n, { sportText } from '~/common/i18n';
import { RadioGroup } from '~/components/forms';
import {
  ChoicePill,
  Colors,
  LinkButton,
  scale,
  SvgIcon,
  Text,
  Touchable,
  verticalScale,
} from '~/components/ui';
import { describeCalculation, tiebreakerName } from '../formatTexts';
import { AdjustNumBox } from '../../formControls';
import { type FormatEditor, TIEBREAKER_SLOTS } from '../FormatEditor';
import { showCalculationHelp, showScoreValuesHelp } from '../help';

interface Props {
  editor: FormatEditor;
}

/**
 * Pairs a field of the editor's values with the key of its label, in the order in which the rows
 * appear. The const assertion keeps the field names as literal types, which lets values[field] be
 * read and assigned as a number below.
 */
const POINT_VALUES = [
  ['standard_win_point', 'UpsertMatchFormatOverlay:standard_win'],
  ['standard_loss_point', 'UpsertMatchFormatOverlay:standard_loss'],
  ['tiebreaker_win_point', 'UpsertMatchFormatOverlay:tiebreaker_win'],
  ['tiebreaker_loss_point', 'UpsertMatchFormatOverlay:tiebreaker_loss'],
  ['draw_point', 'UpsertMatchFormatOverlay:draw'],
] as const;

/** What the standings rank by, and how they break ties. */
export const UpsertMatchFormatStandings = observer(({ editor }: Props) => {
  const { sport } = editor.competition;
  // Read once, then used for the selected radio button, for the note under the group and for the
  // choice to show the point values, so the three agree within a render. The change handler is
  // passed to the group as a bare reference, so it has to work without being called on the editor.
  const calculation = editor.values.point_calculation_type;
  return (
    <View style={styles.block}>
      <RadioGroup
        label={i18n.s('UpsertMatchFormatOverlay:standings_calculation')}
        heading="groupLabel"
        look="line"
        options={editor.offeredCalculations.map((value) => ({
          value,
          label: describeCalculation(value, sport).name,
        }))}
        value={calculation}
        onChange={editor.onChangePointCalculationType}
      />
      <Text type="note">{describeCalculation(calculation, sport).note}</Text>
      {calculation === Calculation.WinLoss && <UpsertFormatPointValues editor={editor} />}
      <UpsertFormatTiebreakers editor={editor} />
    </View>
  );
});

/**
 * The minimum of -Infinity lets a result cost points, for instance -1 for a loss. The tiebreaker
 * note is left out only when the sport counts in 'SCORE'; with no sport, sets_term is undefined
 * and the note is shown.
 */
const UpsertFormatPointValues = observer(({ editor: { values, competition } }: Props) => (
  <View>
    <View style={styles.header}>
      <Touchable onPress={() => showScoreValuesHelp(competition.sport)} style={styles.help}>
        <Text type="groupLabel">{i18n.s('UpsertMatchFormatOverlay:point_values')}</Text>
        <SvgIcon name="ico-question-mark-circle" size={14} color={Colors.BLUE} />
      </Touchable>
      <LinkButton size={12} label={i18n.s('common:learn_more')} onPress={showCalculationHelp} />
    </View>
    {POINT_VALUES.map(([field, label]) => (
      <AdjustNumBox
        key={field}
        label={sportText(competition.sport, label)}
        min={-Infinity}
        value={values[field]}
        onChange={(points) => (values[field] = points)}
      />
    ))}
    {competition.sport?.sets_term !== 'SCORE' && (
      <Text type="note">{sportText(competition.sport, 'matches:tiebreaker_note')}</Text>
    )}
  </View>
));

/** The order of the taps is the order of priority. */
const UpsertFormatTiebreakers = observer(({ editor }: Props) => {
  const { tiebreakers, competition } = editor;
  const title = i18n.s('matches:tiebreaker_priority');
  return (
    <View role="group" aria-label={title} style={styles.block}>
      <Text type="groupLabel">{title}</Text>
      <Text type="note">{i18n.s('UpsertMatchFormatOverlay:tiebreakers_note')}</Text>
      <View style={styles.pills}>
        {editor.offeredTiebreakers.map((kind) => {
          // Turns the position into a rank that starts at 1, with 0 for a tiebreaker that is not
          // chosen. In a list [A, B], B has index 1 and reads "2. B", while C has index -1,
          // becomes 0 and shows its bare name.
          const priority = tiebreakers.indexOf(kind) + 1;
          const name = tiebreakerName(kind, competition.sport);
          // Once each slot is taken, the pills that are not chosen are disabled. The chosen ones
          // stay active, because tapping one of them is the way to free a slot.
          return (
            <ChoicePill
              key={kind}
              isOneOfMany
              label={priority ? `${priority}. ${name}` : name}
              isChosen={priority > 0}
              disabled={!priority && tiebreakers.length === TIEBREAKER_SLOTS.length}
              onPress={() => editor.toggleTiebreaker(kind)}
            />
          );
        })}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  block: { gap: verticalScale(6), paddingTop: verticalScale(8) },
  header: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between' },
  help: { flexDirection: 'row', alignItems: 'center', gap: scale(6), minHeight: 44 },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(8) },
});
