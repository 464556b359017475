/*
 * Shows a single translated description in a popup card. The same text is the card's label, and
 * there is no action button, just the close callback.
 */
import i18n from '~/common/i18n';
import { PopupCard } from '~/components/pages/PopupCard';
import { Text } from '~/components/ui';
import { BasePopup } from './BasePopup';

export default class ClubInsightsPopupOverlay extends BasePopup {
  override template() {
    const description = i18n.s('GroupInsightsOverlay:club_insights_description');
    return (
      <PopupCard label={description} onClose={this.close}>
        <Text type="body" align="center">
          {description}
        </Text>
      </PopupCard>
    );
  }
}
