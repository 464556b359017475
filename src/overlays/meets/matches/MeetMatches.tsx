import { SectionList, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { scale, verticalScale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { LoaderPane } from '~/components/loading';
import { EmptyState, Images, RowSkeleton, Skeleton, Text } from '~/components/ui';
import type { Meet, MeetMatch } from '~/stores/meets';
import type { MeetPage } from '../page/MeetPage';
import { MatchRow } from './MatchRow';

interface Props {
  page: MeetPage;
  meet: Meet;
}

/** Those of no round stand last. */
function inRounds(matches: readonly MeetMatch[]) {
  const rounds = Map.groupBy(matches, ({ round }) => round ?? Infinity);
  return [...rounds]
    .toSorted(([a], [b]) => a - b)
    .map(([round, data]) => ({
      key: String(round),
      title:
        round === Infinity ? i18n.s('matches:no_round') : i18n.s('matches:round_with_num', { num: round }),
      data,
    }));
}

/** Who plays whom, and how it went. */
export class MeetMatches extends BaseComponent<Props> {
  override componentName = 'MeetMatches';
  private readonly loader = new Loader({
    load: () => this.stores.services.meets.matches.loadMeetMatches(this.props.meet.id),
    cached: () => this.props.meet.matches,
  });
  private stop?: () => void;

  override async init(): Promise<void> {
    this.stop = this.props.page.tabs.onVisit('matches', this.loader.load);
  }

  override async destroy(): Promise<void> {
    this.stop?.();
  }

  override template({ meet }: Props) {
    const skeleton = (
      <Skeleton>
        <RowSkeleton />
        <RowSkeleton width={190} />
      </Skeleton>
    );
    return (
      <View style={styles.page}>
        <LoaderPane loader={this.loader} skeleton={skeleton}>
          {() => this.renderMatches(meet)}
        </LoaderPane>
      </View>
    );
  }

  private renderMatches(meet: Meet) {
    if (!meet.matches.length) return this.renderNone();
    return (
      <SectionList
        sections={inRounds(meet.matches)}
        keyExtractor={({ id }) => id}
        renderSectionHeader={({ section }) => (
          <Text type="section" role="heading" style={styles.title}>
            {section.title}
          </Text>
        )}
        renderItem={({ item }) => <MatchRow meet={meet} match={item} />}
        stickySectionHeadersEnabled={false}
        style={styles.page}
        contentContainerStyle={styles.content}
      />
    );
  }

  private renderNone() {
    return (
      <EmptyState
        picture={Images.addmatch()}
        title={i18n.s('MeetMatches:title')}
        text={i18n.s('MeetMatches:ask_host')}
      />
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  title: {
    paddingHorizontal: scale(16),
    paddingTop: verticalScale(14),
    paddingBottom: verticalScale(4),
  },
  content: { paddingBottom: verticalScale(24) },
});
