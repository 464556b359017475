/*
 * Presents the review form in a rounded sheet over a dimmed backdrop, for the player named in the
 * route data. A route without a player is turned away during navigation, before the form needs
 * one. The close button and a successful submit end in the same handler, which notifies the opener
 * and then closes the overlay.
 */
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { Colors, IconButton, scale, TopSpace, TransitionConfig, TransitionTypes } from '~/components/ui';
import { ComponentState, type RouteRecord } from '~/stores/navigation';
import type { Review } from '~/stores/playerReview';
import type { Player } from '~/stores/players';
import { UpsertPlayerReview } from './UpsertPlayerReview';

interface Data {
  player?: Player;
  /**
   * With a review the form starts from its values; without one it starts blank.
   */
  review?: Review;
}

/** The review form on its own, over the page that opened it. */
export default class PlayerReviewOverlay extends BaseOverlay<Data> {
  override transitionIn = new TransitionConfig(TransitionTypes.FADE_IN);
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT);

  /**
   * The base class handles the route first, and its resulting state is passed on unless the player
   * is missing.
   */
  override async onNavigate(route?: RouteRecord<Data>) {
    const state = await super.onNavigate(route);
    return this.route.data.player ? state : ComponentState.Purge;
  }

  /**
   * The close button calls this too, so the route's callback tells the opener that the form is
   * done with, not that a review was saved.
   */
  private readonly onDidSubmitReview = () => {
    this.route.callback?.();
    void this.close();
  };

  override template() {
    // The non-null assertion on `player` below relies on `onNavigate` having answered `Purge` for
    // a route without one.
    const { player, review } = this.route.data;
    return (
      <View style={styles.backdrop}>
        <TopSpace extraSpace={12} />
        <View style={styles.sheet}>
          <IconButton
            icon="ico-cancel"
            size={24}
            color={Colors.DARKGRAY}
            label={i18n.s('common:close')}
            onPress={this.onDidSubmitReview}
            style={styles.close}
          />
          <UpsertPlayerReview player={player!} review={review} onDidSubmit={this.onDidSubmitReview} />
        </View>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, backgroundColor: Colors.BLACK40 },
  sheet: {
    flex: 1,
    overflow: 'hidden',
    paddingTop: scale(10),
    borderTopLeftRadius: scale(24),
    borderTopRightRadius: scale(24),
    backgroundColor: Colors.WHITE,
  },
  close: { position: 'absolute', top: scale(4), right: scale(4), zIndex: 1 },
});
