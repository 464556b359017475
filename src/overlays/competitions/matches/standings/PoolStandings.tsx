/*
 * Draws one pool's table as two halves side by side: places and team names on the left, and
 * figures that scroll sideways on the right. Both halves pass the same rows, row height and offset
 * to their own list, so a team's name and figures stay on one line. The height of a card is also
 * worked out without drawing it, which lets the pane place the cards below. Screen readers get the
 * figures from the left half, since the right one is hidden from them.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { TeamAvatar } from '~/components/competitions/TeamAvatar';
import { Card, Colors, scale, SideScroll, Text, Touchable, VisuallyHidden } from '~/components/ui';
import stores from '~/stores';
import type { Competition, CompetitionStanding } from '~/stores/competitions';
import { poolTitle } from '../titles';
import { teamName } from '../card/sides';
import { VirtualRows } from '../VirtualRows';
import { CELLS, type Column, columnTitle, type PoolTable, spokenFigures } from './table';

/**
 * Rounded once and used by the styles as well as by the offsets, so that calculated positions
 * match the drawn ones.
 */
const [HEAD_HEIGHT, ROW_HEIGHT] = [Math.round(scale(40)), Math.round(scale(49))];

/**
 * An empty pool counts as one row, because its note takes a row's height: 40 + 49 = 89 before
 * scaling, against 40 + 4 × 49 = 236 for four teams. A change to the card's vertical layout has to
 * be repeated here, or the cards below get a wrong offset.
 */
export const tableHeight = ({ rows }: PoolTable) => HEAD_HEIGHT + Math.max(rows.length, 1) * ROW_HEIGHT;

interface Props extends PoolTable {
  competition: Competition;
  /** The distance from the top of the pane's content. */
  top: number;
}

/**
 * A column in none of these three sets gets the wide style, as a newly added one will.
 */
const NARROW = new Set<Column>(['wins', 'losses', 'draws']);
const MEDIUM = new Set<Column>(['points', 'h2h_wins', 'score_diff']);
const PERCENT = new Set<Column>(['win_pct', 'sets_win_pct']);

/**
 * The titles and the figures are separate rows, so they line up only because both take their width
 * from here. Before scaling, `draws` is 28 wide and `tb_wins` falls through to 50.
 */
function widthOf(column: Column) {
  if (NARROW.has(column)) return styles.narrow;
  if (PERCENT.has(column)) return styles.percent;
  return MEDIUM.has(column) ? styles.medium : styles.wide;
}

/** Names stay put while the figures scroll. Both halves have rows of one fixed height, which keeps them level. */
export const PoolStandings = observer(({ competition, pool, rows, columns, top }: Props) => {
  // The rows begin below the head, hence its height on top of the card's own offset.
  const list = { items: rows, rowHeight: ROW_HEIGHT, top: top + HEAD_HEIGHT };
  // Tints the row of the viewer's team. Without such a team the comparison is with undefined, and
  // no row is tinted.
  const rowStyle = ({ teamId }: CompetitionStanding) => [
    styles.row,
    teamId === competition.userTeam?.id && styles.own,
  ];

  // The hidden sentence takes its figures from the same `columns` as the visible half, so both
  // tell the same.
  const renderTeam = (row: CompetitionStanding) => {
    const team = competition.getTeam(row.teamId);
    const style = [rowStyle(row), styles.team];
    const content = (
      <>
        <Text size={15} weight={800} align="center" style={styles.place}>
          {row.place}
        </Text>
        <TeamAvatar competition={competition} team={team} size={28} />
        <Text size={13} numberOfLines={2} style={styles.grows}>
          {teamName(competition, team)}
        </Text>
        <VisuallyHidden>{spokenFigures(competition, columns, row)}</VisuallyHidden>
      </>
    );
    const uri = `/overlays/competitions/competition-team-detail/${competition.id}/${row.teamId}` as const;
    // In a single-player competition the row leads nowhere. `accessible` then makes the plain view
    // one element, so that place, name and figures are read together.
    return competition.isSinglePlayer ? (
      <View key={row.teamId} accessible style={style}>
        {content}
      </View>
    ) : (
      <Touchable key={row.teamId} style={style} onPress={() => stores.services.navigation.post(uri)}>
        {content}
      </Touchable>
    );
  };

  // The left head is drawn even without a pool title, because leaving it out would move the names
  // up against the figures.
  return (
    <Card style={styles.card}>
      <View style={styles.grows}>
        <View style={[styles.head, styles.inset]}>
          {pool ? (
            <Text type="item" role="heading">
              {poolTitle(pool)}
            </Text>
          ) : null}
        </View>
        <VirtualRows {...list} renderItem={renderTeam} />
        {!rows.length && (
          <View style={[styles.row, styles.inset]}>
            <Text type="note">{i18n.s('CompetitionResultsPane:no_teams_in_pool')}</Text>
          </View>
        )}
      </View>
      {rows.length > 0 && (
        <SideScroll
          tabIndex={0}
          testID="figures"
          role="group"
          aria-label={i18n.s('matches:standings')}
          style={styles.figures}
        >
          {/* Each team's row says its figures too. */}
          <View aria-hidden>
            <View style={styles.head}>
              {columns.map((column) => (
                <View key={column} style={widthOf(column)}>
                  <Text
                    size={9.5}
                    weight={700}
                    color={Colors.DARKGRAY}
                    align="center"
                    uppercase
                    numberOfLines={2}
                  >
                    {columnTitle(competition, column)}
                  </Text>
                </View>
              ))}
            </View>
            <VirtualRows
              {...list}
              renderItem={(row) => (
                <View key={row.teamId} style={rowStyle(row)}>
                  {columns.map((column, index) => (
                    <Text
                      key={column}
                      size={13}
                      weight={index ? 500 : 800}
                      align="center"
                      style={widthOf(column)}
                    >
                      {CELLS[column](row)}
                    </Text>
                  ))}
                </View>
              )}
            />
          </View>
        </SideScroll>
      )}
    </Card>
  );
});

/**
 * The figures take the width of their columns up to 51% of the card and scroll beyond that, while
 * the names fill the rest. Points, wins and losses need 36 + 28 + 28 = 92 before scaling.
 */
const styles = StyleSheet.create({
  card: { flexDirection: 'row', overflow: 'hidden' },
  grows: { flex: 1 },
  figures: { flexGrow: 0, flexShrink: 0, maxWidth: '51%' },
  head: { flexDirection: 'row', alignItems: 'center', height: HEAD_HEIGHT },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    height: ROW_HEIGHT,
    borderTopWidth: 1,
    borderColor: Colors.WHITEGRAY,
  },
  inset: { paddingHorizontal: scale(14) },
  own: { backgroundColor: Colors.PALEYELLOW },
  team: { gap: scale(7), paddingLeft: scale(8), paddingRight: scale(4), borderRightWidth: 1 },
  place: { minWidth: scale(20) },
  narrow: { width: scale(28) },
  medium: { width: scale(36) },
  wide: { width: scale(50) },
  percent: { width: scale(64) },
});
