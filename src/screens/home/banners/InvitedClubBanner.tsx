import { GroupUserStatus } from 'contract';
import { observable, runInAction } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { GroupAvatar } from '~/components/clubs/GroupAvatar';
import { Button, Image, Images, Text, Touchable } from '~/components/ui';
import type { Group } from '~/stores/groups';
import { BannerActions, BannerCard, BannerLink } from './BannerCard';

/** An invitation into a club. It goes by itself as soon as it is answered, and stays when the answer got lost. */
export class InvitedClubBanner extends BaseComponent<{ groupId: number }> {
  override componentName = 'InvitedClubBanner';
  @observable accessor isLoading = false;

  private async answer(send: () => Promise<unknown>): Promise<void> {
    if (this.isLoading) return;
    runInAction(() => (this.isLoading = true));
    await send();
    runInAction(() => (this.isLoading = false));
  }

  private readonly onAccept = ({ name, refCode }: Group) =>
    this.answer(() => {
      const { app, groups } = this.stores.services;
      return groups.join({ refCode }, {}, () =>
        app.ui.indicate(i18n.s('groups:joined', { club_name: name })),
      );
    });

  private readonly onDecline = ({ id }: Group) =>
    this.answer(() => {
      const { services, states } = this.stores;
      return services.groups.groupUser.changeGroupUserStatus(id, states.user.userId!, GroupUserStatus.Denied);
    });

  override template({ groupId }: { groupId: number }) {
    const group = this.stores.states.groups.getByGroupId(groupId);
    if (!group) return null;
    return (
      <BannerCard>
        <Touchable
          style={styles.club}
          onPress={() => this.stores.services.navigation.post(`/overlays/clubs/${groupId}`)}
        >
          <View style={styles.words}>
            <Text type="note">{i18n.s('groups:youInvited')}</Text>
            <Text type="item" numberOfLines={2}>
              {group.name}
            </Text>
          </View>
          <GroupAvatar imageUrl={group.imageUrl} sportId={group.sportId} size="lg" />
        </Touchable>
        <BannerActions>
          {this.isLoading ? (
            <Image source={Images.loaderBlue()} loadingDisabled style={styles.loader} />
          ) : (
            <>
              <Button size="xs" label={i18n.s('common:accept')} onPress={() => this.onAccept(group)} />
              <BannerLink
                label={i18n.s('common:decline')}
                color={Colors.RED}
                onPress={() => this.onDecline(group)}
              />
            </>
          )}
        </BannerActions>
      </BannerCard>
    );
  }
}

const styles = StyleSheet.create({
  club: { flexDirection: 'row', alignItems: 'flex-start', gap: scale(12) },
  words: { flex: 1 },
  loader: { width: scale(30), height: scale(30) },
});
