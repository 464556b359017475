/*
 * Loads the matches of a meet for its tab and shows either the match content or the empty state
 * inside the loader pane. The load is registered with the page's tabs under the matches key in
 * init, and destroy calls the function that the registration returned. The same registration is
 * handed to the pane for work of its own.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { Loader } from '~/common/loading';
import { BaseComponent } from '~/components/base';
import { LoaderPane } from '~/components/loading';
import type { Meet } from '~/stores/meets';
import type { MeetPage } from '../page/MeetPage';
import { MeetMatchesContent } from './MeetMatchesContent';
import { MeetMatchesEmpty } from './MeetMatchesEmpty';
import { MeetMatchesLoading } from './MeetMatchesLoading';

interface Props {
  page: MeetPage;
  meet: Meet;
}

/** The matches tab of a meet. */
export class MeetMatches extends BaseComponent<Props> {
  /**
   * Both functions read props when they are called, not when the loader is created, so they use
   * the meet that is current by then.
   */
  private readonly loader = new Loader({
    load: () => this.stores.services.meets.matches.loadMeetMatches(this.props.meet.id),
    cached: () => this.props.meet.matches,
  });
  private stop?: () => void;

  override async init(): Promise<void> {
    this.stop = this.onVisit(this.loader.load);
  }

  override async destroy(): Promise<void> {
    this.stop?.();
  }

  private readonly onVisit = (load: () => unknown) => this.props.page.tabs.onVisit('matches', load);

  override template({ meet }: Props) {
    const { loader } = this;
    // Chosen on each render from the number of matches, so the empty state gives way once there is
    // a match.
    const Pane = meet.matches.length ? MeetMatchesContent : MeetMatchesEmpty;
    return (
      <View style={styles.page}>
        <LoaderPane loader={loader} skeleton={<MeetMatchesLoading rounds={2} />}>
          {() => <Pane meet={meet} loader={loader} onVisit={this.onVisit} />}
        </LoaderPane>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
});
