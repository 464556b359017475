import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { displayName, TeamBib } from '~/components/participants';
import { calledName } from '~/components/players/TileName';
import { Text } from '~/components/ui';
import type { Meet } from '~/stores/meets';
import { ParticipantPicture } from '../../participants/ParticipantPicture';
import { EmptySide } from '../EmptySide';
import { openMatchEditor } from '../links';
import { isChosen, playersOf, type Side, sideNames, teamIdOf } from '../sides';

interface Props {
  meet: Meet;
  side: Side;
  matchId: string;
  pos: 'left' | 'right';
  hasLost: boolean;
  /** Whole names fit. */
  isFullWidth?: boolean;
  isPreview?: boolean;
}

const MAX_FACES = 3;

/** For one short line. The whole name stands where somebody else in the meet goes by the same one. */
function cardName(meet: Meet, name: string): string {
  const called = calledName(name);
  const isShared =
    called !== name &&
    meet.participants
      .map((each) => displayName(meet, each))
      .some((other) => other !== name && ` ${other}`.endsWith(` ${called}`));
  return isShared ? name : called;
}

/** One side of a match card. */
export const MeetMatchTeamView = observer((props: Props) => {
  const { meet, side, matchId, pos, hasLost, isFullWidth, isPreview } = props;
  if (!isChosen(side) && !isPreview)
    return (
      <EmptySide
        size={30}
        align={pos}
        onPress={meet.userParticipant?.canManageMatches ? () => openMatchEditor(meet, matchId) : undefined}
      />
    );
  const teamId = teamIdOf(side);
  const players = teamId ? [] : playersOf(meet, side);
  const overlap = { marginLeft: scale(players.length > 2 ? -16 : -8) };
  return (
    <View style={styles.side}>
      <View style={[styles.marks, pos === 'right' && styles.right, hasLost && styles.faded]}>
        {teamId && <TeamBib teamId={teamId} size={30} />}
        {players.length <= MAX_FACES &&
          players.map((player, index) => (
            <View key={player.id} style={[styles.face, index > 0 && overlap]}>
              <ParticipantPicture participant={player} startDateTime={meet.startDateTime} size={32} />
            </View>
          ))}
      </View>
      {sideNames(meet, side).map((name, index) => (
        <Text
          key={index}
          size={10.5}
          weight={hasLost ? 500 : 700}
          color={hasLost ? Colors.DARKGRAY : Colors.BLACK}
          align={pos}
          numberOfLines={1}
        >
          {isFullWidth ? name : cardName(meet, name)}
        </Text>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  side: { flex: 1, pointerEvents: 'none' },
  marks: { flexDirection: 'row', marginBottom: verticalScale(3) },
  right: { justifyContent: 'flex-end' },
  faded: { opacity: 0.35 },
  face: { borderRadius: scale(16), boxShadow: `0 0 0 ${scale(2)}px ${Colors.WHITE}` },
});
