import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { Button, Footer, Text } from '~/components/ui';
import stores from '~/stores';
import type { Player } from '~/stores/players';
import { SadDisc } from './PlayerProfileAbsent';

interface Props {
  player: Player;
  onUnblock: () => void;
}

/** For a block in either direction. Only the blocker gets the unblock button. */
export const PlayerProfileBlocked = observer(({ player, onUnblock }: Props) => {
  const { blockedByUserIds, blockedUserIds } = stores.states.user;
  const isBlockedByThem = blockedByUserIds.includes(player.userId);
  return (
    <View style={styles.page}>
      <ScrollView>
        <SadDisc>
          <Text type="section" align="center">
            {i18n.s(isBlockedByThem ? 'common:blocked.target' : 'common:blocked.player')}
          </Text>
          <Text type="body" align="center" color={Colors.DARKGRAY}>
            {i18n.s('common:blocked.note')}
          </Text>
        </SadDisc>
      </ScrollView>
      {blockedUserIds.includes(player.userId) && (
        <Footer style={styles.footer}>
          <Button
            size="sm"
            type="blue-stroke"
            label={i18n.s('common:block.manage')}
            onPress={() => void stores.services.navigation.post('/overlays/settings/blocked-players')}
            style={styles.manage}
          />
          <Button size="sm" label={i18n.s('common:unblock')} onPress={onUnblock} style={styles.unblock} />
        </Footer>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1 },
  footer: { flexDirection: 'row', gap: scale(10) },
  manage: { flexGrow: 2 },
  unblock: { flexGrow: 1 },
});
