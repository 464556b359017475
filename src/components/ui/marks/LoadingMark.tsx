import { StyleSheet } from 'react-native';
import { scale } from '~/common/scaling';
import { Images } from '../artwork';
import { Image } from '../images/Image';

/** Dots that turn, white for the dark ground of a button or a dialog. */
export const LoadingMark = ({ size }: { size: number }) => (
  <Image
    source={Images.loader()}
    loadingDisabled
    containStyles={[{ width: scale(size), height: scale(size) }, styles.white]}
  />
);

// The picture's dots are grey.
const styles = StyleSheet.create({ white: { alignSelf: 'center', filter: 'brightness(2)' } });
