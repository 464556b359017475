import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { formatDateFromUnix } from '~/common/time';
import { Colors, scale, Text } from '~/components/ui';
import type { Competition, CompetitionTeam } from '~/stores/competitions';
import { standingOf } from '../../standingsOf';
import type { BracketSlot } from './bracketLayout';
import { CompetitionDetailResultsMatchCard } from './CompetitionDetailResultsMatchCard';

// Whole, even numbers: rounding errors would add up over the 32 cells of a large draw.
const even = (size: number) => 2 * Math.round(scale(size) / 2);
const [GUTTER, CARD_WIDTH, CARD_HEIGHT, CELL_HEIGHT] = [even(30), even(200), even(66), even(106)];
export const CELL_WIDTH = CARD_WIDTH + 2 * GUTTER;

/** A cell is twice as high as those of the round before, which puts its card midway between its two feeders. */
export const cellHeight = (round = 1) => CELL_HEIGHT * 2 ** (round - 1);

interface Props extends BracketSlot {
  competition: Competition;
  disabled?: boolean;
}

/** A match card with its caption, its seeds and the lines to its neighbours. */
export const BracketCell = observer((props: Props) => {
  const { competition, match, title, round, hasIncomingLine, connector, disabled = false } = props;
  const pattern = i18n.s('CompetitionResultsPane:match_time_format');
  const time =
    match.startDateTime && formatDateFromUnix(match.startDateTime, competition.community?.timezone, pattern);

  const renderSeed = (team: CompetitionTeam | undefined) => {
    const standing = team && standingOf(competition, team.id);
    return (
      <View style={styles.seed}>
        {team?.seed ? (
          <>
            <Text size={11} weight={700} color={Colors.DARKGRAY}>
              {Math.abs(team.seed)}
            </Text>
            {standing && <Text type="note" size={9}>{`${standing.group ?? ''}${standing.place}`}</Text>}
          </>
        ) : null}
      </View>
    );
  };

  return (
    <View style={[styles.cell, { height: cellHeight(round) }]}>
      <View style={styles.gutter}>
        {round === 1 && renderSeed(match.team1)}
        {round === 1 && renderSeed(match.team2)}
        {hasIncomingLine && <View style={styles.incoming} />}
      </View>
      <View testID={`bracket-card-${round ?? 'extra'}`} style={styles.card}>
        <Text type="badge" color={Colors.DARKGRAY} numberOfLines={1} style={styles.caption}>
          {time ? `${title.toUpperCase()} • ${time}` : title.toUpperCase()}
        </Text>
        <CompetitionDetailResultsMatchCard competition={competition} match={match} disabled={disabled} />
      </View>
      {connector && <View style={[styles.connector, styles[connector]]} />}
    </View>
  );
});

const styles = StyleSheet.create({
  cell: { width: CELL_WIDTH, flexDirection: 'row', alignItems: 'center' },
  gutter: { width: GUTTER, height: CARD_HEIGHT, justifyContent: 'center' },
  seed: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  incoming: { height: 1, backgroundColor: Colors.GRAY },
  card: { width: CARD_WIDTH, height: CARD_HEIGHT },
  // Wider than the card, for the date of a third-place match. The padding keeps Vietnamese accents from being clipped.
  caption: { position: 'absolute', top: scale(-22), width: '112%', maxWidth: '112%', paddingTop: scale(4) },
  connector: { width: GUTTER, height: '50%', borderRightWidth: 1, borderColor: Colors.GRAY },
  down: { alignSelf: 'flex-end', borderTopWidth: 1 },
  up: { alignSelf: 'flex-start', borderBottomWidth: 1 },
});
