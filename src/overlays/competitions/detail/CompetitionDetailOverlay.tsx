import { StyleSheet, View } from 'react-native';
import { BaseOverlay } from '~/components/base';
import { LoaderPage } from '~/components/loading';
import { TabPanes, TabStrip } from '~/components/tabs';
import { Colors } from '~/components/ui';
import type { RouteRecord } from '~/stores/navigation';
import { CompetitionPage, type CompetitionRouteData } from './CompetitionPage';
import { CompetitionPane } from './CompetitionPane';
import { CompetitionDetailEndedModalComponent } from './page/CompetitionDetailEndedModalComponent';
import { CompetitionDetailHeader } from './page/CompetitionDetailHeader';
import { CompetitionDetailJoinCompetitionModalComponent } from './page/CompetitionDetailJoinCompetitionModalComponent';
import { CompetitionLoading } from './page/CompetitionLoading';

export default class CompetitionDetailOverlay extends BaseOverlay<CompetitionRouteData> {
  private readonly page: CompetitionPage;
  private stopWatching?: () => void;

  constructor(props: object, route: RouteRecord<CompetitionRouteData>) {
    super(props, route);
    this.page = new CompetitionPage(route.data, this);
    this.componentName = `CompetitionDetail-${this.page.id}`;
  }

  override async init(): Promise<void> {
    this.stopWatching = this.page.watch();
    await this.page.loader.load();
    this.page.tabs.visit();
  }

  override async onActive(): Promise<void> {
    this.page.tabs.visit();
  }

  override async onResume(): Promise<void> {
    await this.page.loader.load();
    this.page.tabs.visit();
  }

  override async destroy(): Promise<void> {
    this.stopWatching?.();
  }

  override template() {
    const { page } = this;
    return (
      <LoaderPage
        loader={page.loader}
        context="competition"
        skeleton={<CompetitionLoading onBack={this.close} />}
        onBack={this.close}
      >
        {(competition) => (
          <View style={styles.page}>
            <CompetitionDetailHeader page={page} competition={competition} onBack={this.close} />
            <TabStrip tabs={page.tabs} />
            <TabPanes tabs={page.tabs}>
              {(tab) => <CompetitionPane tab={tab} page={page} competition={competition} />}
            </TabPanes>
            <CompetitionDetailJoinCompetitionModalComponent page={page} competition={competition} />
            <CompetitionDetailEndedModalComponent page={page} competition={competition} />
          </View>
        )}
      </LoaderPage>
    );
  }
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: Colors.WHITE } });
