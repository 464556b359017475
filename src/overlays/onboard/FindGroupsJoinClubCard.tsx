import { GroupUserStatus } from 'contract';
import { observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { Button, Image, Images, SvgIcon } from '~/components/ui';
import type { Group } from '~/stores/groups';
import { ClubRow } from '~/components/clubs/ClubRow';

interface Props {
  club: Group;
  /** Reloads the list of clubs. */
  onRefresh?: () => Promise<unknown>;
}

/** A club list row with the user's next action: join, accept, cancel the request, or none. */
export class FindGroupsJoinClubCard extends BaseComponent<Props> {
  @observable accessor isLoading = false;

  /** Prefers the cached club: the user's actions update it, but not the list's own copy. */
  private get userStatus(): GroupUserStatus | null {
    const { club } = this.props;
    return (this.stores.states.groups.getByGroupId(club.id) ?? club).userStatus;
  }

  private readonly onShowGroupDetail = () =>
    this.stores.services.navigation.post(`/overlays/join/club/${this.props.club.id}`);

  private async whileLoading(action: () => Promise<unknown>) {
    this.isLoading = true;
    await action();
    await this.props.onRefresh?.();
    this.isLoading = false;
  }

  private join(onSuccess?: () => void) {
    const { refCode } = this.props.club;
    return this.whileLoading(() =>
      this.stores.services.groups.join({ refCode }, undefined, onSuccess ?? (() => {})),
    );
  }

  private readonly onJoin = () => this.join();

  private readonly onAcceptInvite = () =>
    this.join(() => {
      const joined = i18n.s('groups:joined', { club_name: this.props.club.name });
      this.stores.services.app.ui.indicate(joined);
    });

  private readonly onDeleteGroupUser = () =>
    this.whileLoading(() => {
      const { userId } = this.stores.states.user;
      return this.stores.services.groups.groupUser.deleteGroupUser(this.props.club.id, userId!);
    });

  private renderAction() {
    const { name } = this.props.club;
    if (this.isLoading)
      return <Image source={Images.loader()} loadingDisabled containStyles={styles.loader} />;
    switch (this.userStatus) {
      case GroupUserStatus.Request:
        return (
          <Action type="gray" label="common:cancel_request" club={name} onPress={this.onDeleteGroupUser} />
        );
      case GroupUserStatus.Invited:
        return <Action label="common:accept_invite" club={name} onPress={this.onAcceptInvite} />;
      case GroupUserStatus.Admin:
      case GroupUserStatus.Member:
        return (
          <SvgIcon
            name="ico-checkmark"
            size={22}
            color={Colors.MEDIUMGREEN}
            label={i18n.s('common:member')}
          />
        );
      default:
        return <Action label="common:join" club={name} onPress={this.onJoin} />;
    }
  }

  override template({ club }: Props) {
    return (
      <ClubRow club={club} onPress={this.userStatus === null ? this.onShowGroupDetail : undefined}>
        <View>{this.renderAction()}</View>
      </ClubRow>
    );
  }
}

interface ActionProps {
  type?: 'blue-stroke' | 'gray';
  label: string;
  club: string;
  onPress: () => void;
}

const Action = ({ type = 'blue-stroke', label, club, onPress }: ActionProps) => (
  <Button
    type={type}
    size="xs"
    label={i18n.s(label)}
    aria-label={`${i18n.s(label)}: ${club}`}
    onPress={onPress}
  />
);

const styles = StyleSheet.create({
  loader: { width: scale(24), height: scale(24) },
});
