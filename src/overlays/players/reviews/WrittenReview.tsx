/*
 * Draws one grid cell for a review that the user wrote about another player: avatar, name, and
 * either the endorsement's tags or a coloured pill with the review type. The name is looked up in
 * the players store by the review's target id, and the component observes that store, so the name
 * appears once the player is known there. A tap on the lower part goes through openReviewOf, which
 * hands onReturn to the navigation so that the list can reload.
 */
import { ReviewType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { TileName } from '~/components/players/TileName';
import { Colors, scale, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import { type Review, USER_REVIEW_TYPE_COLORS } from '~/stores/playerReview';
import { EndorsementTagsIcon } from './EndorsementTagsIcon';
import { openReviewOf } from './openReviewOf';

/**
 * Also sets the review's top padding: 44 + 4 = 48 units keep the name clear of the avatar that
 * lies over it.
 */
const AVATAR = 44;

/** The avatar opens the player, the rest of the cell the review. They are siblings, since buttons must not nest. */
export const WrittenReview = observer(({ review, onReturn }: { review: Review; onReturn: () => void }) => {
  // Tags are used for endorsements only; the other types are told apart by the pill.
  const { targetUserId, reviewType: type, tags } = review;
  // Settles both text and contrast: a warning gets white text, and whatever else reaches the pill
  // is labelled as feedback in black.
  const isWarning = type === ReviewType.Warning;
  return (
    <View style={styles.cell}>
      <PlayerAvatar userId={targetUserId} size={AVATAR} style={styles.avatar} />
      <Touchable onPress={() => openReviewOf(targetUserId, onReturn)} style={styles.review}>
        <TileName name={stores.states.players.getByUserId(targetUserId)?.name} />
        {type === ReviewType.Endorsement ? (
          <EndorsementTagsIcon tags={tags} iconOnly />
        ) : (
          <View style={[styles.pill, { backgroundColor: USER_REVIEW_TYPE_COLORS[type] }]}>
            <Text type="badge" color={isWarning ? Colors.WHITE : Colors.BLACK}>
              {i18n.s(isWarning ? 'common:warning' : 'common:feedback')}
            </Text>
          </View>
        )}
      </Touchable>
    </View>
  );
});

/**
 * Three cells of 33.3% fill a row of the wrapping parent. The avatar is positioned absolutely and
 * needs its zIndex, since the touchable comes later in the tree and would otherwise cover it and
 * take its taps.
 */
const styles = StyleSheet.create({
  cell: { width: '33.3%' },
  avatar: { position: 'absolute', alignSelf: 'center', zIndex: 1 },
  review: { alignItems: 'center', gap: scale(3), paddingTop: scale(AVATAR + 4), paddingHorizontal: scale(4) },
  pill: { paddingVertical: scale(2), paddingHorizontal: scale(8), borderRadius: scale(24) },
});
