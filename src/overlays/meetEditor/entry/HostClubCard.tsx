/*
 * Draws a club with a select button and, if it has tags, a row of pills for the whole club and its
 * active tags. What is chosen comes in as tagIds and presses go out through the callbacks with the
 * club's id, so one pair of handlers serves the whole list. The only state kept here is the value
 * behind the entrance animation.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Animated, Platform, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { GroupAvatar } from '~/components/clubs/GroupAvatar';
import { BaseStyles, Button, cardStyle, ChoicePill, scale, Text } from '~/components/ui';
import type { Group } from '~/stores/groups';
import { countLabel } from '~/components/activityForm/countLabel';

/**
 * Stands among the tag ids as a pill of its own, so it must never equal the id of a real tag.
 * Callers take it out before they send ids on.
 */
export const WHOLE_CLUB = 'all';

interface Props {
  club: Group;
  /** Cards fade in one after another. */
  index: number;
  tagIds: readonly string[];
  onSelectTag: (clubId: number, tagId: string) => void;
  onAdd: (clubId: number) => void;
}

/** A club that can host the meet, with the member tags that the meet can be limited to. */
export const HostClubCard = observer(({ club, index, tagIds, onSelectTag, onAdd }: Props) => {
  // The initializer runs once, so later renders keep the same animated value and don't start the
  // card at zero again.
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const useNativeDriver = Platform.OS !== 'web';
    // The delay grows by 80 ms per card: the first starts after 150 ms, the fourth after 150 + 3 ×
    // 80 = 390 ms. The native driver is used everywhere except on the web.
    Animated.timing(opacity, { toValue: 1, duration: 200, delay: 150 + 80 * index, useNativeDriver }).start();
  }, [opacity, index]);
  // Derived from the opacity, so the card slides down into its place exactly while it fades in.
  const translateY = opacity.interpolate({ inputRange: [0, 1], outputRange: [-scale(12), 0] });

  const chips = [
    { id: WHOLE_CLUB, label: countLabel(i18n.s('common:all'), club.counts.members) },
    ...club.activeTags.map(({ groupTagId, tag, counts }) => ({
      id: groupTagId,
      label: countLabel(tag, counts.users),
    })),
  ];
  return (
    <Animated.View
      role="group"
      aria-label={club.name}
      style={[cardStyle, styles.card, { opacity, transform: [{ translateY }] }]}
    >
      <View style={styles.club}>
        <GroupAvatar imageUrl={club.imageUrl} sportId={club.sportId} />
        <Text type="item" style={BaseStyles.flex1}>
          {club.name}
        </Text>
        <Button type="blue-stroke" size="xs" label={i18n.s('common:select')} onPress={() => onAdd(club.id)} />
      </View>
      {club.tags.length > 0 && (
        <View style={styles.chips}>
          {chips.map(({ id, label }) => (
            <ChoicePill
              key={id}
              isOneOfMany
              label={label}
              isChosen={tagIds.includes(id)}
              onPress={() => onSelectTag(club.id, id)}
            />
          ))}
        </View>
      )}
    </Animated.View>
  );
});

const styles = StyleSheet.create({
  card: { gap: scale(10), padding: scale(14) },
  club: { flexDirection: 'row', alignItems: 'center', gap: scale(12) },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(8) },
});
