/*
 * Opens a sheet that searches GIFs page by page and passes the picked one to the caller. Each show
 * call stores the caller's callback and builds a paged list, which the search field and the grid
 * then share. Hiding drops both, so no search text or result carries over to the next opening.
 */
import { observableRef } from 'mobx';
import { Keyboard, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { PagedList } from '~/common/paging';
import { BaseComponent } from '~/components/base';
import { Colors, Modal, ModalAnchor, scale, SearchField, Text, verticalScale, window } from '~/components/ui';
import type { Gif, GifPickerWidget } from '~/stores/app';
import type { FoundGif } from '~/stores/channels';
import { GifGrid } from './GifGrid';

/** The sheet in which a GIF is searched and picked. Closing it picks nothing. */
export class GifPicker extends BaseComponent implements GifPickerWidget {
  /** A new list for each opening; null while the sheet is closed. */
  @observableRef accessor gifs: PagedList<FoundGif> | null = null;
  /**
   * Set only between show and hide.
   */
  private onSelect?: (event: { media: Gif }) => void;

  override async init() {
    this.stores.services.app.ui.setGifPickerRef(this);
  }

  show(onSelect: (event: { media: Gif }) => void): void {
    this.onSelect = onSelect;
    // The list asks for pages of 24 through the channels service and tells items apart by their
    // id.
    this.gifs = new PagedList({
      pageSize: 24,
      keyOf: ({ id }) => id,
      load: (page) => this.stores.services.channels.gifs.search(page),
    });
    // Loads the first page at once, before anything is typed; show does not wait for it.
    void this.gifs.load();
  }

  /**
   * An arrow property, so it can be passed to the modal and keep its this.
   */
  readonly hide = (): void => {
    Keyboard.dismiss();
    this.gifs = null;
    this.onSelect = undefined;
  };

  /**
   * Passes on just the three fields of the media and leaves out the preview address, which serves
   * the grid alone. The sheet stays open until hide runs.
   */
  private readonly onPick = ({ id, url, aspectRatio }: FoundGif) =>
    this.onSelect?.({ media: { id, url, aspectRatio } });

  override template() {
    const { gifs } = this;
    if (!gifs) return null;
    return (
      <Modal
        isVisible
        label={i18n.s('Chat:drawer.gifs')}
        anchor={ModalAnchor.Bottom}
        onRequestClose={this.hide}
      >
        <View style={styles.sheet}>
          <View style={styles.header}>
            <SearchField
              value={gifs.searchText}
              onChange={gifs.search}
              placeholder={i18n.s('Chat:gifs.search')}
            />
            <Text type="note" align="center">
              {i18n.s(this.stores.states.app.giphyApiKey ? 'Chat:gifs.from_giphy' : 'Chat:gifs.built_in')}
            </Text>
          </View>
          <GifGrid gifs={gifs} onPick={this.onPick} />
        </View>
      </Modal>
    );
  }
}

/**
 * Three quarters of the window: a height of 800 gives a sheet of 600.
 */
const styles = StyleSheet.create({
  sheet: {
    height: window.height * 0.75,
    flexShrink: 1,
    borderTopLeftRadius: scale(24),
    borderTopRightRadius: scale(24),
    backgroundColor: Colors.WHITE,
  },
  header: {
    gap: verticalScale(6),
    paddingTop: verticalScale(18),
    paddingBottom: verticalScale(4),
    paddingHorizontal: scale(16),
  },
});
