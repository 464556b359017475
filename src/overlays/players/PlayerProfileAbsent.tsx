import { UserPermissions } from 'contract';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { Image, Images, LinkButton, Text } from '~/components/ui';
import stores from '~/stores';
import type { Player } from '~/stores/players';

/** Replaces the body of a banned, deleted or blocked profile. */
export const SadDisc = ({ children }: { children?: ReactNode }) => (
  <View style={styles.page}>
    <View style={styles.disc}>
      <Image source={Images.frown()} loadingDisabled resizeMode="contain" containStyles={styles.face} />
    </View>
    {children}
  </View>
);

/** The header has the explanation. */
export const PlayerProfileBanned = () => <SadDisc />;

export const PlayerProfileDeleted = observer(({ player }: { player: Player }) => (
  <SadDisc>
    <Text type="section" align="center">
      {i18n.s('common:deleted_player')}
    </Text>
    {stores.states.user.permissions.includes(UserPermissions.ManageUsers) && (
      <LinkButton
        size={15}
        label={i18n.s('settings:manage_user')}
        role="link"
        onPress={() => void stores.services.navigation.post(`/overlays/players/${player.userId}/manage`)}
      />
    )}
  </SadDisc>
));

const styles = StyleSheet.create({
  page: {
    flexGrow: 1,
    alignItems: 'center',
    gap: verticalScale(4),
    paddingTop: verticalScale(28),
    paddingBottom: verticalScale(28),
    paddingHorizontal: scale(30),
  },
  disc: {
    width: scale(168),
    height: scale(168),
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: verticalScale(20),
    borderRadius: scale(84),
    backgroundColor: Colors.WHITE,
  },
  face: { width: scale(112), height: scale(112) },
});
