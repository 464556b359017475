import { observable } from 'mobx';
import { SectionList, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { EmptyState, ErrorState, Images, RowSkeleton, Skeleton, Text } from '~/components/ui';
import { ConnectionStatus } from '~/stores/app';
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
  @observable accessor isLoading = true;
  private stop?: () => void;

  override async init(): Promise<void> {
    this.stop = this.props.page.tabs.onVisit('matches', this.load);
  }

  override async destroy(): Promise<void> {
    this.stop?.();
  }

  private readonly load = async (): Promise<void> => {
    await this.stores.services.meets.matches.loadMeetMatches(this.props.meet.id);
    this.isLoading = false;
  };

  override template({ meet }: Props) {
    if (!meet.matches.length) return <View style={styles.page}>{this.renderNone()}</View>;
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
    if (this.isLoading)
      return (
        <Skeleton>
          <RowSkeleton />
          <RowSkeleton width={190} />
        </Skeleton>
      );
    if (this.stores.states.app.connectionStatus !== ConnectionStatus.Connected)
      return <ErrorState onRetry={this.load} />;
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
