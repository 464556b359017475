/*
 * Shows a single translated note about meet listings in a popup card. The note is also the card's
 * label, and the OK button closes the popup just as `onClose` does.
 */
import i18n from '~/common/i18n';
import { PopupCard } from '~/components/pages/PopupCard';
import { Text } from '~/components/ui';
import { BasePopup } from './BasePopup';

export default class MeetListingsPopupOverlay extends BasePopup {
  override template() {
    const note = i18n.s('MeetDetailOverlay:meet_listing_note');
    return (
      <PopupCard label={note} onClose={this.close} action={{ label: 'OK', onPress: this.close }}>
        <Text type="body" align="center">
          {note}
        </Text>
      </PopupCard>
    );
  }
}
