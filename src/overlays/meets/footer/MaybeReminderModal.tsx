/*
 * Shows a card over the meet page while page.popup is 'maybe', offering to decline or to join. The
 * buttons run through a FooterActions of the modal's own, whose press closes the popup before
 * sending the answer, so neither button needs to close it. The join label follows the meet, and
 * can therefore offer the waitlist or a request instead.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { Card, Modal, Text } from '~/components/ui';
import type { Meet } from '~/stores/meets';
import type { MeetPage } from '../page/MeetPage';
import { FooterActions } from './FooterActions';
import { FooterRow, MainButton } from '~/components/details/FooterParts';
import { joinLabel } from './joinLabel';

interface Props {
  page: MeetPage;
  meet: Meet;
}

/**
 * The partial opacity lets the page show through behind the card.
 */
const BRAND = 'rgba(254, 188, 23, 0.7)';

/** Asks a user who replied "maybe" to decide. */
export const MaybeReminderModal = observer(({ page, meet }: Props) => {
  // The initializer runs once per mount. A new instance on each render would forget the last tap,
  // and with it the double tap guard.
  const [actions] = useState(() => new FooterActions(page));
  // Visibility belongs to the page and not to this component, so a close request must go through
  // page.closePopup to have an effect.
  return (
    <Modal
      label={i18n.s('MeetDetailFooterComponent:maybe_title')}
      isVisible={page.popup === 'maybe'}
      onRequestClose={page.closePopup}
      showCancel={false}
      backdropColor={BRAND}
      style={styles.place}
    >
      <Card
        role="alertdialog"
        aria-label={i18n.s('MeetDetailFooterComponent:maybe_title')}
        style={styles.card}
      >
        <View style={styles.words}>
          <Text type="section" align="center" role="heading">
            {i18n.s('MeetDetailFooterComponent:maybe_title')}
          </Text>
          <Text type="body" align="center" color={Colors.DARKGRAY}>
            {i18n.s('MeetDetailFooterComponent:maybe_description')}
          </Text>
        </View>
        <FooterRow>
          <MainButton
            size="sm"
            type="red-stroke"
            label={i18n.s('common:cantGo')}
            onPress={actions.onDecline}
          />
          <MainButton size="sm" label={joinLabel(meet)} onPress={actions.onJoin} />
        </FooterRow>
      </Card>
    </Modal>
  );
});

const styles = StyleSheet.create({
  place: { paddingHorizontal: scale(28) },
  card: { padding: scale(16) },
  words: { gap: verticalScale(2), marginBottom: verticalScale(12) },
});
