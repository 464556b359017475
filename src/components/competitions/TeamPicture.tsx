import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors, Image, scale, SvgIcon } from '~/components/ui';
import type { CompetitionTeam } from '~/stores/competitions';
import { discUrl } from '~/stores/media';

const { PALEBLUE, MEDIUMTEAL, GREEN, MEDIUMPINK, YELLOW, PALERED } = Colors;
const BACKGROUNDS = [PALEBLUE, MEDIUMTEAL, GREEN, MEDIUMPINK, YELLOW, PALERED];

/** Derived from the id, so that a team keeps its colour in every list. */
function backgroundOf({ id }: CompetitionTeam) {
  const hash = id.split('').reduce((sum, char) => (sum * 31 + char.charCodeAt(0)) % 9973, 0);
  return BACKGROUNDS[hash % BACKGROUNDS.length];
}

interface Props {
  team: CompetitionTeam | undefined;
  size?: number;
  isRound?: boolean;
}

/** A team's picture, or bibs without one. */
export const TeamPicture = observer(({ team, size = 64, isRound }: Props) => {
  const picture = team?.draftImageData ?? team?.imageUrl;
  const shape = {
    width: scale(size),
    height: scale(size),
    borderRadius: scale(isRound ? size / 2 : 12),
    backgroundColor: team ? backgroundOf(team) : PALEBLUE,
  };
  return (
    <View aria-hidden style={[styles.frame, shape]}>
      {picture ? (
        <Image source={discUrl(picture, size)} loadingDisabled containStyles={StyleSheet.absoluteFill} />
      ) : (
        <SvgIcon name="ico-bibs" size={size * (isRound ? 0.5 : 0.42)} />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  frame: { overflow: 'hidden', alignItems: 'center', justifyContent: 'center' },
});
