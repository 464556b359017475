/*
 * Shows photos full screen, with paging, saving and, where permitted, deleting. Navigation turns
 * the route data into one object of urls, items and index, which the viewer, the head and the foot
 * all draw from. Swiping and the arrow buttons report to the same handler, so there is a single
 * current index. Paging and deleting replace that object as a whole. A picture without an item can
 * still be viewed and saved, but offers no deletion.
 */
import { MediaContext } from 'contract';
import { observable, observableRef } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { Logger } from '~/common/logging';
import { safeBottomSpace, scale, verticalScale } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { generateUUID } from '~/common/utilities';
import { BaseOverlay } from '~/components/base';
import { IconButton, LoadingMark, Text, TopSpace } from '~/components/ui';
import { savePicture } from '~/platform/photo-library';
import type { MediaItem } from '~/stores/media';
import { ComponentState, type RouteRecord } from '~/stores/navigation';
import { type OpenedPhotos, type PhotoSources, openedPhotos } from './lightBox/openedPhotos';
import { deletePicture, managesOwner } from './lightBox/ownership';
import { PhotoViewer } from './lightBox/PhotoViewer';
import { Uploader } from './lightBox/Uploader';

interface RouteData extends PhotoSources {
  context?: MediaItem['context'];
  context_id?: MediaItem['contextId'];
  allow_override_delete?: boolean;
}

/** A full-screen photo viewer. */
export default class MediaLightBoxOverlay extends BaseOverlay<RouteData> {
  override statusBarColor = Colors.BLACK;
  override transitionIn = new TransitionConfig(TransitionTypes.FADE_IN);
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT, 100);
  /**
   * Must be replaced, not changed in place, because observableRef tracks just the reference. An
   * item belongs to the URL at the same place: deletion cuts both lists at one position.
   */
  @observableRef accessor photos: OpenedPhotos = { urls: [], items: [], index: 0 };
  @observable accessor isDownloading = false;

  /**
   * Without a route it works from the one already held. With no picture to show, the overlay is
   * purged instead of opened.
   */
  override async onNavigate(route?: RouteRecord<RouteData>): Promise<number | void> {
    if (route) this.onUpdateRoute(route);
    this.photos = openedPhotos(this.route.data);
    return this.photos.urls.length ? ComponentState.Ready : ComponentState.Purge;
  }

  /**
   * Undefined when the current picture has no item; then both the delete button and the uploader
   * are left out.
   */
  private get selectedItem(): MediaItem | undefined {
    return this.photos.items[this.photos.index];
  }

  /**
   * The item's own values win and the route's fill the gaps. The operators differ: an empty
   * context also falls back to the route's, while a contextId does so only when it is null or
   * undefined. An item with contextId 7 on a route with context_id 9 gives 7; if neither has one,
   * the result is null.
   */
  private ownerOf({ context, contextId }: MediaItem) {
    const { context: kind, context_id } = this.route.data;
    return { context: context || kind || null, contextId: contextId ?? context_id ?? null };
  }

  /**
   * The channel check comes first, so neither authorship nor the route's override allows deleting
   * a channel's picture here. For other pictures one of three grounds is enough: the override,
   * having created the picture, or managing its owner.
   */
  private get allowDelete(): boolean {
    const item = this.selectedItem;
    if (!item || item.context === MediaContext.Channel) return false;
    const isOwn = item.createdBy === this.stores.states.user.userId;
    return Boolean(this.route.data.allow_override_delete) || isOwn || managesOwner(this.ownerOf(item));
  }

  private readonly onIndex = (index: number) => (this.photos = { ...this.photos, index });

  private readonly onDelete = () =>
    this.stores.services.app.ui.confirm({
      body: i18n.s('media:confirm_delete.text'),
      yes: i18n.s('common:delete'),
      onConfirm: () => this.onConfirmDelete(),
    });

  /**
   * The item is captured before the request, because the user can page on while it runs and
   * selectedItem would then name another picture. A falsy result from deletePicture leaves the
   * photos as they are.
   */
  private async onConfirmDelete(): Promise<void> {
    const item = this.selectedItem;
    if (!item) return;
    if (!(await deletePicture(this.ownerOf(item), item.id))) return;
    const { items, urls, index } = this.photos;
    // The user may have moved to another picture meanwhile.
    const place = items.indexOf(item);
    // That was the only picture, so nothing remains to show.
    if (urls.length === 1) return this.close();
    // The index follows the picture now on screen. Of five photos, number 3 (from zero) is deleted
    // while the user has moved to 4: 3 < 4, so the index becomes 3, where that picture now lies.
    // If the last one, 4, is deleted while shown, 4 is capped at 5 - 2 = 3, the new last place.
    this.photos = {
      items: items.toSpliced(place, 1),
      urls: urls.toSpliced(place, 1),
      index: Math.min(place < index ? index - 1 : index, urls.length - 2),
    };
  }

  private readonly onDownload = async () => {
    // Ignores a further press while a save is running, since each run would store another copy
    // under a new name.
    if (this.isDownloading) return;
    this.isDownloading = true;
    const { ui } = this.stores.services.app;
    try {
      // A false result is neither a success nor an error, so it shows no message at all. A thrown
      // error is logged and indicated.
      const isSaved = await savePicture(this.photos.urls[this.photos.index]!, `${generateUUID()}.jpg`);
      if (isSaved) ui.indicate(i18n.s('common:downloaded'));
    } catch (error) {
      Logger.warn('PHOTOS', error);
      ui.indicateError();
    }
    // Reached after success, refusal and failure alike, because the catch above does not rethrow.
    // Otherwise the loading mark would stay and block further saves.
    this.isDownloading = false;
  };

  override template() {
    const { index, urls } = this.photos;
    return (
      <View style={styles.page}>
        <TopSpace extraSpace={2} />
        <View style={styles.head}>
          <View style={styles.side}>
            <IconButton
              icon="ico-cancel"
              size={22}
              color={Colors.WHITE}
              label={i18n.s('common:close')}
              onPress={this.close}
            />
          </View>
          {urls.length > 1 && <Turns index={index} count={urls.length} onIndex={this.onIndex} />}
          <View style={[styles.side, styles.end]}>
            {this.isDownloading ? (
              <View style={styles.busy}>
                <LoadingMark size={20} />
              </View>
            ) : (
              <IconButton
                icon="ico-download"
                size={21}
                color={Colors.WHITE}
                label={i18n.s('media:save')}
                onPress={() => void this.onDownload()}
              />
            )}
            {this.allowDelete && (
              <IconButton
                icon="ico-trash"
                color={Colors.WHITE}
                label={i18n.s('common:delete')}
                onPress={this.onDelete}
              />
            )}
          </View>
        </View>
        <PhotoViewer urls={urls} index={index} onIndex={this.onIndex} onClose={this.close} />
        <View style={styles.foot}>{this.selectedItem && <Uploader item={this.selectedItem} />}</View>
      </View>
    );
  }
}

/**
 * The index counts from zero and is shown plus one, so 2 of 12 reads "3 / 12". The buttons are
 * disabled at both ends, which keeps the index in range, as onIndex itself takes the number
 * unchecked.
 */
interface TurnsProps {
  index: number;
  count: number;
  onIndex: (index: number) => void;
}

/** "3 / 12", with buttons as an alternative to swiping. */
const Turns = ({ index, count, onIndex }: TurnsProps) => (
  <View style={styles.turns}>
    <IconButton
      icon="ico-arrow-right"
      size={16}
      color={Colors.WHITE}
      label={i18n.s('media:previous')}
      disabled={index === 0}
      onPress={() => onIndex(index - 1)}
      style={[styles.back, index === 0 && styles.off]}
    />
    <Text size={14} weight={700} color={Colors.WHITE}>
      {index + 1} / {count}
    </Text>
    <IconButton
      icon="ico-arrow-right"
      size={16}
      color={Colors.WHITE}
      label={i18n.s('media:next')}
      disabled={index === count - 1}
      onPress={() => onIndex(index + 1)}
      style={index === count - 1 && styles.off}
    />
  </View>
);

/**
 * Both sides of the head have the same fixed width, so the counter between them stays centred
 * however many buttons are on the right. The automatic margin keeps the right side at the edge
 * when a single photo has no counter. The previous button is the right arrow turned by half a
 * circle.
 */
const styles = StyleSheet.create({
  page: { flex: 1, overflow: 'hidden', backgroundColor: Colors.BLACK },
  head: { zIndex: 1, flexDirection: 'row', alignItems: 'center', paddingHorizontal: scale(6) },
  side: { width: 92, flexDirection: 'row', alignItems: 'center' },
  end: { marginLeft: 'auto', justifyContent: 'flex-end' },
  busy: { margin: 12 },
  turns: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  back: { transform: [{ rotate: '180deg' }] },
  off: { opacity: 0.3 },
  foot: {
    minHeight: verticalScale(60),
    paddingHorizontal: scale(16),
    paddingBottom: safeBottomSpace + verticalScale(12),
  },
});
