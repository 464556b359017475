import { FULL_SCOPE, UserRelationsType } from 'contract';
import { observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { BaseOverlay } from '~/components/base';
import { LoaderPage } from '~/components/loading';
import { FailedLine } from '~/components/ui';
import { PlayerProfileContent } from './PlayerProfileContent';
import { PlayerProfileHeader } from './PlayerProfileHeader';
import { PlayerProfileLoading } from './PlayerProfileLoading';
import { restrictedView } from './restrictedView';

/** A player's public profile. */
export default class PlayerProfileOverlay extends BaseOverlay<{ userId: string }> {
  @observable private accessor isUnblocking = false;
  private readonly loader = new Loader({
    load: () => this.stores.services.players.getPlayersByUserId(this.userId, FULL_SCOPE),
    cached: () => {
      const player = this.stores.states.players.getByUserId(this.userId);
      return player?.hasName ? player : undefined;
    },
  });

  private get userId(): number {
    return Number(this.route.data.userId);
  }

  override async init() {
    await this.loader.load();
  }

  /** Shows the skeleton meanwhile: the server withholds the profile until the block is removed. */
  private readonly unblock = async () => {
    this.isUnblocking = true;
    await this.stores.services.user.relations.removeRelation(UserRelationsType.Block, this.userId);
    this.isUnblocking = false;
  };

  override template() {
    const { loader } = this;
    // A cached player may have a name and a picture only.
    if (!loader.isSettled || this.isUnblocking) return <PlayerProfileLoading onBack={this.close} />;
    return (
      <LoaderPage loader={loader} onBack={this.close}>
        {(player) => (
          <View style={styles.page}>
            <PlayerProfileHeader player={player} onBack={this.close} />
            {loader.hasFailed && <FailedLine text={i18n.s('kit:failed.text')} onRetry={loader.load} />}
            {restrictedView(player, this.unblock) ?? <PlayerProfileContent player={player} />}
          </View>
        )}
      </LoaderPage>
    );
  }
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: Colors.LIGHTBLUE } });
