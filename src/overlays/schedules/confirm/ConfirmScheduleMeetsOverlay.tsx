import { observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { formatDateFromUnix } from '~/common/time';
import { BaseOverlay } from '~/components/base';
import { AsyncAction, FormFrame } from '~/components/forms';
import { UnavailablePageSharedComponent } from '~/components/pages';
import { Button, Colors, OverlayHeader, scale, Text } from '~/components/ui';
import { NavigationPushTypes } from '~/stores/navigation';
import type { FutureMeet } from '../editor/futureMeets';
import { draftWithId } from '../loadSchedule';
import { saveDraft, showPastMeets } from '../saveDraft';
import { suggestedName } from '../scheduleTexts';
import { SmallMeetCard } from './SmallMeetCard';
import { SuccessModalComponent } from './SuccessModalComponent';

interface RouteData {
  scheduleId: string;
  fms?: readonly FutureMeet[];
  isUpdate?: boolean;
}

/** Lists the meets that the server will create at once, and saves the draft schedule when the user agrees. */
export default class ConfirmScheduleMeetsOverlay extends BaseOverlay<RouteData> {
  @observable private accessor modalVisible = false;
  private readonly schedule = draftWithId(this.route.data.scheduleId);
  private readonly isUpdate = Boolean(this.route.data.isUpdate);

  readonly save = new AsyncAction(async () => {
    const { navigation } = this.stores.services;
    // Another one may be opened before the response, and must stay.
    const forms = navigation.getComponentsByUrlFragment('/overlays/schedules/upsert-schedule');
    const saved = await saveDraft(this.schedule!, this.isUpdate);
    if (!saved) return;
    // The user may have gone back to the editor meanwhile, and then nobody would see the modal.
    const isOpen = this.stores.states.navigation.openOverlays.includes(this);
    if (isOpen && !saved.hasErrors) {
      this.modalVisible = true;
      return;
    }
    await this.close();
    for (const { componentId } of forms) await navigation.pop(componentId);
    await showPastMeets(saved);
  });

  private readonly onPushGroupActivities = (): void => {
    const uri = `/overlays/clubs/${this.schedule!.contextId}/detail/activities`;
    void this.stores.services.navigation.postFrom(this, uri, null, NavigationPushTypes.REPLACE_TO_ROOT);
    this.modalVisible = false;
  };

  override template() {
    const { schedule, isUpdate } = this;
    if (!schedule) return <UnavailablePageSharedComponent onBack={this.close} />;
    const { fms = [] } = this.route.data;
    const { location, community } = schedule;
    const name = schedule.name || suggestedName(schedule);
    const label = isUpdate
      ? i18n.s('ConfirmScheduleMeetsOverlay:confirm_and_update')
      : i18n.s('ConfirmScheduleMeetsOverlay:confirm_and_create');
    return (
      <>
        <FormFrame
          hasCards
          header={
            <OverlayHeader
              title={i18n.s('ConfirmScheduleMeetsOverlay:title')}
              showBackButton
              onBack={this.close}
            />
          }
          footer={<Button label={label} {...this.save.button()} />}
        >
          <View style={styles.intro}>
            <Text type="largeTitle" align="center">
              {name}
            </Text>
            <Text type="body" weight={600} align="center" color={Colors.DARKGRAY}>
              {isUpdate
                ? i18n.s('ConfirmScheduleMeetsOverlay:update_description', { num: fms.length })
                : i18n.s('ConfirmScheduleMeetsOverlay:create_description', { num: fms.length })}
            </Text>
          </View>
          {fms.map(({ refStartDateTime: startDateTime }) => (
            <View key={startDateTime}>
              <Text type="groupLabel" role="heading" style={styles.day}>
                {formatDateFromUnix(
                  startDateTime,
                  community?.timezone,
                  i18n.s('ConfirmScheduleMeetsOverlay:meet_time_format'),
                )}
              </Text>
              <SmallMeetCard meet={{ startDateTime, name, location, community }} />
            </View>
          ))}
        </FormFrame>
        <SuccessModalComponent
          visible={this.modalVisible}
          scheduleName={name}
          isoWeekday={schedule.frequencyUnit}
          isUpdate={isUpdate}
          onContinue={this.onPushGroupActivities}
        />
      </>
    );
  }
}

const styles = StyleSheet.create({
  intro: { gap: scale(2), padding: scale(8) },
  day: { marginHorizontal: scale(4), marginBottom: scale(6) },
});
