import { FULL_SCOPE, UserRelationsType, UserStatus } from 'contract';
import { observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { LoadFailedPage, UnavailablePageSharedComponent } from '~/components/pages';
import { FailedLine } from '~/components/ui';
import type { Player } from '~/stores/players';
import { PlayerProfileBanned, PlayerProfileDeleted } from './PlayerProfileAbsent';
import { PlayerProfileBlocked } from './PlayerProfileBlocked';
import { PlayerProfileContent } from './PlayerProfileContent';
import { PlayerProfileHeader } from './PlayerProfileHeader';
import { PlayerProfileLoading } from './PlayerProfileLoading';

/** One person, as others see them. A press on any face leads here. */
export default class PlayerProfileOverlay extends BaseOverlay<{ userId: string }> {
  override componentName = 'PlayerProfileOverlay';
  @observable accessor stage: 'loading' | 'loaded' | 'unknown' | 'unanswered' = 'loading';

  private get userId(): number {
    return Number(this.route.data.userId);
  }

  override async init() {
    await this.load();
  }

  private readonly load = async () => {
    this.stage = 'loading';
    const found = (await this.stores.services.players.getPlayersByUserIdsSync([this.userId], FULL_SCOPE))
      .models;
    this.stage = !found ? 'unanswered' : found.length ? 'loaded' : 'unknown';
  };

  /** The person is known again only when the server has dropped the block. */
  private readonly unblock = async () => {
    const before = this.stage;
    this.stage = 'loading';
    await this.stores.services.user.relations.removeRelation(UserRelationsType.Block, this.userId);
    this.stage = before;
  };

  private renderBody(player: Player) {
    const { userId, status } = player;
    const { blockedUserIds, blockedByUserIds } = this.stores.states.user;
    if (status === UserStatus.Blocked) return <PlayerProfileBanned />;
    if (status === UserStatus.Deleted || status === UserStatus.Deleting)
      return <PlayerProfileDeleted player={player} />;
    if (blockedUserIds.includes(userId) || blockedByUserIds.includes(userId))
      return <PlayerProfileBlocked player={player} onUnblock={this.unblock} />;
    return <PlayerProfileContent player={player} />;
  }

  override template() {
    if (this.stage === 'loading') return <PlayerProfileLoading onBack={this.close} />;
    const player = this.stores.states.players.getByUserId(this.userId);
    if (!player || this.stage === 'unknown') return <UnavailablePageSharedComponent onBack={this.close} />;
    const isStale = this.stage === 'unanswered';
    if (isStale && !player.loaded) return <LoadFailedPage onRetry={this.load} onBack={this.close} />;
    return (
      <View style={styles.page}>
        <PlayerProfileHeader player={player} onBack={this.close} />
        {isStale && <FailedLine text={i18n.s('kit:failed.text')} onRetry={this.load} />}
        {this.renderBody(player)}
      </View>
    );
  }
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: Colors.LIGHTBLUE } });
