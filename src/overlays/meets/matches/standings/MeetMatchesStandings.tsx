/*
 * Shows the ranking table of a meet's matches under a choice of scoring types. The matches are
 * turned into plain records, which the shared meetStandings rules rank together with the ids of
 * the participants. The chosen type decides both the ranking and the columns. Nothing is stored
 * but that type, so a changed result recalculates the table on the next render.
 */
import { CalculatedRankingCriteria } from 'contract';
import { meetStandings } from 'contract/rules/meetStandings';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { Text, TextFilters } from '~/components/ui';
import type { Meet, MeetMatch } from '~/stores/meets';
import { memberIdsOf, type Side, teamIdOf } from '../sides';
import { columnsOf } from './columns';
import { StandingRow } from './StandingRow';

/**
 * Pairs of text key and criterion, in the order in which the filters appear.
 */
const SCORING_TYPES = [
  ['matches:by_wins', CalculatedRankingCriteria.Wins],
  ['matches:by_points', CalculatedRankingCriteria.Points],
  ['matches:by_win_pct', CalculatedRankingCriteria.WinPct],
  ['matches:by_pt_pct', CalculatedRankingCriteria.PointsPct],
] as const;

/**
 * Uses the field names that the shared rules read. A missing side still gives a record, with a
 * null context and no members; a preset team is known by its context id, and a hand-picked side by
 * its members.
 */
const sideRecordOf = (side: Side) => ({
  id: side?.id ?? '',
  context_type: side?.contextType ?? null,
  context_id: teamIdOf(side),
  members: memberIdsOf(side).map((id) => ({ meet_participant_id: id })),
});

/** Reads field by field, because `toJSON` is not observed and the table must follow live results. */
const recordOf = ({ team1, team2, scores }: MeetMatch) => ({
  team_1: sideRecordOf(team1),
  team_2: sideRecordOf(team2),
  scores: scores.map((set) => ({
    id: set.id,
    created_at: set.createdAt,
    team1_score: set.team1Score,
    team2_score: set.team2Score,
  })),
});

export const MeetMatchesStandings = observer(({ meet }: { meet: Meet }) => {
  const [type, setType] = useState<CalculatedRankingCriteria>(CalculatedRankingCriteria.Wins);
  // Participants are passed besides the matches, so the rules also know those without a match.
  const rows = meetStandings(meet.matches.map(recordOf), meet.participantsIdMap.keys(), type);
  // The header and the rows share these columns, so their widths line up.
  const columns = columnsOf(type, rows);
  // A row counts as tied when the row above has the same ranking: with 1, 2, 2 the third row is
  // tied. The first row has none above it to compare with.
  return (
    <>
      <View style={styles.types}>
        <TextFilters
          options={SCORING_TYPES.map(([text, value]) => ({ label: i18n.s(text), value }))}
          initialValue={type}
          onSelect={setType}
          textSize={12}
        />
      </View>
      <ScrollView tabIndex={0} contentContainerStyle={styles.content}>
        <View style={styles.table}>
          <View style={styles.header}>
            {columns.map(({ title, width }) => (
              <Text
                key={title}
                size={10}
                weight={700}
                uppercase
                align="center"
                color={Colors.DARKGRAY}
                style={{ width: scale(width) }}
              >
                {i18n.s(title)}
              </Text>
            ))}
          </View>
          {rows.map((row, index) => (
            <StandingRow
              key={row.id}
              meet={meet}
              row={row}
              columns={columns}
              isTied={rows[index - 1]?.ranking === row.ranking}
            />
          ))}
        </View>
      </ScrollView>
    </>
  );
});

const styles = StyleSheet.create({
  types: { paddingHorizontal: scale(10) },
  /** Ends above the round button. Phones don't scroll over a margin. */
  content: { padding: scale(12), paddingTop: verticalScale(4), paddingBottom: scale(100) },
  table: { overflow: 'hidden', borderRadius: scale(16), backgroundColor: Colors.WHITE },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', padding: scale(6) },
});
