import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { FloatingSheet } from '~/components/activityForm';
import { openPlayer } from '~/components/players/openPlayer';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { BaseStyles, Colors, type IconName, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { RoleSelection } from './RoleSelection';

interface Props {
  selection: RoleSelection;
  userId: number;
  visible: boolean;
  onRoleChanged: () => void;
  onClose: () => void;
}

/** Gives one person the host or coach role, or takes it away. */
export const MeetRolesActionSheetComponent = observer(
  ({ selection, userId, visible, onRoleChanged, onClose }: Props) => {
    const player = stores.states.players.getByUserId(userId);
    if (!player) return null;
    const roles = selection.roles.get(userId);
    const openProfile = () => {
      onClose();
      openPlayer(userId);
    };
    const toggle = (role: 'toggleHost' | 'toggleCoach') => () => {
      selection[role](userId);
      onRoleChanged();
    };
    return (
      <FloatingSheet
        visible={visible}
        label={player.name}
        buttons={[{ text: i18n.s('common:close'), color: Colors.RED, onPress: onClose }]}
        onClose={onClose}
      >
        <Touchable onPress={openProfile} style={styles.person}>
          <PlayerAvatar player={player} size={50} disabled />
          <Text type="section" style={BaseStyles.flex1}>
            {player.name}
          </Text>
        </Touchable>
        <View style={styles.roles}>
          <RoleButton
            icon="ico-admin"
            label={i18n.s('meets:host')}
            isOn={roles?.isHost}
            disabled={roles?.isHost && selection.mustHost(userId)}
            onPress={toggle('toggleHost')}
          />
          <View style={styles.divider} />
          <RoleButton
            icon="ico-whistle"
            label={i18n.s('meets:coach')}
            isOn={roles?.isCoach}
            onPress={toggle('toggleCoach')}
          />
        </View>
      </FloatingSheet>
    );
  },
);

interface RoleButtonProps {
  icon: IconName;
  label: string;
  isOn?: boolean;
  disabled?: boolean;
  onPress: () => void;
}

const RoleButton = ({ icon, label, isOn = false, ...press }: RoleButtonProps) => (
  <Touchable role="checkbox" aria-checked={isOn} {...press} style={styles.role}>
    <View style={[styles.disc, { backgroundColor: isOn ? Colors.BLUE : Colors.DARKGRAY }]}>
      <SvgIcon name={icon} size={20} color={Colors.WHITE} />
    </View>
    <Text type="item" color={isOn ? Colors.BLUE : Colors.BLACK}>
      {label}
    </Text>
  </Touchable>
);

const styles = StyleSheet.create({
  person: { flexDirection: 'row', alignItems: 'center', gap: scale(12), padding: scale(16) },
  roles: { flexDirection: 'row', borderTopWidth: 1, borderTopColor: Colors.WHITEGRAY },
  divider: { width: 1, backgroundColor: Colors.WHITEGRAY },
  role: { flex: 1, alignItems: 'center', gap: scale(8), padding: scale(18) },
  disc: {
    width: scale(42),
    height: scale(42),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(21),
  },
});
