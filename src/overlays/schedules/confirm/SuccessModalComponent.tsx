import { Language } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { weekdayName } from '~/components/dates/weekdays';
import { Button, Colors, Image, Images, Modal, scale, SvgIcon, Text } from '~/components/ui';

interface Props {
  visible: boolean;
  scheduleName: string;
  isoWeekday: number;
  isUpdate: boolean;
  onContinue: () => void;
}

/** Its button is the only way to continue: the editor beneath has nothing left to save. */
export function SuccessModalComponent({ visible, scheduleName, isoWeekday, isUpdate, onContinue }: Props) {
  const name = weekdayName(isoWeekday, 'dddd');
  const weekday = i18n.language === Language.Vietnamese ? name.toLowerCase() : name;
  return (
    <Modal isVisible={visible} label={scheduleName} backdropColor={Colors.YELLOW80} onEscape={onContinue}>
      <View style={styles.card}>
        <Image source={Images.bubbles()} loadingDisabled containStyles={styles.bubbles} />
        <View style={styles.disc}>
          <SvgIcon name="ico-checkmark" size={44} />
        </View>
        <Text type="header" weight={800} align="center" role="heading">
          {scheduleName}
        </Text>
        <Text type="body" align="center">
          {isUpdate
            ? i18n.s('ConfirmScheduleMeetsOverlay:success_updated_modal_description', { weekday })
            : i18n.s('ConfirmScheduleMeetsOverlay:success_created_modal_description', { weekday })}
        </Text>
        <Button
          label={i18n.s('ConfirmScheduleMeetsOverlay:see_club_activities')}
          onPress={onContinue}
          style={styles.button}
        />
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  card: {
    overflow: 'hidden',
    gap: scale(4),
    marginHorizontal: scale(24),
    padding: scale(20),
    borderRadius: scale(16),
    backgroundColor: Colors.WHITE,
  },
  bubbles: { position: 'absolute', top: 0, left: 0, right: 0, height: scale(150) },
  disc: {
    width: scale(96),
    height: scale(96),
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    marginVertical: scale(10),
    borderRadius: scale(48),
    backgroundColor: Colors.GREEN,
  },
  button: { marginTop: scale(14) },
});
