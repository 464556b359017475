/*
 * Runs a full-page overlay around one picture. A subclass supplies loadImage and the text key of
 * the button; init starts the load, and the template follows the loader from a waiting message to
 * the picture, or to an error with a retry. The loaded image is used in two forms: its base64 data
 * for the preview and its path for the share sheet. Once sharing succeeds, the overlay closes.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import type { RenderedImage } from '~/common/http';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import type { LoadResponse } from '~/common/loading/Loader';
import { Logger } from '~/common/logging';
import { safeBottomSpace, safeTopSpace, scale } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { BaseOverlay } from '~/components/base';
import { AsyncAction } from '~/components/forms';
import { Button, LinkButton, LoadingMark, Text } from '~/components/ui';
import { sharePicture } from '~/platform/share';
import { ShareImagePreview } from './ShareImagePreview';

/** Loads a picture that the server renders, shows it and hands it to the share sheet. */
export abstract class ShareImageOverlay<Data extends object> extends BaseOverlay<Data> {
  override transitionIn = new TransitionConfig(TransitionTypes.SLIDE_IN_UP);
  override transitionOut = new TransitionConfig(TransitionTypes.SLIDE_OUT_DOWN);

  /** The text key of the share button. */
  protected abstract readonly shareText: string;
  /**
   * Runs for the first load and again for a retry, so it must not count on being called once.
   */
  protected abstract loadImage(): Promise<LoadResponse<RenderedImage>>;

  /**
   * The arrow function puts off the call until load runs. While this field is set up, the fields
   * of the subclass do not exist yet.
   */
  private readonly image = new Loader({ load: () => this.loadImage() });

  private readonly share = new AsyncAction(async ({ path }: RenderedImage) => {
    // Closing waits for the share to finish. If sharing fails, close is skipped and the error is
    // logged, so the picture stays and the user can press the button again.
    try {
      await sharePicture({ uri: path, title: 'Zumaro' });
      await this.close();
    } catch (error) {
      Logger.warn('SHARE', error);
    }
  });

  override async init(): Promise<void> {
    await this.image.load();
  }

  override template() {
    // The base64 data alone decides whether the picture appears. The state matters only without
    // it, for the choice between the waiting and the error text.
    const { value, state } = this.image;
    const label = i18n.s(this.shareText);
    // close and image.load are handed over as bare functions, so both must work without being
    // called on their object.
    return (
      <View style={styles.page}>
        <LinkButton
          label={i18n.s('common:done')}
          size={15}
          color={Colors.WHITE}
          onPress={this.close}
          style={styles.done}
        />
        {value?.base64 ? (
          <>
            <ShareImagePreview uri={`data:image/jpeg;base64,${value.base64}`} label={label} />
            <Button label={label} iconLeft="ico-share" {...this.share.button(value)} style={styles.share} />
          </>
        ) : (
          <View style={styles.message}>
            {state === 'loading' && <LoadingMark size={32} />}
            <Text role="status" type="body" align="center" color={Colors.WHITE}>
              {i18n.s(state === 'loading' ? 'MatchShareImageOverlay:generating' : 'common:error_occurs')}
            </Text>
            {state === 'failed' && (
              <Button size="sm" label={i18n.s('common:try_again')} onPress={this.image.load} />
            )}
          </View>
        )}
      </View>
    );
  }
}

/**
 * The page keeps clear of the device's safe areas itself, with the padding at the top and the
 * margin below the share button.
 */
const styles = StyleSheet.create({
  page: { flex: 1, paddingTop: safeTopSpace, backgroundColor: Colors.BLACK },
  done: { alignSelf: 'flex-start', paddingHorizontal: scale(16) },
  message: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: scale(12), padding: scale(24) },
  share: {
    width: '90%',
    alignSelf: 'center',
    marginTop: scale(16),
    marginBottom: safeBottomSpace + scale(16),
  },
});
