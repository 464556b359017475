import { FeatureFlags, UserPermissions } from 'contract';
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { safeBottomSpace } from '~/common/scaling';
import { Button, Colors, scale, SwitchBar, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { ManageUserModel } from './ManageUserModel';

const Credential = ({ label, value, onChange }: { label: string; value: string; onChange: () => void }) => (
  <View style={styles.row}>
    <View style={styles.words}>
      <Text type="note">{label}</Text>
      <Text size={14} weight={700} selectable>
        {value}
      </Text>
    </View>
    <Button
      size="xs"
      type="blue-stroke"
      label={i18n.s('common:change')}
      aria-label={`${i18n.s('common:change')}: ${label}`}
      onPress={onChange}
    />
  </View>
);

const Link = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Touchable role="link" onPress={onPress} style={styles.row}>
    <Text size={13} weight={700} color={Colors.BLUE}>
      {i18n.s(text)}
    </Text>
  </Touchable>
);

interface SwitchesProps<Value> {
  title: string;
  all: readonly Value[];
  on?: readonly Value[];
  onToggle: (value: Value) => unknown;
}

const Switches = <Value extends string>({ title, all, on = [], onToggle }: SwitchesProps<Value>) => (
  <>
    <Text type="groupLabel" role="heading" style={styles.title}>
      {i18n.s(title)}
    </Text>
    {all.map((value) => (
      <View key={value} style={styles.row}>
        <Text size={13} style={styles.words}>
          {value}
        </Text>
        <SwitchBar aria-label={value} isActive={on.includes(value)} onSwitch={() => onToggle(value)} />
      </View>
    ))}
  </>
);

export const ManageUserDetails = observer(({ model }: { model: ManageUserModel }) => {
  const { email, feature_flags, permissions } = model.user;
  const openNoShows = () =>
    stores.services.navigation.post(`/overlays/players/${model.userId}/no-show-history`);
  return (
    <ScrollView contentContainerStyle={styles.content}>
      <Credential label={i18n.s('common:email')} value={email || '–'} onChange={model.onChangeEmail} />
      <Credential label={i18n.s('common:password')} value="••••••••••" onChange={model.onChangePassword} />
      {email ? <Link text="help:send_reset_password_email" onPress={model.onSendResetPasswordEmail} /> : null}
      <Link text="activity:no_show.history" onPress={openNoShows} />
      <Switches
        title="settings:manage_user.feature_locks"
        all={Object.values(FeatureFlags)}
        on={feature_flags}
        onToggle={model.updateFeatureLocks}
      />
      <Switches
        title="settings:manage_user.special_permissions"
        all={Object.values(UserPermissions)}
        on={permissions}
        onToggle={model.updateSpecialPermissions}
      />
    </ScrollView>
  );
});

const styles = StyleSheet.create({
  content: { paddingHorizontal: scale(16), paddingBottom: safeBottomSpace + scale(24) },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    minHeight: scale(50),
    paddingVertical: scale(10),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  words: { flex: 1 },
  title: { marginTop: scale(22) },
});
