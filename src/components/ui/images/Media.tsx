/*
 * Shows a stored or uploading picture with a busy layer or a failure panel on top. Loading and
 * uploading fail separately: the component's own flags track the load, while the media item's
 * status tracks the upload. A load error unmounts the image, and clearing that error mounts a new
 * one, which is how the timer, the retry button and a reconnect each start another attempt. The
 * retry button uploads again if the upload failed, and otherwise loads again.
 */
import { MediaStatus } from 'contract';
import { actionBound, observable, runInAction } from 'mobx';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import { Network } from '~/common/device';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { contentUrl, type MediaItem, type MediaSize } from '~/stores/media';
import { BaseComponent } from '~/components/base/BaseComponent';
import { Animations, LottieView, SvgIcon } from '../artwork';
import { Image } from './Image';
import { Text } from '../text/Text';
import { Touchable } from '../buttons/Touchable';

/** The server keeps every picture in these renditions. */
export const MEDIA_SIZES = { sm: 'sm', md: 'md', lg: 'lg' } as const satisfies Record<MediaSize, MediaSize>;

interface Props {
  id: string | number;
  /** A picture that is still uploading is shown from the local file. */
  media?: MediaItem;
  size?: MediaSize;
  style?: StyleProp<ViewStyle>;
  resizeMode?: 'cover' | 'contain' | 'stretch' | 'center';
}

/**
 * In milliseconds.
 */
const RETRY_AFTER = 1000;

/**
 * A picture stored on the server. A failed load is retried once automatically, and then on request or when the
 * connection returns.
 */
export class Media extends BaseComponent<Props> {
  @observable accessor loading = true;
  /**
   * While this is true, the image is not mounted.
   */
  @observable accessor imageLoadError = false;
  /**
   * Stays true once set, so a mounted component gets a single automatic retry.
   */
  @observable accessor hasRetried = false;
  @observable accessor retryCount = 0;
  /**
   * Covers the time until the retry request settles, when the item may still have its failed
   * status.
   */
  @observable accessor isUploadingAgain = false;

  private retryTimer?: ReturnType<typeof setTimeout>;
  private stopListening?: () => void;

  /** A retry uses a different URL, to bypass the image cache. */
  get url(): string {
    const { id, media, size = 'sm' } = this.props;
    // The local file wins over the server, and its path never gets the retry suffix.
    if (media?.localPath) return media.localPath;
    // This URL already has a query such as `?sm`, so the suffix starts with `&` and the first
    // retry ends in `?sm&r=1`.
    const url = contentUrl(String(id), size);
    return this.retryCount > 0 ? `${url}&r=${this.retryCount}` : url;
  }

  get uploading(): boolean {
    return this.isUploadingAgain || this.props.media?.status === MediaStatus.Pending;
  }

  override async init(): Promise<void> {
    // A reconnect leaves a picture alone unless its load has failed.
    this.stopListening = Network.onReconnect(() => this.imageLoadError && this.onRetry());
  }

  override async destroy(): Promise<void> {
    this.stopListening?.();
    // Otherwise a pending retry would still change the state after the component is gone.
    clearTimeout(this.retryTimer);
  }

  @actionBound onLoaded(): void {
    this.loading = false;
  }

  /**
   * Clearing the error mounts a fresh image, and `loading` puts the busy layer back over it.
   */
  @actionBound onRetry(): void {
    this.loading = true;
    this.imageLoadError = false;
  }

  /** The item's own status reports another failure. */
  @actionBound async onUploadAgain(): Promise<void> {
    this.isUploadingAgain = true;
    // The button that leads here appears only for an item with a failed status, so `media` is set.
    // A rejection is swallowed so that the flag below is still cleared.
    await this.stores.services.media.retryUpload(this.props.media!).catch(() => {});
    this.isUploadingAgain = false;
  }

  @actionBound onError(): void {
    this.imageLoadError = true;
    // The error is set before this check, so a later failure unmounts the picture too and shows
    // the panel.
    if (this.hasRetried) return;
    this.loading = true;
    // `hasRetried` is set when the timer fires, not when it starts, so the load error shows no
    // panel during the wait. The single action lets observers see the new URL and the cleared
    // error together.
    this.retryTimer = setTimeout(
      () =>
        runInAction(() => {
          this.retryCount += 1;
          this.hasRetried = true;
          this.onRetry();
        }),
      RETRY_AFTER,
    );
  }

  override template({ media, style, resizeMode }: Props) {
    // A new upload attempt hides the panel at once, before the status changes.
    const hasFailedToUpload = media?.status === MediaStatus.Failed && !this.isUploadingAgain;
    return (
      <View style={[styles.box, style]}>
        {!this.imageLoadError && (
          <Image
            source={this.url}
            resizeMode={resizeMode}
            loadingDisabled
            onLoad={this.onLoaded}
            onError={this.onError}
            containStyles={styles.layer}
          />
        )}
        {!this.imageLoadError && (this.uploading || this.loading) && (
          <Busy progress={media?.uploadProgress} />
        )}
        {(hasFailedToUpload || (this.imageLoadError && this.hasRetried)) && (
          <Failed
            message={i18n.s(hasFailedToUpload ? 'common:error_uploading' : 'common:error_loading')}
            onRetry={hasFailedToUpload ? this.onUploadAgain : this.onRetry}
          />
        )}
      </View>
    );
  }
}

/**
 * At 0, at 100 or without a value, only the animation is shown.
 */
const Busy = ({ progress }: { progress?: number | null }) => (
  <View style={[styles.layer, styles.busy]}>
    <LottieView source={Animations.loader} autoPlay loop style={styles.loader} />
    {progress != null && progress > 0 && progress < 100 && (
      <Text size={12} color={Colors.WHITE}>
        {progress}%
      </Text>
    )}
  </View>
);

/**
 * The caller picks both message and handler, so the panel serves failed loads and failed uploads
 * alike.
 */
const Failed = ({ message, onRetry }: { message: string; onRetry: () => void }) => (
  <View style={[styles.layer, styles.failed]}>
    <Text size={12} weight={700} color={Colors.RED} align="center">
      {message}
    </Text>
    <Touchable style={styles.retry} onPress={onRetry}>
      <SvgIcon name="ico-reset" size={14} color={Colors.BLUE} />
      <Text size={12} weight={700} color={Colors.BLUE}>
        {i18n.s('common:retry')}
      </Text>
    </Touchable>
  </View>
);

/**
 * `layer` fills the box, so the picture, the busy layer and the failure panel lie on top of each
 * other in the order they are rendered.
 */
const styles = StyleSheet.create({
  box: { width: '100%', height: '100%', backgroundColor: Colors.WHITE, overflow: 'hidden' },
  layer: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  busy: { backgroundColor: 'rgba(0, 0, 0, 0.7)' },
  loader: { width: scale(48), height: scale(48) },
  failed: { padding: scale(8), backgroundColor: 'rgba(255, 255, 255, 0.8)' },
  retry: { flexDirection: 'row', alignItems: 'center', gap: scale(4), paddingVertical: scale(6) },
});
