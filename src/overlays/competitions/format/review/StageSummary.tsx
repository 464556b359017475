/*
 * Draws one stage of a format summary as a titled list of names and values. describeStage chooses
 * the title and the rows by the type of the stage, and StageSummary drops rows without a value and
 * draws the rest. Numbers appear as text and booleans as a check mark or a cross with a spoken yes
 * or no.
 */
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseStyles, Colors, scale, SvgIcon, Text, verticalScale } from '~/components/ui';
import { type FormatStage, FormatStageType } from '../formatSummary';

/**
 * An undefined value hides the row, while 0 and false are real values and stay visible.
 */
type Row = [title: string, value: number | boolean | undefined];

/**
 * Builds the rows that several types share first, then lets each type pick its own and their
 * order. A picked row may still be undefined: an elimination stage without rounds and
 * third_place_match ends up with its match count alone. Titles within one stage must differ,
 * because they serve as React keys.
 */
function describeStage(stage: FormatStage, isSinglePlayer: boolean): { title?: string; rows: Row[] } {
  const total: Row = [i18n.s('matches:total_matches'), stage.total_matches];
  const rounds: Row = [i18n.s('UpsertMatchFormatOverlay:main_rounds'), stage.rounds];
  const teams: Row = [i18n.s(isSinglePlayer ? 'common:players' : 'common:teams'), stage.num_teams];
  const thirdPlace: Row = [i18n.s('matches:third_place_match'), stage.third_place_match];
  const perTeam: Row = [
    i18n.s(`UpsertMatchFormatOverlay:${isSinglePlayer ? 'matches_per_player' : 'matches_per_team'}`),
    stage.matches_per_team,
  ];
  switch (stage.type) {
    case FormatStageType.Pool:
      return {
        title: i18n.s('UpsertMatchFormatOverlay:pool_stage'),
        rows: [
          total,
          perTeam,
          [i18n.s('matches:pools'), stage.num_pools],
          [i18n.s('matches:winners_per_pool'), stage.winners_per_pool],
        ],
      };
    case FormatStageType.Playoffs:
      return {
        title: i18n.s('UpsertMatchFormatOverlay:playoffs_stage'),
        rows: [total, rounds, teams, thirdPlace],
      };
    case FormatStageType.Consolation:
      return { title: i18n.s('UpsertMatchFormatOverlay:consolation_stage'), rows: [total, rounds, teams] };
    // Uses the same total as the other stages but under its own label, so it does not take the
    // shared row.
    case FormatStageType.Main:
      return {
        title: i18n.s('UpsertMatchFormatOverlay:main'),
        rows: [[i18n.s('UpsertMatchFormatOverlay:main_matches'), stage.total_matches], rounds, thirdPlace],
      };
    // Reached by the only stage of a round robin. It has no title because there is no other stage
    // to tell it from, and its rows leave out the total.
    default:
      return {
        rows: [
          rounds,
          perTeam,
          [i18n.s('UpsertMatchFormatOverlay:matches_per_rounds'), stage.matches_per_round],
        ],
      };
  }
}

/** The figures of one stage in the review. */
export function StageSummary({
  stage,
  number,
  isSinglePlayer,
}: {
  stage: FormatStage;
  /**
   * Position in order of play, starting at 1. It is shown only beside a title, so the stage of a
   * round robin has no number.
   */
  number: number;
  isSinglePlayer: boolean;
}) {
  // The filter compares with undefined instead of testing for truth; otherwise a third-place match
  // that is not played would vanish instead of showing a cross, and a count of 0 would be lost.
  const { title, rows } = describeStage(stage, isSinglePlayer);
  return (
    <View style={styles.stage}>
      {title && (
        <View style={styles.number}>
          <Text size={12} weight={800} color={Colors.WHITE}>
            {number}
          </Text>
        </View>
      )}
      <View style={BaseStyles.flex1}>
        {title && (
          <Text type="section" role="heading" style={styles.title}>
            {title}
          </Text>
        )}
        {rows
          .filter(([, value]) => value !== undefined)
          .map(([name, value]) => (
            <View key={name} style={styles.row}>
              <Text size={14} weight={500} style={BaseStyles.flex1}>
                {name}
              </Text>
              {typeof value === 'boolean' ? (
                <View accessible role="img" aria-label={i18n.s(value ? 'common:yes' : 'common:no')}>
                  <SvgIcon
                    name={value ? 'ico-checkmark' : 'ico-cancel'}
                    size={14}
                    color={value ? Colors.TEAL : Colors.DARKGRAY}
                  />
                </View>
              ) : (
                <Text size={14} weight={800}>
                  {value}
                </Text>
              )}
            </View>
          ))}
      </View>
    </View>
  );
}

/**
 * The border radius of the number is half its width and height, which makes it a circle; change
 * the three together.
 */
const styles = StyleSheet.create({
  stage: { flexDirection: 'row', gap: scale(8) },
  number: {
    width: scale(24),
    height: scale(24),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(12),
    backgroundColor: Colors.BLUE,
  },
  title: { marginTop: scale(1), marginBottom: verticalScale(4) },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: scale(34),
    borderTopWidth: 1,
    borderTopColor: Colors.WHITEGRAY,
  },
});
