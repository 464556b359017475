import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { safeBottomSpace } from '~/common/scaling';
import {
  Colors,
  type IconName,
  Modal,
  ModalAnchor,
  scale,
  SvgIcon,
  Text,
  Touchable,
  verticalScale,
} from '~/components/ui';
import stores from '~/stores';
import type { ChatSettingsModel } from './ChatSettingsModel';
import { deleteChat, leaveChat } from './leaving';

/** The options sheet: leave, delete, community standards and report. */
export const ChatSettingsOptions = observer(({ model }: { model: ChatSettingsModel }) => {
  const close = () => model.toggleOptions(false);
  const then = (action: () => unknown) => () => {
    close();
    void action();
  };
  const { channel, mayDelete, optionsVisible } = model;
  return (
    <Modal
      label={i18n.s('kit:options')}
      isVisible={optionsVisible}
      onRequestClose={close}
      showCancel={false}
      anchor={ModalAnchor.Bottom}
      style={styles.place}
    >
      <View style={styles.card}>
        <Touchable
          onPress={then(() => stores.services.navigation.post('/overlays/help/community-standards'))}
          style={styles.row}
        >
          <Text size={15} style={styles.words}>
            {i18n.s('help:community_standards')}
          </Text>
          <SvgIcon name="ico-arrow-right" size={16} color={Colors.GRAY} />
        </Touchable>
        <Text type="note">{i18n.s('channels:chat_settings.action_sheet_description')}</Text>
        <View style={styles.ways}>
          <Way
            icon="ico-cancel"
            text="channels:chat_settings.leave_chat"
            onPress={then(() => leaveChat(channel))}
          />
          {mayDelete && (
            <Way
              icon="ico-trash"
              text="channels:chat_settings.delete_chat"
              isRed
              onPress={then(() => deleteChat(channel))}
            />
          )}
        </View>
        <Touchable onPress={then(model.onReport)} style={[styles.row, styles.report]}>
          <Text size={15} align="center" style={styles.words}>
            {i18n.s('feedback:report_objectionable')}
          </Text>
        </Touchable>
      </View>
      <Touchable onPress={close} style={[styles.card, styles.close]}>
        <Text size={15} weight={700} color={Colors.RED}>
          {i18n.s('common:close')}
        </Text>
      </Touchable>
    </Modal>
  );
});

interface WayProps {
  icon: IconName;
  text: string;
  isRed?: boolean;
  onPress: () => void;
}

const Way = ({ icon, text, isRed, onPress }: WayProps) => (
  <Touchable onPress={onPress} style={[styles.way, isRed && styles.red]}>
    <SvgIcon name={icon} size={20} color={isRed ? Colors.RED : Colors.BLACK} />
    <Text size={15} weight={700} align="center" color={isRed ? Colors.RED : Colors.BLACK}>
      {i18n.s(text)}
    </Text>
  </Touchable>
);

const styles = StyleSheet.create({
  place: { gap: verticalScale(8), paddingHorizontal: scale(12), paddingBottom: safeBottomSpace + scale(12) },
  card: { padding: scale(16), borderRadius: scale(16), backgroundColor: Colors.WHITE },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  words: { flex: 1 },
  ways: { flexDirection: 'row', gap: scale(8), marginVertical: verticalScale(12) },
  way: {
    flex: 1,
    alignItems: 'center',
    gap: verticalScale(6),
    padding: scale(12),
    borderRadius: scale(12),
    backgroundColor: Colors.LIGHTBLUE,
  },
  red: { backgroundColor: Colors.LIGHTRED },
  report: { borderTopWidth: 1, borderTopColor: Colors.WHITEGRAY, paddingTop: verticalScale(8) },
  close: { minHeight: verticalScale(44), alignItems: 'center', justifyContent: 'center' },
});
