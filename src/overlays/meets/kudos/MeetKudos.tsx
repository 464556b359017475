import { KudoReferenceType } from 'contract';
import { observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { BaseComponent } from '~/components/base';
import type { Meet } from '~/stores/meets';
import type { MeetPage } from '../page/MeetPage';
import { GiveCard, NoKudos } from './Invitation';
import { KudosGroups } from './KudosGroups';
import { KudosLoading } from './KudosLoading';
import { mayGiveKudos } from './mayGiveKudos';
import { YourKudos } from './YourKudos';

interface Props {
  page: MeetPage;
  meet: Meet;
}

/** What the players of a meet praised each other for. */
export class MeetKudos extends BaseComponent<Props> {
  override componentName = 'MeetKudos';
  @observable accessor isLoading = true;
  @observable accessor isRefreshing = false;
  private stop?: () => void;

  override async init(): Promise<void> {
    this.stop = this.props.page.tabs.onVisit('kudos', this.load);
  }

  override async destroy(): Promise<void> {
    this.stop?.();
  }

  private readonly load = async (): Promise<void> => {
    await this.stores.services.kudos.loadKudosByReference(KudoReferenceType.Meet, this.props.meet.id);
    this.isLoading = false;
  };

  private readonly onRefresh = async (): Promise<void> => {
    this.isRefreshing = true;
    await this.load();
    this.isRefreshing = false;
  };

  override template({ meet }: Props) {
    const hasKudos = meet.kudos.length > 0;
    const mayGive = mayGiveKudos(meet);
    if (this.isLoading && !hasKudos) return <KudosLoading />;
    if (!hasKudos) return <NoKudos meet={meet} mayGive={mayGive} />;
    return (
      <View style={styles.page}>
        {mayGive && <GiveCard meet={meet} />}
        <YourKudos meet={meet} />
        <KudosGroups meet={meet} isRefreshing={this.isRefreshing} onRefresh={this.onRefresh} />
      </View>
    );
  }
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: Colors.WHITE } });
