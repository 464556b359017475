import { MeetParticipantType } from 'contract';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { safeBottomSpace, scale, verticalScale } from '~/common/scaling';
import { Modal, ModalAnchor, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { Meet } from '~/stores/meets';
import { type ReservedSpot, UpsertReservedSpotComponent } from '../participants/UpsertReservedSpotComponent';
import type { MeetPage } from '../page/MeetPage';
import { onRequestPlusOne } from './requestGuest';

interface Props {
  page: MeetPage;
  meet: Meet;
}

/** The typed values are kept until the request succeeds. */
export const MeetFooterRequestMoreSlotModalComponent = observer(({ page, meet }: Props) => {
  const [spot, setSpot] = useState<ReservedSpot>({});
  const [draft, setDraft] = useState({});
  const onContinue = async () => {
    page.closePopup();
    // The next guest may have been typed meanwhile.
    if (await onRequestPlusOne(meet, spot, draft)) setSpot((held) => (held === spot ? {} : held));
  };
  return (
    <Modal
      label={i18n.s('MeetDetailFooterComponent:request_plus')}
      isVisible={page.popup === 'plus_one'}
      anchor={ModalAnchor.Bottom}
      showCancel={false}
      backdropColor={Colors.YELLOW80}
      onBackdropPress={page.closePopup}
      style={styles.place}
    >
      <View style={styles.card}>
        <Text type="section" align="center" role="heading" style={styles.title}>
          {i18n.s('MeetDetailFooterComponent:request_plus')}
        </Text>
        <UpsertReservedSpotComponent
          context={MeetParticipantType.PlusOne}
          bringer={stores.states.players.getByUserId(stores.states.user.userId)}
          meet={meet}
          spot={spot}
          onChange={(news) => {
            // Another name is another guest, who must not replace the first if only the response was lost.
            if ('name' in news) setDraft({});
            setSpot((held) => ({ ...held, ...news }));
          }}
        />
      </View>
      <View style={styles.answers}>
        <Answer label={i18n.s('common:cancel')} color={Colors.DARKGRAY} onPress={page.closePopup} />
        <View style={styles.line} />
        <Answer
          label={i18n.s('common:request')}
          color={Colors.BLUE}
          isOff={isNotValid(meet, spot)}
          onPress={() => void onContinue()}
        />
      </View>
    </Modal>
  );
});

/** The meet's restrictions apply to guests too. */
function isNotValid(meet: Meet, { name, gender, age, slot }: ReservedSpot): boolean {
  return (
    !name?.trim() ||
    (meet.gender !== null && !gender) ||
    (meet.ageGroup !== null && !age) ||
    (meet.isGolfTeeTime && meet.slots.length > 0 && slot == null)
  );
}

interface AnswerProps {
  label: string;
  color: string;
  isOff?: boolean;
  onPress: () => void;
}

const Answer = ({ label, color, isOff, onPress }: AnswerProps) => (
  <Touchable disabled={isOff} onPress={onPress} style={styles.answer}>
    <Text size={17} weight={color === Colors.BLUE ? 700 : 600} color={isOff ? Colors.GRAY : color}>
      {label}
    </Text>
  </Touchable>
);

const styles = StyleSheet.create({
  place: { padding: scale(10), paddingBottom: safeBottomSpace + scale(4), gap: scale(8) },
  card: {
    borderRadius: scale(24),
    paddingTop: verticalScale(18),
    overflow: 'hidden',
    backgroundColor: Colors.WHITE,
  },
  title: { marginBottom: verticalScale(14) },
  answers: {
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: scale(16),
    backgroundColor: Colors.WHITE,
  },
  answer: { flex: 1, minHeight: scale(52), alignItems: 'center', justifyContent: 'center' },
  line: { width: 1, height: scale(26), backgroundColor: Colors.LIGHTERGRAY },
});
