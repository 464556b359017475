import { KudoReferenceType } from 'contract';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { Loader } from '~/common/loading';
import { BaseComponent } from '~/components/base';
import { LoaderPane } from '~/components/loading';
import type { Meet } from '~/stores/meets';
import type { MeetPage } from '../page/MeetPage';
import { GiveCard, NoKudos } from './Invitation';
import { KudosGroups } from './KudosGroups';
import { KudosLoading } from '~/components/kudos/KudosLoading';
import { mayGiveKudos } from './mayGiveKudos';
import { YourKudos } from './YourKudos';

interface Props {
  page: MeetPage;
  meet: Meet;
}

/** The kudos tab of a meet. */
export class MeetKudos extends BaseComponent<Props> {
  private readonly loader = new Loader({
    load: () => this.stores.services.kudos.loadKudosByReference(KudoReferenceType.Meet, this.props.meet.id),
    cached: () => this.props.meet.kudos,
  });
  private stop?: () => void;

  override async init(): Promise<void> {
    this.stop = this.props.page.tabs.onVisit('kudos', this.loader.load);
  }

  override async destroy(): Promise<void> {
    this.stop?.();
  }

  override template({ meet }: Props) {
    return (
      <LoaderPane loader={this.loader} skeleton={<KudosLoading />}>
        {() => this.renderKudos(meet)}
      </LoaderPane>
    );
  }

  private renderKudos(meet: Meet) {
    const mayGive = mayGiveKudos(meet);
    if (!meet.kudos.length) return <NoKudos meet={meet} mayGive={mayGive} loader={this.loader} />;
    return (
      <View style={styles.page}>
        {mayGive && <GiveCard meet={meet} />}
        <YourKudos meet={meet} />
        <KudosGroups
          activity={meet}
          isRefreshing={this.loader.isRefreshing}
          onRefresh={this.loader.refresh}
        />
      </View>
    );
  }
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: Colors.WHITE } });
