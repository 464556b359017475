import { ScheduleContext } from 'contract';
import { SectionList, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { weekdayName, WEEKDAYS } from '~/components/dates/weekdays';
import { LoaderPage, LoaderPane } from '~/components/loading';
import { Colors, EmptyState, Images, OverlayHeader, scale, Text } from '~/components/ui';
import type { Schedule } from '~/stores/schedules';
import { ClubPage, type ClubRouteData } from '../ClubPage';
import { clubSchedulesLoader } from './clubSchedules';
import { GroupActivitiesScheduleCardComponent } from './GroupActivitiesScheduleCardComponent';

/** A club's weekly schedules by weekday. */
export default class GroupSchedulesOverlay extends BaseOverlay<ClubRouteData> {
  private readonly page = new ClubPage(this.route.data);
  private readonly schedules = clubSchedulesLoader(this.page.id);

  override async onActive() {
    await Promise.all([this.page.activate(), this.schedules.load()]);
  }

  private readonly create = () =>
    void this.stores.services.navigation.post(
      `/overlays/schedules/upsert-schedule/${ScheduleContext.Group}/${this.page.id}`,
    );

  override template() {
    return (
      <LoaderPage loader={this.page.loader} context="club" onBack={this.close}>
        {(group) => (
          <View style={styles.page}>
            <OverlayHeader
              title={i18n.s('GroupSchedulesOverlay:club_schedules')}
              showBackButton
              onBack={this.close}
              buttons={[group.isUserAdmin && { text: i18n.s('common:create'), action: this.create }]}
            />
            <LoaderPane loader={this.schedules}>{(schedules) => this.renderList(schedules)}</LoaderPane>
          </View>
        )}
      </LoaderPage>
    );
  }

  private renderList(schedules: readonly Schedule[]) {
    const sections = WEEKDAYS.map((day) => ({
      key: String(day),
      day,
      data: schedules.filter(({ frequencyUnit }) => frequencyUnit === day),
    }));
    return (
      <SectionList
        sections={sections.filter(({ data }) => data.length)}
        keyExtractor={({ id }) => id}
        stickySectionHeadersEnabled
        renderSectionHeader={({ section }) => (
          <View style={styles.heading}>
            <Text type="groupLabel" role="heading">
              {weekdayName(section.day, 'dddd')}
            </Text>
            <View style={styles.rule} />
          </View>
        )}
        renderItem={({ item }) => <GroupActivitiesScheduleCardComponent schedule={item} />}
        ListEmptyComponent={
          <EmptyState
            picture={Images.emptyCalendar()}
            title={i18n.s('groups:schedule')}
            text={i18n.s('groups:schedule_empty')}
          />
        }
      />
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    paddingHorizontal: scale(16),
    paddingTop: scale(12),
    paddingBottom: scale(8),
    backgroundColor: Colors.LIGHTBLUE,
  },
  rule: { flex: 1, height: 1, backgroundColor: Colors.LIGHTERGRAY },
});
