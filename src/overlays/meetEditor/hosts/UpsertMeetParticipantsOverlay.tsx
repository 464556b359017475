import { DenormalizedGroupScope, GroupUserStatus } from 'contract';
import { action, computed, observable } from 'mobx';
import { FlatList, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { Debouncer } from '~/common/utilities';
import { BaseOverlay } from '~/components/base';
import { UnavailablePageSharedComponent } from '~/components/pages';
import { Colors, FailedLine, Header, LoadingMark, scale, SearchField, Text } from '~/components/ui';
import { CandidateCell, CandidateGrid, SearchResults } from './Candidates';
import { MeetRolesActionSheetComponent } from './MeetRolesActionSheetComponent';
import { RoleSelection } from './RoleSelection';

/** The page takes everything from the draft meet. */
interface RouteData {
  context: string;
  contextId: string;
  meetId: string;
}

/** Picks the hosts and coaches of the draft meet from its club. */
export default class UpsertMeetParticipantsOverlay extends BaseOverlay<RouteData> {
  override componentName = 'UpsertMeetParticipantsOverlay';
  private readonly meet = this.stores.states.meets.draftMeet;
  private readonly selection = this.meet && new RoleSelection(this.stores.states, this.meet);
  @observable private accessor search = '';
  @observable private accessor sheetUserId = 0;
  @observable private accessor isSheetOpen = false;

  private readonly club = new Loader({
    load: () =>
      this.stores.services.groups.group.loadGroupById(this.meet!.groups[0]!.groupId, [
        DenormalizedGroupScope.Users,
      ]),
    cached: () => this.meet?.groupRef,
  });

  /** The sheet stays for a moment, to show the new role. */
  private readonly returnToGrid = new Debouncer(
    action(() => {
      this.isSheetOpen = false;
      this.search = '';
    }),
    700,
    Infinity,
  );

  override async init(): Promise<void> {
    if (this.meet?.groupRef) await this.club.load();
  }

  override async destroy(): Promise<void> {
    this.returnToGrid.cancel();
  }

  @computed private get candidates() {
    const { Admin, Member } = GroupUserStatus;
    return (this.club.value?.users ?? []).filter(({ status }) => status === Admin || status === Member);
  }

  /** Computed apart from the search text, so that typing doesn't lower-case every name again. */
  @computed private get searchIndex() {
    return this.candidates.map(({ userId, user }) => ({ userId, name: user?.name.toLowerCase() ?? '' }));
  }

  private idsWith(status: GroupUserStatus): number[] {
    return this.candidates.filter((member) => member.status === status).map(({ userId }) => userId);
  }

  private readonly openSheet = action((userId: number) => {
    this.returnToGrid.cancel();
    this.sheetUserId = userId;
    this.isSheetOpen = true;
  });

  private readonly onDone = (): void => {
    this.selection?.apply();
    void this.close();
  };

  private readonly onBack = (): void => {
    if (!this.selection?.isChanged) return void this.close();
    this.stores.services.app.ui.confirm({
      title: i18n.s('UpsertScheduleParticipantsOverlay:discard_warning'),
      no: i18n.s('UpsertScheduleParticipantsOverlay:select_again'),
      yes: i18n.s('common:discard'),
      onConfirm: this.close,
    });
  };

  private renderCandidates(selection: RoleSelection) {
    const { club, search } = this;
    if (search) {
      const text = search.toLowerCase();
      const userIds = this.searchIndex.filter(({ name }) => name.includes(text)).map(({ userId }) => userId);
      return <SearchResults search={search} userIds={userIds} onPress={this.openSheet} />;
    }
    const memberIds = this.idsWith(GroupUserStatus.Member);
    const footer = club.hasFailed ? (
      <FailedLine text={i18n.s('kit:more_failed')} onRetry={club.load} />
    ) : (
      <View style={styles.message}>
        {club.isLoading ? (
          <LoadingMark size={24} />
        ) : (
          <Text type="note">{i18n.s('UpsertScheduleParticipantsOverlay:empty_members')}</Text>
        )}
      </View>
    );
    return (
      <CandidateGrid
        selection={selection}
        adminIds={this.idsWith(GroupUserStatus.Admin)}
        memberIds={memberIds}
        footer={memberIds.length ? undefined : footer}
        onPress={this.openSheet}
      />
    );
  }

  override template() {
    const { selection } = this;
    if (!selection) return <UnavailablePageSharedComponent onBack={this.close} />;
    return (
      <View style={styles.page}>
        <Header
          shadowless
          title={i18n.s('UpsertMeetParticipantsOverlay:title')}
          left={{ icon: 'ico-long-left-arrow', label: i18n.s('kit:back'), onPress: this.onBack }}
          right={{ text: i18n.s('common:done'), textColor: Colors.BLUE, onPress: this.onDone }}
        />
        <View style={styles.strip}>
          {selection.roles.size ? (
            <FlatList
              horizontal
              data={[...selection.roles.keys()]}
              keyExtractor={String}
              keyboardShouldPersistTaps="handled"
              showsHorizontalScrollIndicator={false}
              contentContainerStyle={styles.chosen}
              renderItem={({ item }) => (
                <View style={styles.cell}>
                  <CandidateCell selection={selection} userId={item} onPress={this.openSheet} />
                </View>
              )}
            />
          ) : (
            <Text type="note" align="center">
              {i18n.s('UpsertMeetParticipantsOverlay:empty_admin')}
            </Text>
          )}
        </View>
        <View style={styles.search}>
          <SearchField
            value={this.search}
            placeholder={`${i18n.s('common:search')}...`}
            onChange={(text) => (this.search = text)}
          />
        </View>
        {this.renderCandidates(selection)}
        {this.sheetUserId > 0 && (
          <MeetRolesActionSheetComponent
            selection={selection}
            userId={this.sheetUserId}
            visible={this.isSheetOpen}
            onRoleChanged={() => this.returnToGrid.call()}
            onClose={() => (this.isSheetOpen = false)}
          />
        )}
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  strip: {
    height: scale(110),
    justifyContent: 'center',
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  chosen: { paddingHorizontal: scale(12), paddingTop: scale(4) },
  cell: { width: scale(78) },
  search: { marginHorizontal: scale(16), marginVertical: scale(10) },
  message: { alignItems: 'center', padding: scale(16) },
});
