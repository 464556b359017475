import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { UpsertGolfInfo } from '~/components/participants';
import { BottomPopup, Text, Touchable } from '~/components/ui';
import type { Meet } from '~/stores/meets';
import { MeetDetailModalTypes } from '../MeetDetailModalTypes';
import type { MeetPage } from '../page/MeetPage';
import { GolfBooking } from './GolfBooking';

interface Props {
  page: MeetPage;
  meet: Meet;
  onLeave: () => void;
}

const { GolfCancelRequest, GolfUpdateTeeTimeCaddy } = MeetDetailModalTypes;
const TITLES: Record<string, string | undefined> = {
  [GolfCancelRequest]: 'MeetDetailOverlay:manage_request',
  [GolfUpdateTeeTimeCaddy]: 'MeetDetailOverlay:tee_time_and_caddy',
};

/** Changes the user's own booking of a golf round, or withdraws it. */
export const MeetDetailModalComponent = observer((props: Props) => {
  const title = TITLES[props.page.popup ?? ''];
  return title ? <Booking {...props} title={i18n.s(title)} /> : null;
});

const Booking = observer(({ page, meet, onLeave, title }: Props & { title: string }) => {
  const [booking] = useState(() => new GolfBooking(meet));
  const save = () => {
    page.closePopup();
    void booking.onSaveGolfInfo();
  };
  const onCancelRequest = async () => {
    page.closePopup();
    if (!(await booking.onCancelRequest())) onLeave();
  };
  return (
    <BottomPopup
      visible
      title={title}
      onClose={page.closePopup}
      headerCta={{ text: i18n.s('common:save'), action: save }}
      content={
        <View>
          <UpsertGolfInfo
            meet={meet}
            teeTime={booking.teeTime}
            jersey={booking.jersey}
            onChangeTeeTime={(slot) => (booking.teeTime = slot)}
            onChangeJersey={(jersey) => (booking.jersey = jersey)}
            style={styles.form}
          />
          {page.popup === GolfCancelRequest && (
            <Touchable onPress={() => void onCancelRequest()} style={styles.cancel}>
              <Text size={15} weight={700} color={Colors.RED}>
                {i18n.s('MeetDetailOverlay:cancel_request')}
              </Text>
            </Touchable>
          )}
        </View>
      }
    />
  );
});

const styles = StyleSheet.create({
  form: {
    paddingHorizontal: scale(18),
    paddingTop: verticalScale(12),
    paddingBottom: verticalScale(18),
  },
  cancel: {
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: scale(52),
    borderTopWidth: 1,
    borderTopColor: Colors.WHITEGRAY,
  },
});
