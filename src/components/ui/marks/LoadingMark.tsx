import { Platform, StyleSheet } from 'react-native';
import { scale } from '~/common/scaling';
import { Images } from '../artwork';
import { Image } from '../images/Image';

/** A white spinner, for the dark background of a button or dialog, or a blue one for a light background. */
export const LoadingMark = ({ size, isBlue = false }: { size: number; isBlue?: boolean }) => (
  <Image
    source={isBlue ? Images.loaderBlue() : Images.loader()}
    loadingDisabled
    containStyles={[{ width: scale(size), height: scale(size) }, !isBlue && styles.white]}
  />
);

// The picture's dots are grey. iOS would brighten the box around them too.
const styles = StyleSheet.create({
  white: { alignSelf: 'center', ...(Platform.OS !== 'ios' && { filter: 'brightness(2)' }) },
});
