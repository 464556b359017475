import { ScheduleParticipantStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { safeBottomSpace } from '~/common/scaling';
import { openPlayer } from '~/components/players/openPlayer';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import {
  BaseStyles,
  Colors,
  type IconName,
  LinkButton,
  Modal,
  ModalAnchor,
  scale,
  SvgIcon,
  Tappable,
  Text,
  Touchable,
} from '~/components/ui';
import stores from '~/stores';
import type { ScheduleRoles } from '../SchedulePerson';
import type { ParticipantSelection } from './ParticipantSelection';

const { Approved, Spectator } = ScheduleParticipantStatus;

const togglesOf = (roles?: ScheduleRoles) => ({
  isHost: roles?.isHost ?? false,
  isCoach: roles?.isCoach ?? false,
  isPaymentCollector: roles?.isPaymentCollector ?? false,
  isPlay: roles?.status === Approved,
});

type Toggle = keyof ReturnType<typeof togglesOf>;

interface Props {
  selection: ParticipantSelection;
  userId: number;
  visible: boolean;
  onClose: () => void;
}

/** One person's roles. Give it a new `key` for each opening, so that unconfirmed toggles never carry over. */
export const ScheduleParticipantRolesActionSheet = observer(
  ({ selection, userId, visible, onClose }: Props) => {
    const entry = selection.roles.get(userId);
    const saved = togglesOf(entry);
    const [toggles, setToggles] = useState(saved);
    const player = stores.states.players.getByUserId(userId);
    if (!player) return null;

    const names = Object.keys(toggles) as Toggle[];
    const hasChanged =
      names.some((name) => toggles[name]) && names.some((name) => toggles[name] !== saved[name]);
    const confirm = () => {
      const { isPlay, ...roles } = toggles;
      selection.setRoles(userId, { ...roles, status: isPlay ? Approved : Spectator });
      onClose();
    };
    const remove = () => {
      selection.remove(userId);
      onClose();
    };
    const openProfile = () => {
      onClose();
      openPlayer(userId);
    };
    const toggle = (name: Toggle, icon: IconName, label: string) => (
      <Tappable
        role="checkbox"
        aria-checked={toggles[name]}
        onPress={() => setToggles({ ...toggles, [name]: !toggles[name] })}
        style={styles.toggle}
      >
        <View style={[styles.disc, { backgroundColor: toggles[name] ? Colors.BLUE : Colors.DARKGRAY }]}>
          <SvgIcon name={icon} size={16} color={Colors.WHITE} />
        </View>
        <Text
          size={13}
          weight={700}
          color={toggles[name] ? Colors.BLUE : Colors.BLACK}
          style={BaseStyles.flex1}
        >
          {label}
        </Text>
      </Tappable>
    );

    return (
      <Modal isVisible={visible} label={player.name} anchor={ModalAnchor.Bottom} onRequestClose={onClose}>
        <View style={styles.sheet}>
          <View style={styles.row}>
            <Touchable onPress={openProfile} style={styles.person}>
              <View aria-hidden>
                <PlayerAvatar player={player} size={48} disabled />
              </View>
              <Text type="section" style={BaseStyles.flex1}>
                {player.name}
              </Text>
            </Touchable>
            {hasChanged && <LinkButton size={15} label={i18n.s('common:confirm')} onPress={confirm} />}
          </View>
          <View style={styles.row}>
            {toggle('isHost', 'ico-admin', i18n.s('meets:host'))}
            {toggle('isCoach', 'ico-whistle', i18n.s('meets:coach'))}
          </View>
          <View style={styles.row}>
            {toggle('isPaymentCollector', 'ico-card', i18n.s('common:payment_collector'))}
            {selection.isManaged && toggle('isPlay', 'ico-bib-stroke', i18n.s('common:player'))}
          </View>
          {entry && (
            <LinkButton
              size={15}
              label={i18n.s('common:remove')}
              color={Colors.RED}
              onPress={remove}
              style={styles.remove}
            />
          )}
        </View>
      </Modal>
    );
  },
);

const styles = StyleSheet.create({
  sheet: {
    gap: scale(10),
    padding: scale(16),
    paddingBottom: safeBottomSpace + scale(16),
    borderTopLeftRadius: scale(24),
    borderTopRightRadius: scale(24),
    backgroundColor: Colors.WHITE,
  },
  row: { flexDirection: 'row', gap: scale(10) },
  person: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: scale(12), paddingVertical: scale(4) },
  toggle: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    padding: scale(10),
    borderRadius: scale(12),
    backgroundColor: Colors.LIGHTBLUE,
  },
  disc: {
    width: scale(34),
    height: scale(34),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(17),
  },
  remove: { alignItems: 'center' },
});
