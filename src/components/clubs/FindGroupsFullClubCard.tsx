/*
 * Shows a club from a search list as a card whose label, band and buttons all follow from the
 * user's status in that club. The status is read from the cached club where there is one, and
 * otherwise from the listed object. Accepting and declining share one path, which makes sure that
 * the club is cached, sends the reply and brackets both with a loading flag. The card reads
 * observable state, so it changes by itself after a reply and needs no callback to the list.
 */
import { GroupType, GroupUserStatus } from 'contract';
import { observable, runInAction } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { Colors, SPORT_ICON_MAP } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { formatDateFromUnix, getCurrentTimestamp, longActiveTime } from '~/common/time';
import { BaseComponent } from '~/components/base';
import { cardStyle, StatusPill, SvgIcon, Text, Touchable } from '~/components/ui';
import type { Group } from '~/stores/groups';
import { NavigationPushTypes } from '~/stores/navigation';
import { levelName } from '../sports/sportNames';
import { ClubAvatar } from './ClubAvatar';
import { InvitationBand } from './InvitationBand';
import { memberCount } from './memberCount';

/** A club card that shows the user's membership status, or else the club's next activity. */
export class FindGroupsFullClubCard extends BaseComponent<{ club: Group }> {
  /**
   * Set while a reply to the invitation is under way. Only the invitation band uses it, so the
   * rest of the card stays pressable.
   */
  @observable accessor isLoading = false;

  /** Prefers the cached club: replying to an invitation updates it, but not the list's own copy. */
  private get userStatus(): GroupUserStatus | null {
    // The choice is between whole clubs, not between statuses. If the cached club has a null
    // status and the listed one still says invited, the result is null.
    const { club } = this.props;
    return (this.stores.states.groups.getByGroupId(club.id) ?? club).userStatus;
  }

  /**
   * Decides three things together: the label, the buttons below the card, and the absence of the
   * other bands.
   */
  private get isInvited(): boolean {
    return this.userStatus === GroupUserStatus.Invited;
  }

  /**
   * An arrow function held in a field, so that it keeps its instance when it is handed over as a
   * press handler. The same goes for the two reply handlers.
   */
  private readonly onShowGroupDetail = () => {
    const { id, accessToken } = this.props.club;
    const { navigation } = this.stores.services;
    return navigation.post(
      `/overlays/clubs/${id}`,
      { at: accessToken },
      undefined,
      NavigationPushTypes.ADDITION,
    );
  };

  /**
   * Runs one reply from start to end. The callback gets ids and does the actual request, so
   * accepting and declining differ only in what they pass in.
   */
  private async answer(send: (clubId: number, userId: number) => Promise<unknown>) {
    this.isLoading = true;
    const { services, states } = this.stores;
    const { id } = this.props.club;
    // The services operate on cached clubs, and a listed club may not be cached yet.
    if (!states.groups.getByGroupId(id)) await services.groups.group.loadGroupById(id);
    // Looks in the cache again, since the load may have failed to bring the club in. In that case
    // nothing is sent and the user sees an error. The buttons that lead here appear only for an
    // invited user, so a user id is expected to exist.
    if (states.groups.getByGroupId(id)) await send(id, states.user.userId!);
    else services.app.ui.indicateError();
    this.isLoading = false;
  }

  /**
   * Leaves the listed copy alone, unlike declining: the status is taken from the cached club
   * first.
   */
  private readonly onAcceptGroupInvited = () =>
    this.answer((clubId, userId) =>
      this.stores.services.groups.groupUser.changeGroupUserStatus(clubId, userId, GroupUserStatus.Member),
    );

  private readonly onDeleteGroupMember = () =>
    this.answer(async (clubId, userId) => {
      // The listed copy changes only after a successful request. After a failure the invitation
      // and its buttons stay, and the user can try again.
      const { isSuccess } = await this.stores.services.groups.groupUser.deleteGroupUser(clubId, userId);
      // A private club is no longer cached then, and the list's own copy would still show the invitation.
      if (isSuccess) runInAction(() => this.props.club.dropMember(userId));
    });

  /**
   * Clubs of other types get a fixed note instead of a time. For a standard club, a difference of
   * 59 between now and the last update reads as active now, and one of 60 already as a length of
   * time.
   */
  private renderActivity({ type, updatedAt }: Group) {
    if (type !== GroupType.Standard) return i18n.s('groups:populated_by_club');
    return getCurrentTimestamp() - updatedAt < 60
      ? i18n.s('PlayerCardComponent:active_now')
      : `${i18n.s('common:active')} ${longActiveTime(updatedAt)}`;
  }

  /**
   * Picks at most one band, in order of urgency. An invited user gets none here, because the
   * template adds the band with the buttons itself. A pending request hides the next activity,
   * which shows only for the remaining statuses, including none.
   */
  private renderBand({ nextActivity, community }: Group) {
    if (this.isInvited) return null;
    if (this.userStatus === GroupUserStatus.Request)
      return (
        <View style={[styles.band, { backgroundColor: Colors.PALEBLUE }]}>
          <Text size={13}>{i18n.s('groups:request_awaiting_approval')}</Text>
        </View>
      );
    if (!nextActivity) return null;
    // Formats the start in the time zone of the club's community, not the viewer's. The argument
    // is a translation key, so each language has its own pattern for the date and the time.
    const at = (pattern: string) =>
      formatDateFromUnix(nextActivity.startDateTime, community?.timezone, i18n.s(pattern));
    return (
      <View style={[styles.band, styles.next]}>
        <View>
          <Text size={13} weight={700} align="center">
            {at('datetime:short_date_format')}
          </Text>
          <Text type="note" align="center">
            {at('datetime:time_format')}
          </Text>
        </View>
        <Text size={13} numberOfLines={1} style={styles.fill}>
          {nextActivity.name}
        </Text>
      </View>
    );
  }

  /**
   * Only two statuses have a label. For the others, and for null, the lookup gives undefined and
   * the positioned container stays empty. The cast is needed because the status may be a value
   * that is not a key of the table.
   */
  private renderTag() {
    const tags = {
      [GroupUserStatus.Invited]: <StatusPill label={i18n.s('meets:invited')} color={Colors.YELLOW} />,
      [GroupUserStatus.Request]: <StatusPill label={i18n.s('meets:requested')} color={Colors.BLUE} />,
    };
    return <View style={styles.tag}>{tags[this.userStatus as keyof typeof tags]}</View>;
  }

  /**
   * The invitation's buttons stand outside the pressable area, so accepting or declining does not
   * also open the club.
   */
  override template({ club }: { club: Group }) {
    const { sport, sportLevel, counts } = club;
    // Only admins are told about waiting requests. The comparison also makes this a real boolean:
    // a bare count of 0 would be rendered as text by the condition below.
    const waits = this.userStatus === GroupUserStatus.Admin && counts.newRequests > 0;
    return (
      <View style={[cardStyle, styles.card]}>
        <Touchable onPress={this.onShowGroupDetail}>
          <View style={styles.main}>
            <ClubAvatar club={club} style={styles.avatar} />
            <View style={styles.fill}>
              <Text type="item">{club.name}</Text>
              {waits && (
                <Text type="note" numberOfLines={1}>
                  {counts.newRequests} {i18n.s('groups:new_request')}
                </Text>
              )}
              {sport && (
                <View style={styles.details}>
                  <Detail icon="ico-people" text={memberCount(club)} />
                  <Detail
                    icon={SPORT_ICON_MAP[sport.key]}
                    text={sportLevel ? levelName(sport, sportLevel) : i18n.s('sports:all_levels')}
                  />
                </View>
              )}
              <Text type="note" size={11}>
                {this.renderActivity(club)}
              </Text>
            </View>
          </View>
          {this.renderBand(club)}
          {this.renderTag()}
        </Touchable>
        {this.isInvited && (
          <InvitationBand
            isLoading={this.isLoading}
            onAccept={this.onAcceptGroupInvited}
            onDecline={this.onDeleteGroupMember}
          />
        )}
      </View>
    );
  }
}

/**
 * The icon's type is taken from SvgIcon's own props, so a name that SvgIcon does not accept fails
 * type checking here too.
 */
const Detail = ({ icon, text }: { icon: Parameters<typeof SvgIcon>[0]['name']; text: string }) => (
  <View style={styles.detail}>
    <SvgIcon name={icon} size={13} color={Colors.DARKGRAY} />
    <Text type="note" numberOfLines={1}>
      {text}
    </Text>
  </View>
);

/**
 * The avatar sticks out 18 units to the left of the card. At 50 wide it ends 32 units inside, and
 * the left padding of 48 leaves 16 between it and the words. The card's left margin of 30 leaves
 * 12 outside the avatar, the same as on the right. The label rises 10 units above the card, within
 * the top margin of 12.
 */
const styles = StyleSheet.create({
  card: { marginTop: scale(12), marginLeft: scale(30), marginRight: scale(12) },
  main: { flexDirection: 'row', minHeight: scale(74), padding: scale(12), paddingLeft: scale(48) },
  avatar: {
    position: 'absolute',
    top: scale(9),
    left: -scale(18),
    borderRadius: scale(28),
    boxShadow: `0 0 0 ${scale(3)}px ${Colors.WHITE}`,
  },
  fill: { flex: 1 },
  details: { flexDirection: 'row', flexWrap: 'wrap', columnGap: scale(10) },
  detail: { flexDirection: 'row', alignItems: 'center', gap: scale(4) },
  tag: { position: 'absolute', right: scale(12), top: -scale(10) },
  band: {
    paddingVertical: verticalScale(10),
    paddingHorizontal: scale(14),
    borderBottomLeftRadius: scale(15),
    borderBottomRightRadius: scale(15),
  },
  next: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    borderTopWidth: 1,
    borderTopColor: Colors.WHITEGRAY,
  },
});
