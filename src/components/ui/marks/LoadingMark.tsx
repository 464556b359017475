import { Platform, StyleSheet } from 'react-native';
import { scale } from '~/common/scaling';
import { Images } from '../artwork';
import { Image } from '../images/Image';

/** A white spinner, for the dark background of a button or dialog. */
export const LoadingMark = ({ size }: { size: number }) => (
  <Image
    source={Images.loader()}
    loadingDisabled
    containStyles={[{ width: scale(size), height: scale(size) }, styles.white]}
  />
);

// The picture's dots are grey. iOS would brighten the box around them too.
const styles = StyleSheet.create({
  white: { alignSelf: 'center', ...(Platform.OS !== 'ios' && { filter: 'brightness(2)' }) },
});
