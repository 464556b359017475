import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { AsyncAction } from '~/components/forms';
import { Colors, OverlayHeader } from '~/components/ui';
import { PlayerPicker } from './PlayerPicker';
import { PlayerSelection } from './PlayerSelection';

/** Picks the people for a new direct chat. */
export default class CreateChatOverlay extends BaseOverlay {
  readonly selection = new PlayerSelection();

  private readonly create = new AsyncAction(async () => {
    const { services, states } = this.stores;
    const ids = [...new Set([states.user.userId, ...this.selection.userIds])];
    await services.navigation.post(`/overlays/chats/by-participants/${ids.join()}`);
    await this.close();
  });

  override template() {
    return (
      <View style={styles.page}>
        <OverlayHeader
          title={i18n.s('CreateChatOverlay:new_message')}
          showBackButton
          onBack={this.close}
          buttons={[
            this.selection.players.length > 0 && {
              text: i18n.s('CreateChatOverlay:create'),
              action: this.create.run,
            },
          ]}
        />
        <PlayerPicker selection={this.selection} placeholder={i18n.s('CreateChatOverlay:enter_name')} />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
});
