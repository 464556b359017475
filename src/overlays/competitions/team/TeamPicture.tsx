import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors, Image, scale, SvgIcon } from '~/components/ui';
import type { CompetitionTeam } from '~/stores/competitions';

/** A team's square picture, or bibs without one. */
export const TeamPicture = observer(({ team, size }: { team: CompetitionTeam; size: number }) => {
  const picture = team.draftImageData ?? team.imageUrl;
  return (
    <View style={[styles.square, { width: scale(size), height: scale(size) }]}>
      {picture ? (
        <Image source={picture} loadingDisabled containStyles={StyleSheet.absoluteFill} />
      ) : (
        <SvgIcon name="ico-bibs" size={size * 0.4} />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  square: {
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(12),
    backgroundColor: Colors.WHITE,
  },
});
