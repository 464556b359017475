/*
 * Draws one side of a match in the score header, in one of three layouts. A preset team gets its
 * bib, its name and a small list of its members. A side without members gets a placeholder, which
 * opens the match editor for those who may manage matches. A hand-picked side gets pictures and
 * short names.
 */
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { TeamBib } from '~/components/participants';
import { shortName } from '~/components/players/TileName';
import { Text } from '~/components/ui';
import type { Meet } from '~/stores/meets';
import { ParticipantPicture } from '../../participants/ParticipantPicture';
import { EmptySide } from '../EmptySide';
import { namesOf, playersOf, type Side, teamIdOf } from '../sides';

interface Props {
  meet: Meet;
  side: Side;
  isFirst: boolean;
  onEdit: () => void;
}

export const HeaderSide = observer(({ meet, side, isFirst, onEdit }: Props) => {
  const teamId = teamIdOf(side);
  // A preset team's members come in any status, so the unconfirmed are dropped here; hand-picked
  // players stay either way.
  const players = playersOf(meet, side).filter(({ isConfirm }) => isConfirm || !teamId);
  const names = namesOf(meet, players);
  if (teamId) {
    // The first side is mirrored, with its bib after right-aligned text, so the two bibs face each
    // other.
    const align = isFirst ? 'right' : 'left';
    return (
      <View style={[styles.team, isFirst && styles.mirrored]}>
        <TeamBib teamId={teamId} size={32} />
        <View style={styles.side}>
          <Text type="item" align={align}>
            {i18n.s(`teams:${teamId}`)}
          </Text>
          <Text
            size={names.length > 5 ? 9 : 10}
            weight={500}
            color={Colors.DARKGRAY}
            align={align}
            numberOfLines={6}
          >
            {names.join(', ')}
          </Text>
        </View>
      </View>
    );
  }
  // Tests the side's own members, not the players found: if the picked players have all left the
  // meet, the list below is empty instead.
  if (!side?.members.length)
    return (
      <EmptySide
        size={48}
        align="center"
        onPress={meet.userParticipant?.canManageMatches ? onEdit : undefined}
      />
    );
  // Up to four players get pictures that share a width of 96: one or two at 48, three at 32, four
  // at 24. From five on, just the scrolling names remain.
  return (
    <View style={styles.side}>
      {players.length < 5 && (
        <View style={styles.faces}>
          {players.map((player) => (
            <ParticipantPicture
              key={player.id}
              participant={player}
              startDateTime={meet.startDateTime}
              size={96 / Math.max(2, players.length)}
            />
          ))}
        </View>
      )}
      <ScrollView style={styles.names}>
        {names.map((name, index) => (
          <Text key={index} size={12.5} weight={700} align="center" numberOfLines={1}>
            {shortName(name)}
          </Text>
        ))}
      </ScrollView>
    </View>
  );
});

const styles = StyleSheet.create({
  side: { flex: 1 },
  team: { flex: 1, flexDirection: 'row', gap: scale(6) },
  mirrored: { flexDirection: 'row-reverse' },
  faces: { flexDirection: 'row', justifyContent: 'center', gap: scale(4), marginBottom: verticalScale(5) },
  names: { maxHeight: scale(112) },
});
