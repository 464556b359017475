import { UserStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { BackButton, Colors, IconButton, scale, Text, TopSpace } from '~/components/ui';
import type { ManageUserModel } from './ManageUserModel';

const STATUSES = {
  [UserStatus.Active]: { text: 'common:active', color: Colors.TEAL },
  [UserStatus.Blocked]: { text: 'settings:manage_user.status_banned', color: Colors.RED },
  [UserStatus.Deleting]: { text: 'settings:manage_user.status_deleting', color: Colors.RED },
  [UserStatus.Deleted]: { text: 'settings:manage_user.status_deleted', color: Colors.DARKGRAY },
};

export const ManageUserHeader = observer(
  ({ model, onBack }: { model: ManageUserModel; onBack: () => void }) => {
    const { profile, status } = model.user;
    return (
      <View>
        <TopSpace extraSpace={4} />
        <View style={styles.row}>
          <BackButton onPress={onBack} />
          <PlayerAvatar userId={model.userId} size={40} disabled />
          <View style={styles.names}>
            <Text size={15} weight={700} role="heading" numberOfLines={2}>
              {profile.name}
            </Text>
            {status && (
              <Text size={12} weight={700} color={STATUSES[status].color}>
                {i18n.s(STATUSES[status].text)}
              </Text>
            )}
          </View>
          <IconButton icon="ico-more" label={i18n.s('common:more')} onPress={model.onShowMore} />
        </View>
      </View>
    );
  },
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: scale(6), paddingBottom: scale(4) },
  names: { flex: 1, marginLeft: scale(10) },
});
