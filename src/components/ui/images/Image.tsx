import { Image as CachingImage, type ImageContentFit, type ImageProps, type ImageSource } from 'expo-image';
import { type ReactNode, useEffect, useState } from 'react';
import {
  type ImageSourcePropType,
  type ImageStyle,
  Platform,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { Network } from '~/common/device';
import { scale } from '~/common/scaling';
import { Images } from '../artwork';

type Source = string | number | ImageSource | ImageSourcePropType | null | undefined;

interface Props extends Omit<ImageProps, 'source' | 'style'> {
  source?: Source;
  /** Tried in order, until one of them loads. */
  sourceSet?: readonly Source[];
  style?: StyleProp<ImageStyle>;
  containStyles?: StyleProp<ViewStyle>;
  /** The picture's alignment in its parent. */
  align?: ViewStyle['alignSelf'];
  /** The fallback when no source could be loaded. */
  defaultComponent?: ReactNode;
  loadingDisabled?: boolean;
  blueLoader?: boolean;
  loadingStyle?: StyleProp<ImageStyle>;
  resizeMode?: 'cover' | 'contain' | 'stretch' | 'center';
}

const FITS: Record<NonNullable<Props['resizeMode']>, ImageContentFit> = {
  cover: 'cover',
  contain: 'contain',
  stretch: 'fill',
  center: 'none',
};

/** In the browser, bundled images have relative URLs. */
const isLoadable = (source: ImageSource | number) =>
  typeof source === 'number' || !source.uri || /http|file|base64|^\//.test(source.uri);

/**
 * On phones, a recycled row would show the face of the row before until its own has come, and Android would decode a
 * picture again for each row.
 */
const cacheOf = (subject: string): Pick<ImageProps, 'recyclingKey' | 'cachePolicy'> =>
  Platform.select({
    ios: { recyclingKey: subject },
    android: { recyclingKey: subject, cachePolicy: 'memory-disk' },
    default: {},
  });

const START = { index: 0, isLoading: true, isError: false, attempt: 0 };

/** An image with a spinner while it loads. One that failed is loaded again when the connection returns. */
export function Image({
  source,
  sourceSet = [source],
  style,
  containStyles,
  align,
  defaultComponent,
  loadingDisabled,
  blueLoader,
  loadingStyle,
  resizeMode = 'cover',
  alt,
  'aria-label': label = alt,
  ...rest
}: Props) {
  const sources = sourceSet
    .filter((entry) => entry != null && entry !== '')
    .map((entry) => (typeof entry === 'string' ? { uri: entry } : (entry as ImageSource | number)));
  // Lists recycle views, so the loading state resets when the sources change.
  const subject = sources.map((entry) => (typeof entry === 'number' ? entry : entry.uri)).join('\n');
  const [held, setProgress] = useState({ ...START, subject });
  const progress = held.subject === subject ? held : { ...START, subject };

  const { attempt, isError } = progress;
  useEffect(() => {
    if (!isError) return undefined;
    return Network.onReconnect(() => setProgress({ ...START, subject, attempt: attempt + 1 }));
  }, [isError, subject, attempt]);

  if (isError && defaultComponent) return defaultComponent;

  const current = sources[progress.index];
  const box = [styles.box, align && { alignSelf: align }, style as StyleProp<ViewStyle>, containStyles];
  if (current === undefined || !isLoadable(current)) return <View style={box} />;

  const onError = () =>
    setProgress(
      progress.index + 1 < sources.length
        ? { ...progress, index: progress.index + 1 }
        : { ...progress, isError: true },
    );
  return (
    <View style={box}>
      <CachingImage
        key={attempt}
        source={current}
        contentFit={FITS[resizeMode]}
        accessible={Boolean(label)}
        // An unlabelled image is decorative. The empty label stops browsers from reading out its URL.
        accessibilityLabel={label ?? ''}
        onLoad={() => setProgress({ ...progress, isLoading: false })}
        onError={onError}
        {...cacheOf(subject)}
        {...rest}
        style={styles.picture}
      />
      {progress.isLoading && !loadingDisabled && (
        <CachingImage
          source={(blueLoader ? Images.loaderBlue() : Images.loader()) as ImageSource}
          accessibilityLabel=""
          style={[styles.loader, loadingStyle]}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { width: '100%', alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  picture: StyleSheet.absoluteFill,
  loader: { width: scale(18), height: scale(18) },
});
