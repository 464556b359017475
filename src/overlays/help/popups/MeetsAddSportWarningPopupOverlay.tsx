/*
 * Shows a popup that asks the user to add a sport first, with a button that opens the sports
 * picker. The `context` from the route data is used twice: it names the activity in the title, and
 * it is passed on to the picker.
 */
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { PopupCard } from '~/components/pages/PopupCard';
import { Button, Image, Images, scale, Text } from '~/components/ui';
import { BasePopup } from './BasePopup';

/** Sends a user without a sport to the sports picker. `context` is the kind of activity they wanted to create. */
export default class MeetsAddSportWarningPopupOverlay extends BasePopup<{ context: string }> {
  private readonly onAddSport = () => {
    // Not awaited, so the popup closes without waiting for the picker to open. With the context
    // 'meet' the URI is '/overlays/manage-sports/meet'.
    void this.stores.services.navigation.post(`/overlays/manage-sports/${this.route.data.context}`);
    return this.close();
  };

  override template() {
    // Put in lower case because the name is inserted into the title's sentence.
    const activity = i18n.s(`activity:${this.route.data.context}`).toLowerCase();
    const title = i18n.s('HomeScreen:add_sport_warning_modal_title', { activity });
    return (
      <PopupCard label={title} onClose={this.close}>
        <Image
          source={Images.run()}
          resizeMode="contain"
          loadingDisabled
          align="center"
          style={styles.picture}
        />
        <Text size={18} weight={800} align="center" role="heading">
          {title}
        </Text>
        <Button label={i18n.s('common:add_sports')} style={styles.button} onPress={this.onAddSport} />
      </PopupCard>
    );
  }
}

const styles = StyleSheet.create({
  picture: { width: scale(240), height: scale(156) },
  button: { marginTop: scale(8) },
});
