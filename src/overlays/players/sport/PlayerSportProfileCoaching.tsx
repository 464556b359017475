/*
 * Shows what a player offers as a coach in one sport: photos, experience, rates and notes. The
 * coach record comes from the signed-in user's store when the profile is their own, and from the
 * sport profile otherwise. Ownership also decides whether edit links appear; they lead to the same
 * editor that creates a new profile.
 */
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { safeBottomSpace } from '~/common/scaling';
import { CoachInfo } from '~/components/players/CoachInfo';
import {
  Colors,
  EmptyState,
  Image,
  Images,
  scale,
  SideScroll,
  Text,
  Touchable,
  verticalScale,
} from '~/components/ui';
import stores from '~/stores';
import type { Coach } from '~/stores/coaches';
import { contentUrl } from '~/stores/media';
import type { SportPaneProps } from './SportPaneProps';

/**
 * Posted bare with a sportId to create a profile, or with a coach id appended to edit an existing
 * one.
 */
const EDITOR = '/overlays/coaches/manage-coach-profile';

/**
 * Draws the coach's pictures as a sideways strip, or nothing when there are none. A photo's local
 * path is preferred as the source, and the content URL for its id is the fallback.
 */
const Photos = observer(({ coach }: { coach: Coach }) => {
  // Entries without media contribute an empty array to flatMap and so vanish, which keeps the
  // count and the positions in the labels in step with the photos shown.
  const photos = coach.media.flatMap(({ media }) => media ?? []);
  // The light box receives all ids together with the tapped one, so it has the whole set and a
  // starting point.
  const ids = photos.map(({ id }) => id);
  if (!photos.length) return null;
  return (
    <SideScroll contentContainerStyle={styles.photos}>
      {photos.map(({ id, localPath }, place) => (
        <Touchable
          key={id}
          aria-label={i18n.s('CoachDetailInfoComponent:photo', { index: place + 1, total: ids.length })}
          onPress={() =>
            stores.services.navigation.post('/overlays/media-light-box', { ids, initial_id: id })
          }
        >
          <Image source={localPath ?? contentUrl(id)} containStyles={styles.photo} />
        </Touchable>
      ))}
    </SideScroll>
  );
});

export const PlayerSportProfileCoaching = observer(({ player, sportProfile }: SportPaneProps) => {
  const { navigation } = stores.services;
  const { user } = stores.states;
  const { sportId, coachProfile } = sportProfile;
  // Selects the data source below and switches on the edit links.
  const isOwn = player.userId === user.userId;
  // The user's own copy has photo changes that the cached sport profile lacks.
  const coach = (isOwn && user.coaches.find((own) => own.sportId === sportId)) || coachProfile;
  // The overlay lists this tab for another player only if a coach profile exists, so the offer to
  // create one is reached on the user's own page. This branch does not check ownership itself.
  if (!coach)
    return (
      <ScrollView>
        <EmptyState
          picture={Images.whistle()}
          title={i18n.s('CoachesComponent:no_coach')}
          action={{
            label: i18n.s('common:create_coach_profile'),
            // Passes the sport along, because no coach id exists yet that could identify it.
            onPress: () => void navigation.post(EDITOR, { sportId }),
          }}
        />
      </ScrollView>
    );

  // Gives false for another player's profile, which React renders as nothing, so callers can place
  // the result without a check of their own.
  const editLink = (label = 'common:edit') =>
    isOwn && (
      <Touchable role="link" onPress={() => navigation.post(`${EDITOR}/${coach.id}`)} style={styles.link}>
        <Text size={13} weight={700} color={Colors.BLUE}>
          {i18n.s(label)}
        </Text>
      </Touchable>
    );
  // Applied with ||, so an empty text counts as not given, just like a missing one.
  const none = i18n.s('CoachDetailInfoComponent:not_given');
  // The notes block has three outcomes. With notes it shows them, plus an edit link for the owner;
  // without notes the owner sees only the link to add some, and other viewers see no block or
  // divider at all. The inner ternary keeps an empty string out of the View, where React Native
  // accepts no bare text.
  return (
    <ScrollView tabIndex={0} contentContainerStyle={styles.content}>
      <Photos coach={coach} />
      <View style={styles.texts}>
        <CoachInfo title={i18n.s('common:experience')} text={coach.experience || none} action={editLink()} />
        <CoachInfo title={i18n.s('common:rates')} text={coach.rate || none} action={editLink()} />
        {Boolean(coach.notes || isOwn) && (
          <View style={styles.notes}>
            {coach.notes ? <Text type="body">{coach.notes}</Text> : null}
            {editLink(coach.notes ? 'common:edit' : 'CoachDetailInfoComponent:add_notes')}
          </View>
        )}
      </View>
    </ScrollView>
  );
});

/**
 * The bottom padding adds the safe area, so the last text can scroll clear of the screen's lower
 * edge.
 */
const styles = StyleSheet.create({
  content: { gap: scale(16), paddingTop: scale(16), paddingBottom: safeBottomSpace + verticalScale(24) },
  photos: { gap: scale(8), paddingHorizontal: scale(16) },
  photo: {
    width: scale(220),
    height: scale(150),
    borderRadius: scale(12),
    backgroundColor: Colors.WHITEGRAY,
  },
  texts: { gap: verticalScale(14), paddingHorizontal: scale(16) },
  notes: {
    gap: scale(8),
    paddingTop: verticalScale(14),
    borderTopWidth: 1,
    borderTopColor: Colors.WHITEGRAY,
  },
  link: { alignSelf: 'flex-start' },
});
