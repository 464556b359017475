/*
 * Hosts the detail pages of a club: a header with tabs and, below it, the selected pane. The
 * selection starts from the route and changes through the tabs or a bus message, both of which go
 * through selectPane to keep the observable and the route in step. The ClubPage object is shared
 * by the header and the panes and supplies the loader that the whole view waits for.
 */
import { observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { BaseOverlay } from '~/components/base';
import { isInView } from '~/components/base/isInView';
import { LoaderPage } from '~/components/loading';
import { BaseStyles, Colors } from '~/components/ui';
import { ClubDetailChat } from '../chat/ClubDetailChat';
import { GroupActivitiesComponent } from '../activities/GroupActivitiesComponent';
import { ClubPage, type ClubPaneProps, type ClubRouteData } from '../ClubPage';
import { ClubDetailDiscussion } from '../discussion/ClubDetailDiscussion';
import { ClubDetailLibrary } from '../library/ClubDetailLibrary';
import { ClubDetailMembers } from '../members/ClubDetailMembers';
import { ClubDetailHeader } from './ClubDetailHeader';
import { ClubDetailLoading } from './ClubDetailLoading';
import { ClubDetailReports } from './ClubDetailReports';
import { ClubDetailPanes } from './panes';

/** The working view of a club: one pane at a time below its tabs. */
export default class ClubDetail extends BaseOverlay<ClubRouteData & { pane: string }> {
  /**
   * Must stay above the bus key: fields are initialized in order, and the key reads the id of this
   * page.
   */
  private readonly page = new ClubPage(this.route.data);
  @observable private accessor selectedPane = this.route.data.pane;

  override appBusKey = `/clubs/${this.page.id}`;
  /**
   * Lets other code switch the pane of a club page that is already open. Messages with another
   * key, or none at all, are ignored.
   */
  override onBusMessage = (message?: { key: string; pane: string }) => {
    if (message?.key === 'navigate') this.selectPane(message.pane);
  };

  override async onActive() {
    await this.page.activate();
  }

  /** The route follows the pane, since navigation ignores a link to the URI that is on top. */
  private readonly selectPane = (pane: string) => {
    // This assignment changes what is drawn, and the route update below records it. Choosing
    // 'users' in club 5 gives '/overlays/clubs/5/detail/users', with the remaining route data
    // carried over.
    this.selectedPane = pane;
    const uri = `/overlays/clubs/${this.page.id}/detail/${pane}`;
    this.stores.services.navigation.updateRoute(this, {
      ...this.route,
      uri,
      data: { ...this.route.data, pane },
    });
  };

  override template() {
    const { page } = this;
    return (
      <LoaderPage
        loader={page.loader}
        context="club"
        onBack={this.close}
        skeleton={<ClubDetailLoading onBack={this.close} />}
      >
        {(group) => (
          <View style={styles.page}>
            <ClubDetailHeader
              page={page}
              group={group}
              selectedPane={this.selectedPane}
              onSelectPane={this.selectPane}
              onBack={this.close}
            />
            <View role="tabpanel" style={BaseStyles.flex1}>
              {this.renderPane({ page, group })}
            </View>
          </View>
        )}
      </LoaderPage>
    );
  }

  private renderPane(props: ClubPaneProps) {
    const { group } = props;
    // A single pane is mounted at a time, so switching away discards the state it holds. The
    // activities pane, for one, comes back on its open tab with no filter.
    switch (this.selectedPane) {
      case ClubDetailPanes.USERS:
        return <ClubDetailMembers {...props} />;
      case ClubDetailPanes.ACTIVITIES:
        return <GroupActivitiesComponent {...props} />;
      case ClubDetailPanes.REPORTS:
        return <ClubDetailReports {...props} />;
      case ClubDetailPanes.LIBRARY:
        return <ClubDetailLibrary {...props} />;
      case ClubDetailPanes.DISCUSSION:
        // A link can name this pane even if the club has its forum turned off. The panel is then
        // empty, as it is for a disabled chat.
        return group.enableForum && <ClubDetailDiscussion {...props} />;
      case ClubDetailPanes.CHAT:
        // Somebody who is approved while the pane is open needs the chat loaded, which it does on mount.
        return (
          group.enableChat && (
            <ClubDetailChat key={String(group.isUserInGroup)} groupId={group.id} isShown={isInView(this)} />
          )
        );
      // The pane is a plain string from a route or a message, so an unknown name is possible. It
      // leaves the header usable above an empty panel.
      default:
        return null;
    }
  }
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: Colors.WHITE } });
