/*
 * Draws one match between two stats teams as a card: where and when it was played, then one line
 * per side with players, winner mark and set scores. The card hands the same match to two
 * `TeamLine`s that differ only in `side`, and each finds its players by comparing team ids.
 * Tapping the context opens the meet or competition that the match belongs to.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { formatDateFromUnix } from '~/common/time';
import { playerNames, TeamPictures } from '~/components/stats';
import { Card, Colors, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import { NavigationPushTypes } from '~/stores/navigation';
import type { StatsTeamH2H, StatsTeamMatch } from '~/stores/statistics';

interface Props {
  h2h: StatsTeamH2H;
  match: StatsTeamMatch;
}

/** Here the context id reads "meet.57" or "competition.<id>". */
function openContext({ contextId }: StatsTeamMatch): void {
  // "meet.57" splits into "meet" and "57", and the type then picks the path.
  const [type, id] = String(contextId).split('.');
  // A context of another type has no page to open here, so the tap does nothing.
  if (type !== 'meet' && type !== 'competition') return;
  const uri =
    type === 'meet' ? `/overlays/meet-detail/${id}` : `/overlays/competitions/competition-detail/${id}`;
  void stores.services.navigation.post(uri, null, undefined, NavigationPushTypes.ADDITION);
}

/** Follows the match's own order of sides, whichever team the page names first. */
const TeamLine = observer(({ h2h, match, side }: Props & { side: 1 | 2 }) => {
  // The match may list the teams the other way round than `h2h` does. If `h2h.team1` has id 9 and
  // the match has 9 as its second team, side 1 gets `team2Players` and side 2 gets `team1Players`.
  const players = match[`statsTeam${side}Id`] === h2h.team1?.id ? h2h.team1Players : h2h.team2Players;
  // A winner other than 1 or 2 marks neither side.
  const isWinner = match.winner === side;
  return (
    <View testID="match-side" style={styles.line}>
      <View style={[styles.team, players.length <= 2 && styles.inline]}>
        <TeamPictures players={players} pictureSize={24} opensProfiles />
        <Text
          size={13}
          weight={isWinner ? 800 : 500}
          color={isWinner ? Colors.BLACK : Colors.DARKGRAY}
          style={styles.names}
        >
          {playerNames(players)}
        </Text>
      </View>
      {isWinner && (
        <View accessible role="img" aria-label={i18n.s('stats:winner')}>
          <SvgIcon name="ico-check-circle" size={16} color={Colors.GREEN} />
        </View>
      )}
      {match.scores.map((score, set) => {
        // A missing score is drawn as nothing but compared as 0. At 11 to 9 only the 11 is bold,
        // and at equal scores neither is.
        const own = score[`team${side}Score`];
        const isAhead = (own ?? 0) > ((side === 1 ? score.team2Score : score.team1Score) ?? 0);
        return (
          <Text
            key={set}
            size={14}
            weight={isAhead ? 800 : 500}
            color={isAhead ? Colors.BLACK : Colors.DARKGRAY}
            align="right"
            style={styles.score}
          >
            {own}
          </Text>
        );
      })}
    </View>
  );
});

export const HeadToHeadMatch = observer(({ h2h, match }: Props) => {
  // `stageRound` picks the translation and `round` fills its number, or an empty text if there is
  // none. A `datetime` of 0 leaves the date out.
  const { contextName, stageRound, round, datetime } = match;
  // Dates follow the time zone of the active community, not that of the device, as long as a
  // community is active.
  const zone = stores.states.filters.activeCommunity?.timezone;
  return (
    <Card style={styles.card}>
      <View style={styles.context}>
        <Touchable onPress={() => openContext(match)} style={styles.names}>
          <Text type="groupLabel" numberOfLines={1}>
            {contextName}
          </Text>
          {stageRound && (
            <Text type="note">{i18n.s(`matches:stage_round.${stageRound}`, { round: round ?? '' })}</Text>
          )}
        </Touchable>
        {datetime > 0 && (
          <Text type="note">
            {formatDateFromUnix(datetime, zone, i18n.s('datetime:month_date_year_format'))}
          </Text>
        )}
      </View>
      <TeamLine h2h={h2h} match={match} side={1} />
      <TeamLine h2h={h2h} match={match} side={2} />
    </Card>
  );
});

/**
 * The team takes the free width and its names may shrink, so long names do not push the scores
 * out. The minimum width of a score keeps the sets of both lines under each other when one has
 * fewer digits.
 */
const styles = StyleSheet.create({
  card: { gap: scale(9), marginHorizontal: scale(12), marginBottom: scale(12), padding: scale(13) },
  context: { flexDirection: 'row', justifyContent: 'space-between', gap: scale(12) },
  line: { flexDirection: 'row', alignItems: 'center', gap: scale(4) },
  team: { flex: 1, gap: scale(4) },
  inline: { flexDirection: 'row', alignItems: 'center', gap: scale(8) },
  names: { flexShrink: 1 },
  score: { minWidth: scale(22) },
});
