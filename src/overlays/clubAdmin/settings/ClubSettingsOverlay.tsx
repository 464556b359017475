/*
 * The entry page of a club's settings. The route gives the club id, the loader brings the club
 * from the store or the service, and `LoaderPage` hands it to `renderClub` when there is one to
 * show. From there each row opens a pane by its own path, while the menu in the header leads to
 * deleting the club and the link in the intro to support.
 */
import { DenormalizedGroupScope as Scope, PICKLEBALL_SPORT_ID } from 'contract';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { BaseOverlay } from '~/components/base';
import { openClubSupport } from '~/components/clubs/openClubSupport';
import { AsyncAction } from '~/components/forms';
import { LoaderPage } from '~/components/loading';
import { Colors, LinkButton, MenuRow, OverlayLargeHeader, scale, Text } from '~/components/ui';
import type { Group } from '~/stores/groups';
import { askToDeleteClub } from './clubDeletion';

/**
 * The parts of the club that are asked for along with it. The DUPR pane reads `integrations` from
 * the club, so that scope matters beyond this page.
 */
const SCOPES = [Scope.User, Scope.Counts, Scope.Integrations];

/**
 * A pane's name serves three times: as the row's key, as the end of its translation key and as the
 * end of its path. For club 7, 'privacy' gives `GroupSettings:panes.privacy` and
 * `/overlays/clubs/7/settings/privacy`, so a new name has to match both. The DUPR row is not
 * listed because it depends on the sport.
 */
const PANES = [
  ['profile', 'ico-club'],
  ['privacy', 'ico-lock'],
  ['permissions', 'ico-admin'],
  ['communications', 'ico-speaker'],
] as const;

/** Lists a club's settings, and leads to support and to deleting the club. */
export default class ClubSettingsOverlay extends BaseOverlay<{ groupId: string }> {
  /**
   * The route carries text, while the store and the service are asked by number. Stands first
   * because the fields below use it.
   */
  private readonly groupId = Number(this.route.data.groupId);
  private readonly getSupport = new AsyncAction(() => openClubSupport(this.groupId));

  // The page has its own URL, so the club may not be cached yet.
  private readonly club = new Loader({
    load: () => this.stores.services.groups.group.loadGroupById(this.groupId, SCOPES),
    cached: () => this.stores.states.groups.getByGroupId(this.groupId),
  });

  override async init() {
    await this.club.load();
  }

  /**
   * The club is passed in from the render, so the menu needs no check for one that isn't loaded.
   */
  private showMore(club: Group) {
    this.stores.services.app.ui.showActionSheet({
      title: i18n.s('groups:group_setting'),
      options: [
        {
          key: 'delete',
          text: i18n.s('groups:deleteGroup'),
          textColor: Colors.RED,
          delay: 100,
          // Choosing the entry only starts the deletion dialog's own steps, which live in
          // `clubDeletion`.
          action: () => askToDeleteClub(club),
        },
      ],
    });
  }

  /**
   * An arrow field, because it is handed to `LoaderPage` as a bare function and must keep its
   * `this`.
   */
  private readonly renderClub = (club: Group) => {
    const { navigation } = this.stores.services;
    const open = (pane: string) => navigation.post(`/overlays/clubs/${club.id}/settings/${pane}`);
    return (
      <View style={styles.page}>
        <OverlayLargeHeader
          borderLess
          showBackButton
          title={i18n.s('groups:group_setting')}
          backText={club.name}
          buttons={[{ icon: 'ico-more', label: i18n.s('kit:options'), action: () => this.showMore(club) }]}
          onClose={this.close}
        />
        <ScrollView contentContainerStyle={styles.content}>
          <View style={styles.intro}>
            <Text type="body" color={Colors.DARKGRAY}>
              {i18n.s('GroupSettings:intro')}
            </Text>
            <LinkButton label={i18n.s('common:get_support')} onPress={this.getSupport.run} />
          </View>
          {PANES.map(([pane, icon]) => (
            <MenuRow
              key={pane}
              icon={icon}
              label={i18n.s(`GroupSettings:panes.${pane}`)}
              onPress={() => open(pane)}
            />
          ))}
          {club.sportId === PICKLEBALL_SPORT_ID && (
            <MenuRow
              icon="ico-dupr"
              color={Colors.DUPRBLUE}
              label={i18n.s('GroupSettings:panes.dupr')}
              onPress={() => open('dupr')}
            />
          )}
        </ScrollView>
      </View>
    );
  };

  /**
   * The loader's waiting and failing states are left to `LoaderPage`; `renderClub` can count on a
   * club.
   */
  override template() {
    return (
      <LoaderPage loader={this.club} context="club" onBack={this.close}>
        {this.renderClub}
      </LoaderPage>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
  content: { backgroundColor: Colors.WHITE },
  intro: {
    alignItems: 'flex-start',
    marginHorizontal: scale(16),
    paddingTop: scale(8),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
});
