import { UserPermissions } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { LoaderPage } from '~/components/loading';
import { PageTabs, TabPanes, TabStrip } from '~/components/tabs';
import { Colors } from '~/components/ui';
import { ComponentState, type RouteRecord } from '~/stores/navigation';
import { ManageUserActivities } from './ManageUserActivities';
import { ManageUserDetails } from './ManageUserDetails';
import { ManageUserHeader } from './ManageUserHeader';
import { ManageUserModel } from './ManageUserModel';

/** For staff: another user's account and activities. */
export default class ManageUserOverlay extends BaseOverlay<{ userId: string }> {
  private readonly account = new ManageUserModel(Number(this.route.data.userId));
  private readonly tabs = new PageTabs(this, {
    keys: () => ['details', 'activities'] as const,
    title: (key) => i18n.s(`common:${key}`),
  });

  override async onNavigate(route?: RouteRecord<{ userId: string }>) {
    const mayManage = this.stores.states.user.permissions.includes(UserPermissions.ManageUsers);
    return mayManage && this.account.userId > 0 ? super.onNavigate(route) : ComponentState.Purge;
  }

  override async init() {
    await this.account.loader.load();
  }

  override template() {
    const { account, tabs } = this;
    return (
      <LoaderPage loader={account.loader} onBack={this.close}>
        {() => (
          <View style={styles.page}>
            <ManageUserHeader model={account} onBack={this.close} />
            <View style={styles.tabs}>
              <TabStrip tabs={tabs} />
            </View>
            <TabPanes tabs={tabs}>
              {(key) =>
                key === 'details' ? (
                  <ManageUserDetails model={account} />
                ) : (
                  <ManageUserActivities userId={account.userId} name={account.user.profile.name} />
                )
              }
            </TabPanes>
          </View>
        )}
      </LoaderPage>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  tabs: { borderBottomWidth: 1, borderBottomColor: Colors.LIGHTERGRAY },
});
