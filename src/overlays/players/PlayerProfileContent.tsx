import { observable } from 'mobx';
import { createRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { safeBottomSpace, scale, verticalScale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { LoadingRows } from '~/components/loading';
import { ReviewStats } from '~/components/players/ReviewStats';
import { Text } from '~/components/ui';
import type { Player } from '~/stores/players';
import { PlayerProfileClubs } from './PlayerProfileClubs';
import { PlayerProfileCommunities } from './PlayerProfileCommunities';
import { PlayerProfileSports } from './PlayerProfileSports';
import { ReviewPlayerCard } from './reviews/ReviewPlayerCard';

/** Milliseconds for the review card to arrive before what is below it shows. */
const PATIENCE = 1000;

/** The body of a profile: bio, reviews, sports, clubs and communities. */
export class PlayerProfileContent extends BaseComponent<{ player: Player }> {
  /** What is below the review card waits a moment for it, or it would be pushed down at every visit. */
  @observable private accessor isReviewKnown = false;
  private readonly stats = createRef<ReviewStats>();
  private readonly ownReview = createRef<ReviewPlayerCard>();

  override async init() {
    setTimeout(() => (this.isReviewKnown = true), PATIENCE);
  }

  /** Reloads on return, because the user may have written a review there. */
  private openReviews(isReviewing: boolean) {
    const uri = `/overlays/view-player-review/${this.props.player.userId}`;
    void this.stores.services.navigation.post(uri, { isReviewing }, () => {
      void this.stats.current?.load();
      void this.ownReview.current?.load();
    });
  }

  override template({ player }: { player: Player }) {
    const { userId, bio } = player;
    return (
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.words}>
          {bio && (
            <Text type="body" align="center" color={Colors.BLACKGRAY} style={styles.bio}>
              {bio}
            </Text>
          )}
          <ReviewStats
            ref={this.stats}
            userId={userId}
            showHideLoader
            fullReport
            onPress={() => this.openReviews(false)}
            style={styles.stats}
          />
        </View>
        <View style={styles.cards}>
          <ReviewPlayerCard
            ref={this.ownReview}
            targetUser={player}
            isViewingOther
            shouldHideLoader
            allowColorChange
            showDetailButton
            descriptionNumOfLines={3}
            onReviewPress={() => this.openReviews(true)}
            onGoToReviewOther={() => this.openReviews(true)}
            onDidOpen={() => (this.isReviewKnown = true)}
          />
          {this.isReviewKnown ? <PlayerProfileSports player={player} /> : <LoadingRows />}
        </View>
        {this.isReviewKnown && (
          <>
            <PlayerProfileClubs player={player} />
            <PlayerProfileCommunities player={player} />
          </>
        )}
      </ScrollView>
    );
  }
}

const styles = StyleSheet.create({
  content: { paddingBottom: safeBottomSpace + verticalScale(24) },
  words: { backgroundColor: Colors.WHITE },
  bio: { paddingHorizontal: scale(34), paddingBottom: verticalScale(14) },
  stats: { paddingBottom: verticalScale(14) },
  cards: { gap: verticalScale(12), paddingTop: verticalScale(12), paddingHorizontal: scale(12) },
});
