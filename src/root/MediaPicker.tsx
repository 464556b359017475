/*
 * Gets pictures for any caller from the camera, the library or the clipboard. The show method
 * stores the caller's options and callback, then opens a sheet of sources. Camera and library
 * results go straight to the callback, while a clipboard picture is first previewed in a dialog.
 * The sheet and the dialog share one active flag, and preview decides which of them is drawn.
 * Dismissing either one doesn't call the callback.
 */
import { observable, observableRef, runInAction } from 'mobx';
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { Logger } from '~/common/logging';
import { safeBottomSpace, scale, verticalScale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { Button, IconButton, Image, Images, Modal, ModalAnchor, Text, Touchable } from '~/components/ui';
import { mayHoldPicture, readPicture } from '~/platform/clipboard';
import { type PickedImage, photos } from '~/platform/photos';
import { systemAlert } from '~/platform/system-alert';
import type { MediaPickerOptions, MediaPickerWidget } from '~/stores/app';

/**
 * The keys also serve as the list of options that show copies, so an option missing here would
 * never reach the media service.
 */
const DEFAULTS = {
  quality: 0.8,
  maxWidth: 1024,
  maxHeight: 1024,
  multiple: false,
  selectionLimit: 1,
  includeBase64: false,
};
/** iOS cannot open the camera while a sheet is still closing. */
const SHEET_LEAVES = 50;

/** The app-wide image picker: camera, library or clipboard. */
export class MediaPicker extends BaseComponent implements MediaPickerWidget {
  @observable accessor active = false;
  @observableRef accessor preview: string | null = null;
  private title?: string;
  /**
   * Not observable, like the title, so both must be set before active turns true and the sheet is
   * drawn.
   */
  private mayPaste = false;
  private wishes = DEFAULTS;
  private callback?: (files: PickedImage[]) => void;

  override async init() {
    this.stores.services.app.ui.setMediaPickerRef(this);
  }

  async show(options: MediaPickerOptions, callback: (files: PickedImage[]) => void) {
    // Awaited before the sheet opens, so that the paste row is there from the first draw.
    this.mayPaste = await mayHoldPicture();
    this.title = options.title;
    this.callback = callback;
    const wished = Object.keys(DEFAULTS) as (keyof typeof DEFAULTS)[];
    // Only null and undefined fall back to the default, so a 0 or false from the caller is kept.
    // For example, { quality: 0.5 } gives quality 0.5, maxWidth 1024 and multiple false.
    this.wishes = Object.fromEntries(
      wished.map((key) => [key, options[key] ?? DEFAULTS[key]]),
    ) as typeof DEFAULTS;
    // If this yields a picture, the picker opens on the preview instead of the sheet. A failure
    // counts as no picture. It is set before active, so the sheet doesn't flash up first.
    this.preview = await photos.takeInterrupted().catch(() => null);
    this.active = true;
  }

  /**
   * The callback and the wishes are kept, because pickFrom and usePreview still need them after
   * closing.
   */
  readonly onClose = () =>
    runInAction(() => {
      this.active = false;
      this.preview = null;
    });

  private pickFrom(source: 'launchCamera' | 'launchGallery') {
    this.onClose();
    setTimeout(async () => {
      try {
        // JavaScript looks up the callback before it awaits the picture, so a later call of show
        // cannot redirect this result. An error that the callback throws is also caught below.
        this.callback?.(await this.stores.services.media[source](this.wishes));
      } catch (error) {
        Logger.warn('MEDIA', error);
        this.stores.services.app.ui.indicateError();
      }
    }, SHEET_LEAVES);
  }

  /**
   * A failed read and a clipboard without a picture end the same way: the sheet closes before the
   * alert appears. Otherwise the picker stays active, and the preview takes the sheet's place.
   */
  private readonly previewClipboard = async () => {
    const picture = await readPicture().catch(() => null);
    if (picture) return (this.preview = picture);
    this.onClose();
    systemAlert(i18n.s('common:paste_from_clipboard_failed'));
  };

  private readonly usePreview = async () => {
    // The preview cannot be null here, as the button that calls this is drawn only while there is
    // one.
    const picture = { uri: this.preview!, fileName: 'clipboard.jpg', type: 'image/jpeg' };
    // The last entry wins, so base64 data is included even if the caller didn't ask for it.
    const file = await photos.prepare(picture, { ...this.wishes, includeBase64: true }).catch(() => null);
    // The dialog stays open after a failure, so the user can try again or delete the picture.
    if (!file) return this.stores.services.app.ui.indicateError();
    this.onClose();
    this.callback?.([file]);
  };

  /**
   * Deleting the preview leaves the picker active, which leads back to the sheet of sources.
   */
  override template() {
    if (!this.active) return null;
    return this.preview ? (
      <Modal
        isVisible
        label={i18n.s('common:photo')}
        anchor={ModalAnchor.Center}
        onRequestClose={this.onClose}
      >
        <View style={styles.preview}>
          <Image source={this.preview} resizeMode="cover" containStyles={styles.picture} />
          <View style={styles.answers}>
            <IconButton
              icon="ico-trash"
              color={Colors.RED}
              size={24}
              label={i18n.s('common:delete')}
              onPress={() => (this.preview = null)}
            />
            <Button
              label={i18n.s('common:continue')}
              fullWidth={false}
              iconRight="ico-download"
              iconRightStyle={styles.right}
              onPress={this.usePreview}
            />
          </View>
        </View>
      </Modal>
    ) : (
      <Modal
        isVisible
        label={this.title || i18n.s('common:photo')}
        anchor={ModalAnchor.Bottom}
        onRequestClose={this.onClose}
      >
        <View style={styles.sources}>
          {this.title && (
            <Text size={14} color={Colors.DARKGRAY}>
              {this.title}
            </Text>
          )}
          <Source
            text="common:take_photo"
            image={Images.icCamera()}
            onPress={() => this.pickFrom('launchCamera')}
          />
          <Source
            text="common:choose_from_library"
            image={Images.icImage()}
            onPress={() => this.pickFrom('launchGallery')}
          />
          {this.mayPaste && (
            <Source
              text="common:paste_from_clipboard"
              image={Images.icClipboard()}
              onPress={this.previewClipboard}
            />
          )}
        </View>
      </Modal>
    );
  }
}

const Source = ({
  text,
  image,
  onPress,
}: {
  /**
   * A translation key, not the text itself.
   */
  text: string;
  image: ComponentProps<typeof Image>['source'];
  onPress: () => void;
}) => (
  <Touchable style={styles.source} onPress={onPress}>
    <Image source={image} loadingDisabled containStyles={styles.mark} />
    <Text size={15}>{i18n.s(text)}</Text>
  </Touchable>
);

/**
 * The sheet reaches the bottom of the screen, so its padding keeps the last row clear of the
 * unsafe area. In the preview, the hidden overflow clips the picture to the rounded corners.
 */
const styles = StyleSheet.create({
  sources: {
    paddingTop: verticalScale(18),
    paddingHorizontal: scale(16),
    paddingBottom: safeBottomSpace,
    borderTopLeftRadius: scale(24),
    borderTopRightRadius: scale(24),
    backgroundColor: Colors.WHITE,
  },
  source: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(14),
    minHeight: scale(56),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  mark: { width: scale(32), height: scale(32) },
  preview: {
    marginHorizontal: scale(16),
    borderRadius: scale(16),
    overflow: 'hidden',
    backgroundColor: Colors.WHITE,
  },
  picture: { height: verticalScale(420) },
  answers: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    padding: scale(12),
  },
  right: { transform: [{ rotate: '-90deg' }] },
});
