import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, Image, scale, SvgIcon, Text, Touchable, verticalScale } from '~/components/ui';

interface Props {
  picture: string | null | undefined;
  onPress: () => void;
}

export const PictureButton = ({ picture, onPress }: Props) => (
  <Touchable onPress={onPress} style={styles.button}>
    <View style={[styles.disc, !picture && styles.empty]}>
      {picture ? (
        <Image source={picture} loadingDisabled containStyles={StyleSheet.absoluteFill} />
      ) : (
        <SvgIcon name="ico-camera" size={26} color={Colors.BLUE} />
      )}
    </View>
    <Text size={13} weight={700} color={Colors.BLUE}>
      {i18n.s('UpsertCompetitionTeamOverlay:add_team_avatar')}
    </Text>
  </Touchable>
);

const styles = StyleSheet.create({
  button: {
    alignSelf: 'center',
    alignItems: 'center',
    gap: verticalScale(6),
    marginBottom: verticalScale(14),
  },
  disc: {
    width: scale(84),
    height: scale(84),
    borderRadius: scale(42),
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.LIGHTBLUE,
  },
  empty: { borderWidth: scale(1.5), borderStyle: 'dashed', borderColor: Colors.BLUE },
});
