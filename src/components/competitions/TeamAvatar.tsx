import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors, Image, scale, SvgIcon } from '~/components/ui';
import type { Competition, CompetitionTeam } from '~/stores/competitions';
import { CompetitionParticipantAvatar } from './CompetitionParticipantAvatar';
import { backgroundOf } from './TeamPicture';

interface Props {
  competition: Competition;
  team: CompetitionTeam | undefined;
  size?: number;
}

/** A team's round picture, or bibs without one. In a single-player competition, the player. */
export const TeamAvatar = observer(({ competition, team, size = 36 }: Props) => {
  const player = competition.getSinglePlayer(team?.id);
  if (player) return <CompetitionParticipantAvatar participant={player} size={size} />;
  const picture = team?.draftImageData ?? team?.imageUrl;
  return (
    <View
      style={[
        styles.disc,
        { width: scale(size), height: scale(size), borderRadius: scale(size / 2) },
        team && { backgroundColor: backgroundOf(team) },
      ]}
    >
      {picture ? (
        <Image source={picture} loadingDisabled containStyles={StyleSheet.absoluteFill} />
      ) : (
        <SvgIcon name="ico-bibs" size={size / 2} />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  disc: {
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.PALEBLUE,
  },
});
