import { GroupVisibility } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { GroupAvatar } from '~/components/clubs/GroupAvatar';
import { Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { Player } from '~/stores/players';
import { ProfileSection } from './ProfileSection';

/** Private clubs show to their own members only. */
export const PlayerProfileClubs = observer(({ player }: { player: Player }) => {
  const joined = new Set(stores.states.groups.joinedGroups.map(({ id }) => id));
  const clubs = player.groups.filter(
    ({ groupId, visibility }) => visibility === GroupVisibility.Public || joined.has(groupId),
  );
  if (!clubs.length) return null;
  return (
    <ProfileSection title={i18n.s('common:clubs')}>
      <View style={styles.tiles}>
        {clubs.map(({ groupId, imageUrl, sportId, name }) => (
          <Touchable
            key={groupId}
            style={styles.tile}
            onPress={() => void stores.services.navigation.post(`/overlays/clubs/${groupId}`)}
          >
            <GroupAvatar imageUrl={imageUrl} sportId={sportId} size="lg" />
            <Text size={12.5} weight={700} align="center" numberOfLines={2}>
              {name}
            </Text>
          </Touchable>
        ))}
      </View>
    </ProfileSection>
  );
});

const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', rowGap: verticalScale(16) },
  tile: {
    width: '33.33%',
    alignItems: 'center',
    gap: verticalScale(6),
    paddingHorizontal: scale(4),
  },
});
