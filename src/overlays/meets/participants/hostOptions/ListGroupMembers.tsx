import { DenormalizedGroupScope, includesWords } from 'contract';
import { computed, observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { searchable } from '~/common/utilities';
import { BaseComponent } from '~/components/base';
import { isLinked } from '~/components/participants';
import { ErrorState, RowSkeleton, SearchField, SvgIcon, Text, Touchable } from '~/components/ui';
import { TileGrid } from '~/components/ui/lists/TileGrid';
import type { Meet } from '~/stores/meets';
import type { Player } from '~/stores/players';
import { MemberTile } from './MemberTile';

interface Props {
  meet: Meet;
  /** The meet is near or under way, so who is added comes as a drop-in. */
  isDroppin: boolean;
  onPushConfirmClubMember: (player: Player) => void;
  onAddNameAsReservedSpot: (name: string) => void;
}

/** The members of the meet's club, for one of whom a host reserves a spot. */
export class ListGroupMembers extends BaseComponent<Props> {
  private readonly meet = this.props.meet;
  @observable private accessor loadState: 'loading' | 'loaded' | 'failed' = 'loading';
  @observable private accessor textSearch = '';

  /** Names are prepared for the search once, not with every letter typed. */
  @computed private get members(): { player: Player; name: string }[] {
    const { userId } = this.stores.states.user;
    return (this.meet.groupRef?.eligibleMembers ?? []).flatMap(({ user: player }) =>
      player?.hasName && player.userId !== userId ? { player, name: searchable(player.name) } : [],
    );
  }

  @computed private get participantsByUserIds() {
    return new Map(this.meet.participants.filter(isLinked).map((entry) => [entry.referenceId, entry]));
  }

  override async init(): Promise<void> {
    const { groups, players } = this.stores.services;
    const club = this.meet.groupRef;
    this.loadState = 'loading';
    const scopes = [DenormalizedGroupScope.Users, DenormalizedGroupScope.Tags];
    const isIncomplete = club && club.members.length !== club.counts.members;
    const response = isIncomplete ? await groups.group.loadGroupById(club.id, scopes) : null;
    const names = await players.loadMissingNames(club?.members.map(({ userId }) => userId) ?? []);
    this.loadState = (response?.isSuccess ?? true) && names.isSuccess ? 'loaded' : 'failed';
  }

  override template() {
    return <View style={styles.page}>{this.renderContent()}</View>;
  }

  private renderContent() {
    if (this.loadState === 'loading') return <RowSkeleton />;
    if (!this.members.length && this.loadState === 'failed')
      return <ErrorState onRetry={() => this.init()} />;
    if (!this.members.length)
      return (
        <View style={styles.message}>
          <SvgIcon name="ico-people" size={32} color={Colors.DARKGRAY} />
          <Text type="body" align="center">
            {i18n.s('MeetDetailParticipantsComponent:club_not_have_members')}
          </Text>
        </View>
      );
    const wanted = searchable(this.textSearch);
    const found = this.members.filter(({ name }) => includesWords(name, wanted));
    const entries = this.participantsByUserIds;
    return (
      <>
        <View style={styles.search}>
          <SearchField
            value={this.textSearch}
            onChange={(text) => (this.textSearch = text)}
            placeholder={i18n.s('MeetDetailParticipantsComponent:search_club_member')}
          />
        </View>
        {found.length ? (
          <TileGrid
            columns={4}
            sections={[{ key: 'members', items: found }]}
            keyOf={({ player }) => player.userId}
            renderTile={({ player }) => (
              <MemberTile
                player={player}
                entry={entries.get(player.userId)}
                onPress={this.props.onPushConfirmClubMember}
              />
            )}
          />
        ) : (
          this.renderNobodyFound(this.textSearch.trim())
        )}
      </>
    );
  }

  private renderNobodyFound(text: string) {
    const { isDroppin } = this.props;
    const club = this.meet.groupRef?.name ?? i18n.s('common:unknown');
    return (
      <View style={styles.message}>
        <Text type="body" align="center">
          {i18n.s('MeetDetailParticipantsComponent:cant_find_group_members_before')}
          <Text type="body" weight={700}>
            {text}
          </Text>
          {i18n.s('MeetDetailParticipantsComponent:cant_find_group_members_after', { club })}
        </Text>
        <Touchable onPress={() => this.props.onAddNameAsReservedSpot(text)}>
          <Text size={14} weight={700} align="center" color={Colors.BLUE}>
            {i18n.s(`MeetDetailParticipantsComponent:${isDroppin ? 'add_as_droppin' : 'reserve_for'}`, {
              text,
            })}
          </Text>
        </Touchable>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { height: verticalScale(420), flexShrink: 1 },
  search: { paddingHorizontal: scale(16), paddingBottom: verticalScale(12) },
  message: { alignItems: 'center', gap: verticalScale(10), padding: scale(24) },
});
