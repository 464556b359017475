/*
 * Shows the texts of a coach profile above a carousel of its photos. The slides live in one
 * CoachPhotos object, which the menu actions and the empty frame call and whose slide list the
 * template reads back. A MobX reaction set up in init watches the number of slides and scrolls to
 * a new one; destroy ends it. Without slides, a dashed frame that starts the first upload takes
 * the carousel's place.
 */
import { reaction } from 'mobx';
import { createRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { safeBottomSpace } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { CoachInfo } from '~/components/players/CoachInfo';
import {
  Carousel,
  type CarouselHandle,
  Colors,
  IconButton,
  Image,
  LoadingMark,
  scale,
  SvgIcon,
  Text,
  Touchable,
} from '~/components/ui';
import type { Coach } from '~/stores/coaches';
import { contentUrl } from '~/stores/media';
import { CoachPhotos, type Slide } from './CoachPhotos';

const text = (key: string, values?: Record<string, number>) =>
  i18n.s(`CoachDetailInfoComponent:${key}`, values);

/** Lets the carousel lay out a new slide before it scrolls there. */
const LAYOUT_DELAY = 500;

/** The texts of an own coach profile, and its photos to add, replace and delete. */
export class CoachProfile extends BaseComponent<{ coach: Coach }> {
  /**
   * The id is read once, at construction, so another coach needs another instance of this
   * component.
   */
  private readonly photos = new CoachPhotos(this.props.coach.id);
  private readonly carousel = createRef<CarouselHandle>();
  private stopFollowing?: () => void;

  override async init() {
    // A reaction skips the initial value, so opening a profile that has photos does not scroll.
    // Growing from 2 to 3 slides scrolls to index 2, while a deletion or a replacement leaves the
    // position alone. The ref is null while the empty frame is shown, hence the optional call.
    this.stopFollowing = reaction(
      () => this.photos.slides.length,
      (count, before) => count > before && this.carousel.current?.scrollTo(count - 1),
      { delay: LAYOUT_DELAY },
    );
  }

  override async destroy() {
    // Disposing also drops a scroll that still waits for its delay.
    this.stopFollowing?.();
  }

  /**
   * With a media id, pick replaces that photo; without one it adds a photo, which is offered only
   * while mayAdd holds.
   */
  private showPhotoMenu(mediaId: string): void {
    const { photos } = this;
    this.stores.services.app.ui.showActionSheet({
      title: text('upload_option_title'),
      options: [
        ...(photos.mayAdd ? [{ text: text('upload_new_photo'), action: () => photos.pick() }] : []),
        { text: text('upload_replace_photo'), action: () => photos.pick(mediaId) },
        { text: text('delete_photo'), textColor: Colors.RED, action: () => photos.remove(mediaId) },
      ],
    });
  }

  /**
   * A busy slide, or one without a media id, gets no camera button, so its menu cannot be opened.
   * Places count from 0 but the label from 1: place 0 is read out as 1.
   */
  private readonly renderSlide = ({ mediaId, isBusy }: Slide, place: number) =>
    isBusy || !mediaId ? (
      <View role="progressbar" aria-label={i18n.s('kit:loading')} style={[styles.frame, styles.busy]}>
        <LoadingMark size={40} />
      </View>
    ) : (
      <View style={styles.frame}>
        <Image source={contentUrl(mediaId)} containStyles={StyleSheet.absoluteFill} />
        <IconButton
          icon="ico-camera"
          size={18}
          color={Colors.WHITE}
          label={text('change_photo', { index: place + 1 })}
          onPress={() => this.showPhotoMenu(mediaId)}
          style={styles.camera}
        />
      </View>
    );

  override template({ coach: { experience, rate, notes } }: { coach: Coach }) {
    // The carousel keys slides by position, since a slide may have no media id yet.
    const { slides } = this.photos;
    return (
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.texts}>
          <CoachInfo title={text('experience')} text={experience || text('add_experience')} />
          <CoachInfo title={text('rates')} text={rate || text('add_rate')} />
          {notes ? <CoachInfo title={text('notes')} text={notes} /> : null}
          <Text type="section" role="heading">
            {text('featured_photos')}
          </Text>
        </View>
        {slides.length ? (
          <Carousel
            ref={this.carousel}
            items={slides}
            keyOf={(_, place) => place}
            renderItem={this.renderSlide}
          />
        ) : (
          <Touchable onPress={() => this.photos.pick()} style={[styles.frame, styles.empty]}>
            <SvgIcon name="ico-camera" size={32} color={Colors.BLUE} />
            <Text size={14} weight={700} color={Colors.BLUE}>
              {text('upload_photo_title')}
            </Text>
          </Touchable>
        )}
      </ScrollView>
    );
  }
}

/**
 * Photos, busy slides and the empty frame share the same frame, so the layout keeps its height
 * when one takes the place of another.
 */
const styles = StyleSheet.create({
  content: { paddingBottom: safeBottomSpace + scale(24) },
  texts: { gap: scale(16), padding: scale(16), paddingBottom: scale(10) },
  frame: {
    height: scale(272),
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(8),
    marginHorizontal: scale(16),
    overflow: 'hidden',
    borderRadius: scale(16),
    backgroundColor: Colors.LIGHTBLUE,
  },
  busy: { backgroundColor: Colors.DARKGRAY },
  empty: { borderWidth: scale(1.5), borderStyle: 'dashed', borderColor: Colors.GRAY },
  camera: {
    position: 'absolute',
    top: scale(8),
    right: scale(8),
    borderRadius: 22,
    backgroundColor: Colors.DARKGRAY,
  },
});
