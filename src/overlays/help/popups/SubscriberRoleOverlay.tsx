/*
 * Explains the subscriber role with a translated title and description in a popup card. The title
 * is both the card's label and its visible heading, and the OK button closes the popup just as
 * `onClose` does.
 */
import i18n from '~/common/i18n';
import { PopupCard } from '~/components/pages/PopupCard';
import { Text } from '~/components/ui';
import { BasePopup } from './BasePopup';

export default class SubscriberRoleOverlay extends BasePopup {
  override template() {
    const title = i18n.s('SubscriberRoleOverlay:title');
    return (
      <PopupCard
        label={title}
        onClose={this.close}
        action={{ label: i18n.s('common:ok'), onPress: this.close }}
      >
        <Text type="section" align="center" role="heading">
          {title}
        </Text>
        <Text type="body" align="center">
          {i18n.s('SubscriberRoleOverlay:description')}
        </Text>
      </PopupCard>
    );
  }
}
