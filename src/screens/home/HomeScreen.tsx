/*
 * Connects the home tab's lifecycle to its data. `init` and each later `onActive` refresh the
 * model and, once mounted, the schedule section. A reaction on the connection status repeats the
 * loads after a failure, and `destroy` ends it.
 */
import { reaction } from 'mobx';
import { createRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { BaseScreen } from '~/components/base';
import { TopSpace } from '~/components/ui';
import { ConnectionStatus } from '~/stores/app';
import { HomeHeader } from './HomeHeader';
import { HomeModel } from './HomeModel';
import { NeedSetupSharedComponent } from './NeedSetup';
import { HomeScheduleSection } from './schedule/HomeScheduleSection';

/** The home tab: the user's clubs, banners and schedule. */
export default class HomeScreen extends BaseScreen {
  override statusBarColor = Colors.LIGHTBLUE;
  readonly model = new HomeModel();
  private readonly activitiesRef = createRef<HomeScheduleSection>();

  private stopWatching?: () => void;

  override async init(): Promise<void> {
    const { app } = this.stores.states;
    // A reaction skips the initial value and runs only when the connected state changes.
    this.stopWatching = reaction(
      () => app.connectionStatus === ConnectionStatus.Connected,
      (isConnected) => {
        const schedule = this.activitiesRef.current?.schedule;
        // Reloads only after a failed load. Before the section mounts there is no schedule, and
        // this returns too.
        if (!isConnected || !schedule?.hasFailed) return;
        this.model.onActive();
        void schedule.load();
      },
    );
    void this.onActive();
  }

  override async destroy(): Promise<void> {
    this.stopWatching?.();
  }

  override async onActive(): Promise<void> {
    this.model.onActive();
    // The ref is empty until the section has rendered; then only the model loads.
    void this.activitiesRef.current?.onActive();
  }

  override template() {
    const { communityIds, userId } = this.stores.states.user;
    // While `userId` is null, an empty community list proves nothing, so the normal page shows.
    if (userId !== null && !communityIds.length) return <NeedSetupSharedComponent />;
    return (
      <View style={styles.page}>
        <TopSpace extraSpace={10} />
        <HomeHeader />
        <HomeScheduleSection ref={this.activitiesRef} model={this.model} />
      </View>
    );
  }
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: Colors.LIGHTBLUE } });
