import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { Storage } from '~/common/storage';
import { withoutCountry } from '~/components/communities/communityNames';
import { SvgIcon, Text } from '~/components/ui';
import type { Player } from '~/stores/players';
import { ProfileSection } from './ProfileSection';

/** "Hanoi, Vietnam" keeps the country; "Brooklyn, New York, USA" is clear without it. */
const shownName = (name: string) => (name.split(',').length > 2 ? withoutCountry(name) : name);

/** The player's communities. */
export const PlayerProfileCommunities = observer(({ player: { communityIds } }: { player: Player }) => {
  const communities = communityIds.map((id) => Storage.communities.getById(id)).filter(Boolean);
  return (
    <ProfileSection title={i18n.s('common:communities')}>
      <View>
        {!communities.length && <Text type="body">{i18n.s('common:none')}</Text>}
        {communities.map((community, place) => (
          <View key={community!.id} style={[styles.row, place > 0 && styles.next]}>
            <SvgIcon name="ico-home" size={20} color={Colors.BLUE} />
            <Text type="item" style={styles.name}>
              {shownName(community!.name)}
            </Text>
          </View>
        ))}
      </View>
    </ProfileSection>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(12), minHeight: scale(46) },
  next: { borderTopWidth: 1, borderTopColor: Colors.LIGHTERGRAY },
  name: { flex: 1 },
});
