/*
 * Tells users that their account is marked for deletion and lets them ask for its reactivation.
 * The `body` from the route data goes unchanged to the feedback service when the button is
 * pressed.
 */
import i18n from '~/common/i18n';
import { Text } from '~/components/ui';
import { PopupCard } from '~/components/pages/PopupCard';
import { BasePopup } from './BasePopup';

/** Shown at sign-in to an account that is marked for deletion. Offers to request its reactivation. */
export default class AccountMarkedDeletionOverlay extends BasePopup<{ body: string }> {
  /**
   * Closes only when the request reports success with a truthy result; otherwise the popup stays
   * open for another attempt.
   */
  private readonly onActivate = async () => {
    if (await this.stores.services.feedback.requestReactivation(this.route.data.body)) await this.close();
  };

  override template() {
    const action = {
      label: i18n.s('AccountMarkedDeletionOverlay:request_activation'),
      onPress: this.onActivate,
    };
    return (
      <PopupCard
        label={i18n.s('AccountMarkedDeletionOverlay:marked_deleted_title')}
        onClose={this.close}
        action={action}
      >
        <Text type="section" align="center" role="heading">
          {i18n.s('AccountMarkedDeletionOverlay:marked_deleted_title')}
        </Text>
        <Text type="body" align="center">
          {i18n.s('AccountMarkedDeletionOverlay:marked_deleted_body')}
        </Text>
      </PopupCard>
    );
  }
}
