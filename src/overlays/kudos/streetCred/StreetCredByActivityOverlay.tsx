/*
 * Pages through the meets and competitions of the user that have ended, for the active sport, and
 * shows each as a card with its givers. The sheet it extends supplies the sport and the frame,
 * while this class supplies the list and the cards. A reload swaps in a whole new list, and the
 * view follows because the field is observable.
 */
import { type Sport, type UserActivityRecord, UserActivityTypes } from 'contract';
import { observableRef } from 'mobx';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { PagedList } from '~/common/paging';
import { getCurrentTimestamp } from '~/common/time';
import { DateBox } from '~/components/dates/DateBox';
import { dimensionName } from '~/components/kudos/dimensionName';
import { PagedListView, Text, verticalScale } from '~/components/ui';
import { CardsLoading } from './CardsLoading';
import { GiversCard } from './GiversCard';
import { NoKudos } from './NoKudos';
import { StreetCredSheet } from './StreetCredSheet';

/**
 * The fields requested for each activity. A card that needs another one has to add it here.
 */
const FIELDS = ['id', 'name', 'sport_id', 'community_id', 'end_datetime', 'received_kudos'];

/** The user's past activities with the kudos received in each, newest first. */
export default class StreetCredByActivityOverlay extends StreetCredSheet {
  protected readonly title = i18n.s('stats:street_cred.by_activity');
  protected override readonly hasCommunityChip = false;
  /**
   * Tracks the replacement of the list, not its contents; those are up to `PagedList`.
   */
  @observableRef private accessor activities = this.createList();

  private createList() {
    return new PagedList<UserActivityRecord>({
      pageSize: 10,
      // Meets and competitions are mixed here and may share an id, so the id alone could give two
      // rows the same key.
      keyOf: ({ context, id }) => `${context}.${id}`,
      load: async ({ offset, limit }) => {
        const { isSuccess, body } = await this.stores.services.user.getUserActivities({
          types: [UserActivityTypes.Meets, UserActivityTypes.Competitions],
          sportId: this.sport?.id,
          maxEndDateTime: getCurrentTimestamp(),
          fields: FIELDS,
          skip: offset,
          limit,
        });
        // `null` stands for a failed load and an empty array for no activities. Returning an empty
        // array for both would show a failure as an empty state without a retry.
        return isSuccess ? (body?.activities ?? []) : null;
      },
    });
  }

  /**
   * An answer still under way for the previous sport ends up in the dropped list, so it cannot mix
   * with the new rows.
   */
  protected reload() {
    // A new list, because a reloading one would keep showing the previous sport's rows.
    this.activities = this.createList();
    return this.activities.load();
  }

  /**
   * The key remounts the view when the sport changes, so the new list starts at the top.
   */
  protected renderBody(sport: Sport) {
    return (
      <PagedListView
        key={sport.id}
        list={this.activities}
        renderItem={(activity) => this.renderCard(activity, sport)}
        skeleton={<CardsLoading />}
        empty={<NoKudos />}
        contentContainerStyle={styles.content}
      />
    );
  }

  private renderCard(activity: UserActivityRecord, sport: Sport) {
    const { communities, sports } = this.storage;
    // One entry per kudo, labelled with its dimension instead of the giver's name. Someone who
    // gave two kudos for one activity appears twice.
    const givers = (activity.received_kudos ?? []).map((kudo) => ({
      userId: kudo.source_id,
      label: dimensionName(sport, sports.getKudoDimensionById(kudo.kudo_dimension_id)),
    }));
    return (
      // Keyed, so that a recycled row does not inherit the scroll position of another strip.
      <GiversCard key={activity.id} givers={givers}>
        <DateBox
          datetime={activity.end_datetime ?? 0}
          timezone={communities.getById(activity.community_id ?? 0)?.timezone}
        />
        <Text type="item" numberOfLines={2} style={styles.name}>
          {activity.name}
        </Text>
      </GiversCard>
    );
  }
}

const styles = StyleSheet.create({ content: { paddingBottom: verticalScale(32) }, name: { flex: 1 } });
