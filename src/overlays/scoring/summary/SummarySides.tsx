/*
 * Shows the two sides of a match with the set scores between them. In singles each side is a
 * player with stats; otherwise it is a team with its image, its bib or a plain icon. Marks for a
 * forfeit and for the winner follow below. The sheet around it uses the same singles test to pick
 * its height and to leave out the player columns.
 */
import { CompetitionMatchTeamStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import type { StatIndex } from '~/components/matches/scoring';
import { TeamBib } from '~/components/participants/TeamBib';
import { Colors, Image, scale, SvgIcon, Text } from '~/components/ui';
import { namifyTeam } from '~/stores/competitions';
import type { MatchSummary, MatchSummaryTeam } from '~/stores/statistics';
import { MatchSummaryOverlayPlayer } from './MatchSummaryOverlayPlayer';

/**
 * A missing team makes this false, since undefined is not 1. When it is true, both teams have
 * exactly one player, which SummarySides relies on when it reads players[0].
 */
export const isSingles = ({ team1, team2 }: MatchSummary) =>
  team1?.players.length === 1 && team2?.players.length === 1;

/**
 * The text is a translation key, not the words to show.
 */
const Pill = ({ text, ground, color }: { text: string; ground: string; color?: string }) => (
  <View style={[styles.pill, { backgroundColor: ground }]}>
    <Text size={10.5} weight={700} color={color}>
      {i18n.s(text)}
    </Text>
  </View>
);

/** A meet team of one or two is known by its number, a larger one by its colour. */
function Team({ summary, team, number }: { summary: MatchSummary; team: MatchSummaryTeam; number: number }) {
  // In a meet outside any competition, a team of three called "red" gets the bib "red", while a
  // team of two gets null and is shown as team 1 or 2. An image, if there is one, takes the place
  // of the bib.
  const bib = summary.meetId && team.players.length > 2 ? team.name : null;
  const name = bib ? namifyTeam(bib) : summary.competitionId && team.name;
  return (
    <>
      {team.imageUrl ? (
        <Image source={team.imageUrl} loadingDisabled containStyles={styles.disc} />
      ) : bib ? (
        <TeamBib teamId={bib} size={32} align="center" />
      ) : (
        <View style={styles.disc}>
          <SvgIcon name="ico-bibs" size={20} color={Colors.DARKGRAY} />
        </View>
      )}
      <Text size={13} weight={700} align="center" numberOfLines={2}>
        {name || `${i18n.s('common:team')} ${number}`}
      </Text>
    </>
  );
}

/** Both sides with the score of each set between them. */
export const SummarySides = observer(({ summary, stats }: { summary: MatchSummary; stats: StatIndex }) => {
  const { scores, sport, winner } = summary;
  // A null team leaves its side empty but still rendered, so the scores stay in the middle. The
  // winner mark depends on winner being equal to the side's number, 1 or 2.
  const side = (team: MatchSummaryTeam | null, number: 1 | 2) => (
    <View style={styles.side}>
      {team && (
        <>
          {isSingles(summary) ? (
            <MatchSummaryOverlayPlayer player={team.players[0]!} pos="vertical" sport={sport} stats={stats} />
          ) : (
            <Team summary={summary} team={team} number={number} />
          )}
          {team.status === CompetitionMatchTeamStatus.Forfeit && (
            <Pill text="matches:forfeited" ground={Colors.RED} color={Colors.WHITE} />
          )}
          {winner === number && <Pill text="matches:winner" ground={Colors.YELLOW} />}
        </>
      )}
    </View>
  );
  // Each set takes one line, and a missing score counts as 0: 11 and null give "11-0". From three
  // sets on the size drops from 22 to 16.
  return (
    <View style={styles.row}>
      {side(summary.team1, 1)}
      <Text
        size={scores.length > 2 ? 16 : 22}
        weight={800}
        align="center"
        color={Colors.BLUE}
        style={styles.scores}
      >
        {scores.map(({ team1Score, team2Score }) => `${team1Score ?? 0}-${team2Score ?? 0}`).join('\n')}
      </Text>
      {side(summary.team2, 2)}
    </View>
  );
});

/**
 * The disc's radius of 22 is half its side of 44, which makes it a circle, and hidden overflow
 * clips the team image to it.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: scale(8) },
  side: { flex: 1, alignItems: 'center', gap: scale(4) },
  scores: { alignSelf: 'center', minWidth: scale(80) },
  disc: {
    width: scale(44),
    height: scale(44),
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: scale(22),
    backgroundColor: Colors.WHITEGRAY,
  },
  pill: { paddingHorizontal: scale(8), paddingVertical: scale(2), borderRadius: scale(10) },
});
