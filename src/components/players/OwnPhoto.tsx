import { observer } from 'mobx-react-lite';
import { useMemo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import { scale } from '~/common/scaling';
import { getCurrentTimestamp } from '~/common/time';
import { Image, LoadingMark } from '~/components/ui';
import stores from '~/stores';
import { Initial } from './Initial';

interface Props {
  size: number;
  /** A new picture is being uploaded. */
  isBusy: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Adds a cache-busting parameter to remote URLs. Local files need none. */
const fresh = (url: string | null) =>
  url?.startsWith('http') ? `${url}${url.includes('?') ? '&' : '?'}ver=${getCurrentTimestamp(true)}` : url;

/** The signed-in user's current picture, bypassing the image cache. */
export const OwnPhoto = observer(({ size, isBusy, style }: Props) => {
  const { imageUrl, name } = stores.states.user;
  const source = useMemo(() => fresh(imageUrl), [imageUrl]);
  const disc = { width: scale(size), height: scale(size), borderRadius: scale(size / 2) };
  return (
    <View style={[disc, styles.disc, style]}>
      <Initial name={name} size={size * 0.42} />
      {source && <Image source={source} loadingDisabled containStyles={[disc, styles.picture]} />}
      {isBusy && (
        <View style={[disc, styles.busy]}>
          <LoadingMark size={28} />
        </View>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  disc: { alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.BLUE },
  picture: StyleSheet.absoluteFill,
  busy: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.BLACK40,
  },
});
