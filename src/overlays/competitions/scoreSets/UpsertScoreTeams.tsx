/*
 * Lays out the two teams of a match in one row with room for content between them. The order of
 * the sides passed in decides which team stands left, while each side's number decides whose
 * picture it gets. Both columns come from one helper, and the right one is reversed by style
 * alone.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { TeamAvatar } from '~/components/competitions/TeamAvatar';
import type { ScoringSide, ScoringSides } from '~/components/matches/scoring';
import { scale, Text, verticalScale } from '~/components/ui';
import type { Competition, CompetitionMatch } from '~/stores/competitions';

interface Props {
  competition: Competition;
  match: CompetitionMatch;
  sides: ScoringSides;
  /** Rendered between the two sides. */
  children?: ReactNode;
}

/** Both sides' pictures and names, mirrored. */
export const UpsertScoreTeams = observer(({ competition, match, sides, children }: Props) => {
  // The team is chosen by number, not by position: if sides[0] has number 2, the left column shows
  // match.team2 beside that side's own name.
  const column = ({ number, name }: ScoringSide, align: 'left' | 'right') => (
    <View style={[styles.side, align === 'right' && styles.mirrored]}>
      <TeamAvatar competition={competition} team={number === 1 ? match.team1 : match.team2} size={40} />
      <Text size={14} weight={800} align={align} numberOfLines={2} style={styles.name}>
        {name}
      </Text>
    </View>
  );
  return (
    <View style={styles.row}>
      {column(sides[0], 'left')}
      {children}
      {column(sides[1], 'right')}
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(6),
    paddingTop: verticalScale(8),
    paddingHorizontal: scale(14),
  },
  side: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: scale(8) },
  mirrored: { flexDirection: 'row-reverse' },
  name: { flex: 1 },
});
