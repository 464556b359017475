import { GroupType } from 'contract';
import { observable, reaction } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { type Page, PagedList } from '~/common/paging';
import { safeBottomSpace, scale, verticalScale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { CreateClubBanner } from '~/components/clubs/CreateClubBanner';
import { FindGroupsFullClubCard } from '~/components/clubs/FindGroupsFullClubCard';
import { PagedListView, Sticker, SvgIcon, Text } from '~/components/ui';
import { Group } from '~/stores/groups';
import { FindGroupsJoinClubCard } from './FindGroupsJoinClubCard';
import { FindGroupsLoading } from './FindGroupsLoading';
import { HorizontalSportsFilters } from './HorizontalSportsFilters';

interface Props {
  /** Clubs for the user's sports, or external clubs. A search finds both. */
  view: 'suggested' | 'external';
  cardType: 'full' | 'join';
}

const PAGE_SIZE = 8;

/** The clubs of the active community. */
export class CommunityClubsPane extends BaseComponent<Props> {
  @observable accessor activeSportId: number | null = null;
  private readonly list = new PagedList<Group>({
    pageSize: PAGE_SIZE,
    keyOf: ({ id }) => id,
    load: (page) => this.loadClubs(page),
  });
  private stopFollowing?: () => void;

  override async init() {
    void this.list.load();
    const { filters } = this.stores.states;
    this.stopFollowing = reaction(() => filters.activeCommunityId, this.list.reload);
  }

  override async destroy() {
    this.stopFollowing?.();
  }

  override async onActive() {
    if (this.list.state !== 'loading') await this.list.refreshAll();
  }

  readonly onKeywordChange = (keyword: string | null) => this.list.search(keyword ?? '');

  private readonly onChangeSport = (id: number | null) => {
    this.activeSportId = id;
    void this.list.reload();
  };

  private get sportIds(): readonly number[] | undefined {
    if (this.activeSportId !== null) return [this.activeSportId];
    if (this.props.view === 'external') return undefined;
    const { sportIds } = this.stores.states.user;
    return sportIds.length ? sportIds : this.storage.sports.getAll().map(({ id }) => id);
  }

  private async loadClubs({ offset, limit, search }: Page): Promise<Group[] | null> {
    const isExternal = this.props.view === 'external';
    const wanted = search
      ? { keyword: search }
      : { sportIds: this.sportIds, type: isExternal ? GroupType.External : undefined };
    const { groups } = this.stores.services;
    const { models: clubs } = await groups.loadCommunityGroups({ ...wanted, skip: offset, limit });
    if (!clubs) return null;
    // The search text matches this club's code exactly.
    const isMeant = ({ refCode }: Group) => refCode === search.toUpperCase();
    return clubs.sort((a, b) => Number(isMeant(b)) - Number(isMeant(a)) || b.updatedAt - a.updatedAt);
  }

  private renderEmpty() {
    if (this.list.searchText)
      return (
        <View style={styles.empty}>
          <Sticker sticker="annoying_rain" style={styles.sticker} />
          <Text type="section" align="center">
            {i18n.s('groups:not_found')}
          </Text>
        </View>
      );
    return (
      <View style={styles.empty}>
        <View style={styles.hand}>
          <SvgIcon name="ico-victory" size={60} color={Colors.BLUE} />
        </View>
        <CreateClubBanner />
      </View>
    );
  }

  override template({ cardType }: Props) {
    const isFull = cardType === 'full';
    return (
      <View style={[styles.pane, isFull && styles.ground]}>
        {!this.list.searchText && this.stores.states.user.sportIds.length > 1 && (
          <HorizontalSportsFilters
            initialSelectedSportId={this.activeSportId}
            onChangeSport={this.onChangeSport}
          />
        )}
        <PagedListView
          list={this.list}
          skeleton={<FindGroupsLoading />}
          empty={this.renderEmpty()}
          footer={<CreateClubBanner />}
          contentContainerStyle={isFull ? styles.cards : styles.rows}
          renderItem={(club) =>
            isFull ? (
              <FindGroupsFullClubCard key={club.id} club={club} />
            ) : (
              <View key={club.id} style={styles.row}>
                <FindGroupsJoinClubCard club={club} onRefresh={this.list.refreshAll} />
              </View>
            )
          }
        />
      </View>
    );
  }
}

const BELOW_BUTTON = safeBottomSpace + verticalScale(80);

const styles = StyleSheet.create({
  pane: { flex: 1 },
  ground: { backgroundColor: Colors.LIGHTBLUE },
  rows: { paddingBottom: BELOW_BUTTON },
  row: { paddingHorizontal: scale(16) },
  cards: { paddingTop: verticalScale(12), paddingBottom: BELOW_BUTTON },
  empty: { alignItems: 'center', gap: verticalScale(14), paddingTop: verticalScale(32) },
  sticker: { width: scale(160), height: scale(160) },
  hand: {
    width: scale(120),
    height: scale(120),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(60),
    backgroundColor: Colors.GREEN,
  },
});
