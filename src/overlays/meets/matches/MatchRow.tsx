/*
 * Renders one match as a card with the court on top and a row for each side, where the names are
 * followed by one score cell per set. The scores arrive per set with both sides in one entry, so
 * they are first split into a list per side. Both lists come from the same array, which keeps the
 * columns of the two rows aligned.
 */
import type { MeetParticipantTeam } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { courtLabel } from '~/components/sports/courtLabel';
import { Text } from '~/components/ui';
import type { Meet, MeetMatch } from '~/stores/meets';

interface Props {
  meet: Meet;
  match: MeetMatch;
}

type Side = MeetMatch['team1'];

/**
 * Prefers the players' names, then the team's name, then the text for no players. Members who are
 * not in the participants map or have no name are skipped, so a side whose members are all skipped
 * still falls back to its team.
 */
function nameOf(meet: Meet, side: Side): string {
  const players = side?.members.map(({ meetParticipantId }) => meet.participantsIdMap.get(meetParticipantId));
  const names = players?.map((player) => player?.name).filter(Boolean);
  if (names?.length) return names.join(', ');
  const team = side?.contextId as MeetParticipantTeam | null | undefined;
  return team ? i18n.s(`teams:${team}`) : i18n.s('matches:no_players');
}

/** One match: its court, the two sides, and a column for each set. */
export const MatchRow = observer(({ meet, match }: Props) => {
  const { sport } = meet;
  const { scores, sublocationIdx, team1, team2, winnerTeam } = match;
  // Turns sets into rows: 21-15 and 18-21 become 21, 18 for team1 and 15, 21 for team2. A missing
  // score shows as a dash later on, while 0 stays 0.
  const sides = [
    { side: team1, sets: scores.map(({ team1Score }) => team1Score) },
    { side: team2, sets: scores.map(({ team2Score }) => team2Score) },
  ];
  return (
    <View style={styles.card}>
      {sublocationIdx !== null && sport && <Text type="note">{courtLabel(sport, sublocationIdx)}</Text>}
      {sides.map(({ side, sets }, place) => {
        // Compares by identity, so winnerTeam has to be the very object held in team1 or team2.
        // While it is null neither side is behind and both rows are bold.
        const isBehind = winnerTeam !== null && winnerTeam !== side;
        const look = { weight: isBehind ? 500 : 800, color: isBehind ? Colors.DARKGRAY : Colors.BLACK };
        return (
          <View key={place} style={styles.side}>
            <Text size={14} {...look} numberOfLines={2} style={styles.name}>
              {nameOf(meet, side)}
            </Text>
            {sets.map((score, set) => (
              <Text key={set} size={14} {...look} align="center" style={styles.score}>
                {score ?? '-'}
              </Text>
            ))}
          </View>
        );
      })}
    </View>
  );
});

const styles = StyleSheet.create({
  card: {
    marginHorizontal: scale(16),
    marginTop: verticalScale(8),
    padding: scale(12),
    gap: verticalScale(4),
    borderWidth: 1,
    borderRadius: scale(16),
    borderColor: Colors.LIGHTGRAY,
  },
  side: { flexDirection: 'row', alignItems: 'center', minHeight: scale(26) },
  name: { flex: 1 },
  score: { width: scale(24) },
});
