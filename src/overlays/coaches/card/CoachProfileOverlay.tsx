/*
 * Loads the coach named in the route and shows it on a card over a dark backdrop. A CoachCardDrag
 * keeps the raised state and supplies the touch handlers and two animated offsets, one for the
 * whole card and one for the panel over the photos. On release it asks this overlay whether there
 * are photos and either settles the panel or closes the overlay. Presses that could end a drag go
 * through unlessDragging.
 */
import { Animated, Pressable, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { BaseOverlay } from '~/components/base';
import { LoaderPane, LoadingRows } from '~/components/loading';
import {
  Colors,
  IconButton,
  safeTopSpace,
  scale,
  Tappable,
  TransitionConfig,
  TransitionTypes,
  verticalScale,
} from '~/components/ui';
import type { Coach } from '~/stores/coaches';
import { CoachCardDrag, PANEL_TOP } from './CoachCardDrag';
import { CoachProfileHeaderComponent } from './CoachProfileHeaderComponent';
import { CoachProfileInfoComponent } from './CoachProfileInfoComponent';
import { CoachProfileMediaComponent } from './CoachProfileMediaComponent';

/** A coach as others see them: a card that slides up, with the details on a panel over the photos. */
export default class CoachProfileOverlay extends BaseOverlay<{ coachId: string }> {
  override transitionIn = new TransitionConfig(TransitionTypes.SLIDE_IN_UP);
  /**
   * Leaves downwards, the same way a drag closes the card.
   */
  override transitionOut = new TransitionConfig(TransitionTypes.SLIDE_OUT_DOWN);
  private readonly coachId = Number(this.route.data.coachId);

  private readonly loader = new Loader({
    load: () => this.stores.services.coaches.coach.loadCoachById(this.coachId),
    cached: () => this.stores.states.coaches.getByCoachId(this.coachId),
  });

  private readonly drag = new CoachCardDrag({
    // A function, because the coach may not be loaded when the drag is created. Without photos a
    // drag can only close the card or let it return to rest.
    hasPhotos: () => Boolean(this.loader.value?.media.length),
    close: this.close,
  });

  override async init() {
    await this.loader.load();
  }

  /**
   * The flag is read while rendering, so the handler is swapped when a drag starts. The drag
   * clears the flag in a timeout after the release, so the click that ends a mouse drag still
   * meets the empty function.
   */
  private readonly unlessDragging = (action: () => unknown) => (this.drag.isDragging ? () => {} : action);

  private onShowChat(coach: Coach): void {
    const { userId } = this.stores.states.user;
    // Without a user id there is no chat to open, and the press does nothing.
    if (userId)
      void this.stores.services.navigation.post(`/overlays/chats/by-participants/${userId},${coach.userId}`);
  }

  private renderCoach(coach: Coach) {
    const { drag, unlessDragging } = this;
    const { isRaised, handlers } = drag;
    const hasPhotos = coach.media.length > 0;
    // Beside photos, the details scroll only once the panel is raised. Until then their area takes
    // the drag handlers instead, so that a swipe on the text raises the panel. With both at once,
    // scrolling and dragging would compete for the same gesture.
    const canScroll = isRaised || !hasPhotos;
    // The panel's top is fixed at the raised 50 and the offset pushes it down: at rest by 240, to
    // 290.
    const overPhotos = [styles.panel, { transform: [{ translateY: drag.panelOffset }] }];
    return (
      <>
        {hasPhotos && (
          <View {...handlers} style={styles.media}>
            <CoachProfileMediaComponent coach={coach} />
          </View>
        )}
        <Animated.View style={hasPhotos ? overPhotos : styles.fill}>
          <View {...handlers} style={!hasPhotos && styles.withoutPhotos}>
            <CoachProfileHeaderComponent
              coach={coach}
              onShowChat={unlessDragging(() => this.onShowChat(coach))}
            />
            {hasPhotos && (
              <Tappable
                aria-label={i18n.s(
                  isRaised ? 'CoachDetailInfoComponent:show_photos' : 'CoachDetailInfoComponent:show_details',
                )}
                onPress={unlessDragging(() => drag.setRaised(!isRaised))}
                style={styles.handle}
              >
                <View style={styles.grip} />
              </Tappable>
            )}
          </View>
          <View {...(!canScroll && handlers)} style={styles.fill}>
            <CoachProfileInfoComponent coach={coach} scrollEnabled={canScroll} />
          </View>
        </Animated.View>
      </>
    );
  }

  /**
   * The backdrop is hidden from keyboard and screen reader, for whom the close button does the
   * same. That button stands outside the loader pane, so it is there while the coach is still
   * loading.
   */
  override template() {
    return (
      <View style={styles.page}>
        <Pressable
          accessible={false}
          tabIndex={-1}
          style={styles.backdrop}
          onPress={this.unlessDragging(this.close)}
        />
        <Animated.View style={[styles.card, { transform: [{ translateY: this.drag.cardOffset }] }]}>
          <LoaderPane
            loader={this.loader}
            skeleton={
              <View style={styles.withoutPhotos}>
                <LoadingRows />
              </View>
            }
          >
            {(coach) => this.renderCoach(coach)}
          </LoaderPane>
          <IconButton
            icon="ico-cancel"
            label={i18n.s('common:close')}
            onPress={this.close}
            style={styles.close}
          />
        </Animated.View>
      </View>
    );
  }
}

/**
 * Shared by the card and the panel, so that both have the same corners and background.
 */
const rounded = {
  borderTopLeftRadius: scale(24),
  borderTopRightRadius: scale(24),
  backgroundColor: Colors.WHITE,
};

/**
 * The photos are 350 high and the resting panel begins at 290, so the lower 60 lie behind it and
 * show at its rounded corners. Without photos, a padding of 52 leaves 16 above the avatar, which
 * rises 36 out of the header. Turning off text selection keeps a mouse drag from marking text.
 */
const styles = StyleSheet.create({
  page: { flex: 1, overflow: 'hidden', paddingTop: Math.max(safeTopSpace, verticalScale(20)) },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.7)' },
  card: { ...rounded, flex: 1, overflow: 'hidden', userSelect: 'none' },
  fill: { flex: 1 },
  media: { height: verticalScale(350) },
  panel: {
    ...rounded,
    position: 'absolute',
    top: verticalScale(PANEL_TOP.raised),
    right: 0,
    bottom: 0,
    left: 0,
  },
  withoutPhotos: { paddingTop: scale(52) },
  handle: {
    position: 'absolute',
    top: 0,
    alignSelf: 'center',
    paddingVertical: scale(10),
    paddingHorizontal: scale(8),
  },
  grip: { width: scale(36), height: scale(4), borderRadius: scale(2), backgroundColor: Colors.LIGHTGRAY },
  close: {
    position: 'absolute',
    top: scale(8),
    right: scale(8),
    borderRadius: 22,
    backgroundColor: Colors.WHITE,
  },
});
