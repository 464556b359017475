/*
 * Draws the editable part of a competition's format and writes each change straight into the
 * FormatEditor it is given. Pool play gets a group per stage, while other formats get one group of
 * options. The game rules follow in both cases, and the sets come last when the editor says the
 * format has them. The small components further down read and assign the editor's observable
 * fields themselves, so a control redraws from the same object that it has just changed. Nothing
 * is saved from here.
 */
import { MAX_LENGTH, MOST_POOLS } from 'contract';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n, { sportText } from '~/common/i18n';
import { Band } from '~/components/details/Band';
import { SwitchRow } from '~/components/forms';
import { scale, Text, TextField, TextInput, verticalScale } from '~/components/ui';
import { CompetitionDrawFormatTypeLocal } from '~/stores/competitions';
import { AdjustNumBox, Line } from '../../formControls';
import type { FormatEditor } from '../FormatEditor';
import { UpsertMatchFormatStandings } from './UpsertMatchFormatStandings';
import { UpsertMatchScoresets } from './UpsertMatchScoresets';

/**
 * The editor is shared and mutable: the components below assign to its fields instead of reporting
 * changes upwards. Missing rules are shown as an empty string, so the input stays controlled. The
 * set list is handed on as the array itself, because UpsertMatchScoresets adds and removes items
 * in place.
 */
interface Props {
  editor: FormatEditor;
}

/** Everything below the choice of the draw format. */
export const FormatSettings = observer(({ editor }: Props) => (
  <>
    {editor.isPoolPlay ? (
      <UpsertMatchFormatStageSettingsComponent editor={editor} />
    ) : (
      <UpsertMatchFormatOptionsComponent editor={editor} />
    )}
    <Section title={i18n.s('UpsertMatchFormatOverlay:game_rules')}>
      <TextInput
        multiline
        aria-label={i18n.s('UpsertMatchFormatOverlay:game_rules')}
        placeholder={sportText(editor.competition.sport, 'UpsertMatchFormatOverlay:game_rules_placeholder')}
        maxLength={MAX_LENGTH.notes}
        value={editor.values.rules ?? ''}
        onChangeText={(text) => (editor.values.rules = text)}
        style={styles.rules}
      />
    </Section>
    {editor.hasSets && (
      <Section title={sportText(editor.competition.sport, 'matches:scoresets')}>
        <UpsertMatchScoresets sport={editor.competition.sport} sets={editor.values.set_configurations} />
      </Section>
    )}
  </>
));

/**
 * Used for formats without pools. An elimination draw has no standings, so it shows the forfeit
 * score and, for the Single type only, the third place switch. A draw that is neither pool play
 * nor elimination shows the forfeit score and the standings.
 */
const UpsertMatchFormatOptionsComponent = observer(({ editor }: Props) => (
  <Section title={i18n.s('UpsertMatchFormatOverlay:options')}>
    <ForfeitScore editor={editor} />
    {!editor.isElimination && <UpsertMatchFormatStandings editor={editor} />}
    {editor.isElimination && editor.drawFormatData.typeValue === CompetitionDrawFormatTypeLocal.Single && (
      <ThirdPlaceMatch editor={editor} />
    )}
  </Section>
));

/**
 * Used for pool play, which runs through pools, then playoffs, then an optional consolation stage.
 * The standings settings sit with the pools, and the third place switch sits with the playoffs
 * without the check for the Single type that the other branch makes. Both number boxes start at 1,
 * so neither the pools nor the winners per pool can be set to zero here.
 */
const UpsertMatchFormatStageSettingsComponent = observer(({ editor }: Props) => {
  // Taking values out of the editor copies only the reference, so the assignments in the handlers
  // below still reach the editor. Turning the consolation switch off hides the name field of that
  // stage, but does not clear the name.
  const { values } = editor;
  return (
    <>
      <Section title={i18n.s('UpsertMatchFormatOverlay:pool_stage')}>
        <StageName editor={editor} field="poolStageName" />
        <AdjustNumBox
          label={i18n.s('UpsertMatchFormatOverlay:number_of_pools')}
          min={1}
          max={MOST_POOLS}
          value={values.num_groups}
          onChange={(count) => (values.num_groups = count)}
        />
        <AdjustNumBox
          label={i18n.s('UpsertMatchFormatOverlay:number_of_winners_per_pool')}
          min={1}
          value={values.num_continue}
          onChange={(count) => (values.num_continue = count)}
        />
        <UpsertMatchFormatStandings editor={editor} />
      </Section>
      <Section title={i18n.s('CompetitionResultsPane:playoff')}>
        <StageName editor={editor} field="playoffsStageName" />
        <ThirdPlaceMatch editor={editor} />
      </Section>
      <Band>
        <View role="group" aria-label={i18n.s('UpsertMatchFormatOverlay:consolation_stage')}>
          <View style={styles.flush}>
            <SwitchRow
              title={i18n.s('UpsertMatchFormatOverlay:consolation_stage')}
              note={i18n.s('UpsertMatchFormatOverlay:consolation_note')}
              value={values.consolation_bracket}
              onChange={(isOn) => (values.consolation_bracket = isOn)}
            />
          </View>
          {values.consolation_bracket && <StageName editor={editor} field="consolationStageName" />}
        </View>
      </Band>
      <Section title={i18n.s('UpsertMatchFormatOverlay:other_settings')}>
        <ForfeitScore editor={editor} />
      </Section>
    </>
  );
});

/**
 * The title serves twice, as the visible heading and as the accessible name of the group. This
 * needs no observer, because the caller evaluates the title and the children's props, and so it is
 * the caller that tracks the observables.
 */
const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <Band>
    <View role="group" aria-label={title}>
      <Text type="section" role="heading" style={styles.title}>
        {title}
      </Text>
      {children}
    </View>
  </Band>
);

/**
 * One input serves the three stages. The field is typed as a key of stageNames, so a misspelt
 * stage fails to compile instead of writing to a property that nobody reads.
 */
const StageName = observer(
  ({ editor: { stageNames }, field }: Props & { field: keyof FormatEditor['stageNames'] }) => (
    <TextField
      label={i18n.s('UpsertMatchFormatOverlay:stage_name')}
      placeholder={i18n.s('UpsertMatchFormatOverlay:stage_name')}
      maxLength={MAX_LENGTH.label}
      value={stageNames[field]}
      onChangeText={(text) => (stageNames[field] = text)}
    />
  ),
);

/**
 * Both branches above show this box. The note names who forfeits: the word for a player when the
 * competition is for single players, otherwise the word for a team.
 */
const ForfeitScore = observer(({ editor: { values, competition } }: Props) => (
  <AdjustNumBox
    label={sportText(competition.sport, 'UpsertMatchFormatOverlay:forfeit_winning_score')}
    note={i18n.s('UpsertMatchFormatOverlay:forfeit_winning_score.description', {
      type: i18n.s(`UpsertMatchFormatOverlay:${competition.isSinglePlayer ? 'player' : 'team'}`),
    })}
    value={values.forfeit_win_score}
    onChange={(score) => (values.forfeit_win_score = score)}
  />
));

/**
 * Shared by the single elimination options and the playoff group; both edit the same
 * third_place_match value.
 */
const ThirdPlaceMatch = observer(({ editor: { values } }: Props) => (
  <Line>
    <SwitchRow
      title={i18n.s('UpsertMatchFormatOverlay:3rd_place_match')}
      note={i18n.s('UpsertMatchFormatOverlay:3rd_place_match.description')}
      value={values.third_place_match}
      onChange={(isOn) => (values.third_place_match = isOn)}
    />
  </Line>
));

/**
 * The negative margin in flush widens the consolation switch row by scale(14) on each side, so it
 * reaches further out than the name field beneath it.
 */
const styles = StyleSheet.create({
  title: { marginBottom: verticalScale(8) },
  flush: { marginHorizontal: -scale(14) },
  rules: { minHeight: scale(88), textAlignVertical: 'top' },
});
