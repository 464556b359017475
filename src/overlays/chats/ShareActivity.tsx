import { observable, observableRef } from 'mobx';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { getMoment } from '~/common/time';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { capitalize } from '~/common/utilities';
import { BaseOverlay } from '~/components/base';
import { type Activity, ActivityType } from '~/components/chat/drawer/sending';
import { CompetitionCard } from '~/components/competitions/CompetitionCard';
import { MeetRow } from '~/components/meets/MeetRow';
import {
  Colors,
  EmptyState,
  FlashList,
  Images,
  OverlayHeader,
  scale,
  Text,
  verticalScale,
} from '~/components/ui';
import type { Meet } from '~/stores/meets';

type Row = { day: string } | { meet: Meet } | { competitionId: string };

const keyOf = (row: Row) =>
  'day' in row ? row.day : 'meet' in row ? `meet ${row.meet.id}` : row.competitionId;
const kindOf = (row: Row) => Object.keys(row)[0]!;

/** In the time zone of the meet's community. */
const dayOf = ({ community, startDateTime }: Meet) =>
  capitalize(getMoment(startDateTime * 1000, community?.timezone).format(i18n.s('datetime:day_short_date')));

interface RouteData {
  channelId?: string;
  selectedAttachments?: readonly Activity[];
  maxSelection?: number;
  shouldHideSendButton?: boolean;
}

/** Picks some of the user's meets and competitions, for a chat or a post. */
export default class ShareActivity extends BaseOverlay<RouteData> {
  override transitionIn = new TransitionConfig(TransitionTypes.SLIDE_IN_UP, 200);
  /** In the order in which they were picked. */
  @observableRef accessor attachments: readonly Activity[] = this.route.data.selectedAttachments ?? [];
  @observable accessor isDone = false;

  private isPicked(type: ActivityType, reference: string): boolean {
    return this.attachments.some((picked) => picked.type === type && picked.reference === reference);
  }

  readonly onToggleAttachment = (type: ActivityType, reference: string) => {
    const { maxSelection } = this.route.data;
    const others = this.attachments.filter(
      (picked) => picked.type !== type || picked.reference !== reference,
    );
    const isNew = others.length === this.attachments.length;
    this.attachments = isNew ? [...others, { type, reference }] : others;
    if (maxSelection && this.attachments.length >= maxSelection) this.onSend();
  };

  readonly onSend = () => {
    if (this.isDone) return;
    this.isDone = true;
    this.route.callback?.(this.attachments);
    void this.close();
  };

  private get rows(): Row[] {
    const { competitions, meets } = this.stores.states;
    let lastDay = '';
    return [
      ...competitions.currentCompetitions.map(({ id }) => ({ competitionId: id })),
      ...meets.currentMeets.flatMap((meet) => {
        const day = dayOf(meet);
        const isNew = day !== lastDay;
        lastDay = day;
        return isNew ? [{ day }, { meet }] : [{ meet }];
      }),
    ];
  }

  private readonly renderRow = ({ item: row }: { item: Row }) => {
    if ('day' in row)
      return (
        <Text type="section" style={styles.day}>
          {row.day}
        </Text>
      );
    if ('competitionId' in row) {
      const toggle = () => this.onToggleAttachment(ActivityType.Competition, row.competitionId);
      return (
        <View
          style={[styles.card, this.isPicked(ActivityType.Competition, row.competitionId) && styles.picked]}
        >
          <CompetitionCard competitionId={row.competitionId} onPress={toggle} />
        </View>
      );
    }
    const reference = String(row.meet.id);
    return (
      <View style={[styles.meet, this.isPicked(ActivityType.Meet, reference) && styles.picked]}>
        <MeetRow
          meet={row.meet}
          timeFormat={i18n.s('datetime:time_format')}
          showCtas={false}
          onPress={() => this.onToggleAttachment(ActivityType.Meet, reference)}
        />
      </View>
    );
  };

  override template() {
    const { length } = this.attachments;
    const { channelId, shouldHideSendButton } = this.route.data;
    const send = i18n.s('common:send');
    return (
      <View style={styles.page}>
        <OverlayHeader
          title={i18n.s('common:share_activity')}
          subtitle={channelId && this.stores.states.channels.find(channelId)?.title}
          showBackButton
          onBack={this.close}
          buttons={[
            !shouldHideSendButton && {
              text: length > 1 ? `${send} (${length})` : send,
              style: { color: length ? Colors.BLUE : Colors.MEDIUMGRAY },
              action: this.onSend,
            },
          ]}
        />
        <FlashList
          data={this.rows}
          renderItem={this.renderRow}
          keyExtractor={keyOf}
          getItemType={kindOf}
          extraData={this.attachments}
          ListEmptyComponent={
            <EmptyState picture={Images.emptyCalendar()} title={i18n.s('common:no_activities')} />
          }
          contentContainerStyle={styles.content}
        />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  content: { paddingBottom: verticalScale(48) },
  day: { paddingTop: verticalScale(14), paddingBottom: verticalScale(4), paddingHorizontal: scale(16) },
  card: { marginTop: verticalScale(12), marginHorizontal: scale(12), borderRadius: scale(16) },
  meet: { marginHorizontal: scale(4), borderRadius: scale(16), overflow: 'hidden' },
  picked: { backgroundColor: Colors.LIGHTBLUE, boxShadow: `0 0 0 ${scale(2.5)}px ${Colors.BLUE}` },
});
