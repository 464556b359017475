import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors, Image, scale, SvgIcon } from '~/components/ui';
import type { CompetitionTeam } from '~/stores/competitions';

const { PALEBLUE, MEDIUMTEAL, GREEN, MEDIUMPINK, YELLOW, PALERED } = Colors;
const BACKGROUNDS = [PALEBLUE, MEDIUMTEAL, GREEN, MEDIUMPINK, YELLOW, PALERED];

/** Derived from the id, so that a team keeps its colour in every list. */
export function backgroundOf({ id }: CompetitionTeam) {
  const hash = id.split('').reduce((sum, char) => (sum * 31 + char.charCodeAt(0)) % 9973, 0);
  return BACKGROUNDS[hash % BACKGROUNDS.length];
}

/** A team's square picture, or bibs without one. */
export const TeamPicture = observer(({ team, size = 64 }: { team: CompetitionTeam; size?: number }) => {
  const picture = team.draftImageData ?? team.imageUrl;
  return (
    <View
      aria-hidden
      style={[
        styles.square,
        { width: scale(size), height: scale(size), backgroundColor: backgroundOf(team) },
      ]}
    >
      {picture ? (
        <Image source={picture} loadingDisabled containStyles={StyleSheet.absoluteFill} />
      ) : (
        <SvgIcon name="ico-bibs" size={size * 0.42} />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  square: { overflow: 'hidden', alignItems: 'center', justifyContent: 'center', borderRadius: scale(12) },
});
