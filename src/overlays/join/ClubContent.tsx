/*
 * Renders the sheet on which a user asks to join a club, and sends the answers followed by the
 * join request. The group comes in as a prop, and the profile fills a RequirementsModel that the
 * Requirements fields edit in place and whose isValid enables the button. Pressing the button
 * saves the answers first, and the club is joined only if that succeeded.
 */
import { GroupUserStatus } from 'contract';
import { observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale, window } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { GroupAvatar } from '~/components/clubs/GroupAvatar';
import { memberCount } from '~/components/clubs/memberCount';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { sportName } from '~/components/sports/sportNames';
import { BadgeSheet, Button, SideScroll, Text } from '~/components/ui';
import type { Group } from '~/stores/groups';
import { Requirements, saveAnswers } from './Requirements';
import { RequirementsModel } from './RequirementsModel';

interface Props {
  group: Group;
  onSuccess: () => Promise<void>;
}

/** The join form of a club: its admins, and the user's level. */
export class ClubContent extends BaseComponent<Props> {
  @observable accessor submitting = false;
  /**
   * Built once per instance, so a later change of the profile or of the group prop does not
   * overwrite what the user has entered.
   */
  private readonly requirements = this.ask();

  /** Prefills the answers from the user's profile. */
  private ask(): RequirementsModel {
    const { sport, sportId, sportLevelId } = this.props.group;
    // The first profile level that belongs to this sport wins, and positions of other sports are
    // dropped. With profile levels 3 and 12 and a sport that has levels 11 to 13, the form starts
    // at 12. Without a match, or without a sport, the level is null and the button stays disabled
    // until one is chosen.
    const { sportsLevelsIds, sportPositionIds } = this.stores.states.user;
    return new RequirementsModel(
      'club',
      ['sport'],
      { sportId, sportLevelId },
      {
        sportLevelId: sportsLevelsIds.find((level) => sport?.levels.some(({ id }) => id === level)) ?? null,
        sportPositionIds: sportPositionIds.filter((position) =>
          sport?.positions.some(({ id }) => id === position),
        ),
      },
    );
  }

  private readonly onSubmit = async () => {
    const { group, onSuccess } = this.props;
    this.submitting = true;
    const isSaved = await saveAnswers(this.requirements);
    // A user who is already in the club has nothing to join, so only the answers are saved.
    // Otherwise onSuccess goes along as a callback of the join request. If saving failed, neither
    // branch runs and the form stays open with its answers.
    if (isSaved && group.isUserInGroup) await onSuccess();
    else if (isSaved) await this.stores.services.groups.join({ id: group.id }, { force: true }, onSuccess);
    this.submitting = false;
  };

  private renderAdmins() {
    const admins = this.props.group.users.filter(({ status }) => status === GroupUserStatus.Admin);
    // Without this, a club without admins would show the heading above an empty row.
    if (!admins.length) return null;
    return (
      <>
        <Text type="groupLabel" size={10.5} align="center" style={styles.organizers}>
          {i18n.s('common:organized_by')}
        </Text>
        <SideScroll contentContainerStyle={styles.admins}>
          {admins.map(({ userId }) => {
            // The player can be missing from the store or still have no name; both cases show an
            // ellipsis until the data arrives.
            const player = this.stores.states.players.getByUserId(userId);
            return (
              <View key={userId} style={styles.admin}>
                <PlayerAvatar disabled userId={userId} size={40} />
                <Text size={10.5} align="center" numberOfLines={2}>
                  {player?.hasName ? player.name : '…'}
                </Text>
              </View>
            );
          })}
        </SideScroll>
      </>
    );
  }

  override template({ group }: Props) {
    const { sport } = group;
    return (
      <BadgeSheet
        badge={<GroupAvatar imageUrl={group.imageUrl} sportId={group.sportId} size="lg" />}
        badgeSize={64}
        footer={
          <Button
            label={i18n.s(group.enableAutoApproval ? 'groups:join_club' : 'common:request_join')}
            isBusy={this.submitting}
            disabled={!this.requirements.isValid}
            onPress={this.onSubmit}
            style={styles.button}
          />
        }
      >
        <Text size={18} weight={800} align="center" role="heading">
          {group.name}
        </Text>
        <Text type="note" align="center">
          {sport && `${sportName(sport)} · `}
          {memberCount(group)}
        </Text>
        {this.renderAdmins()}
        <View style={styles.band} />
        <Requirements requirements={this.requirements} />
      </BadgeSheet>
    );
  }
}

const styles = StyleSheet.create({
  organizers: { marginTop: verticalScale(14), marginBottom: verticalScale(8) },
  admins: { flexGrow: 1, justifyContent: 'center' },
  admin: { width: window.width / 4.6, alignItems: 'center', gap: verticalScale(3) },
  band: {
    height: scale(6),
    marginVertical: verticalScale(16),
    marginHorizontal: -scale(16),
    backgroundColor: Colors.LIGHTBLUE,
  },
  button: { flex: 1, width: 'auto' },
});
