import {
  FeedbackAttachmentType,
  MeetParticipantStatus,
  MeetParticipantType,
  MeetStatus,
  UserPermissions,
} from 'contract';
import { observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { BaseComponent } from '~/components/base';
import { Button, Footer, OverlayHeader, StatusPill } from '~/components/ui';
import type { ActionSheetOption } from '~/stores/app';
import type { Meet } from '~/stores/meets';
import { deleteMeet } from '../page/deleteMeet';
import { ListingMeetDetail } from './ListingMeetDetail';

interface Props {
  meet: Meet;
  onBack: () => void;
}

const { Declined, Spectator } = MeetParticipantStatus;

/**
 * A meet that is organised outside the app. Users add it to their activities, and sign up with the organiser.
 */
export class MeetListing extends BaseComponent<Props> {
  @observable accessor isWorking = false;

  /** Club members have it in their activities by default, until they remove it. */
  private get isAddedActivities(): boolean {
    const { isInClub, userParticipant: own } = this.props.meet;
    return own?.status === Spectator || (isInClub && own?.status !== Declined);
  }

  private async answer(status: MeetParticipantStatus): Promise<void> {
    if (this.isWorking) return;
    this.isWorking = true;
    await this.stores.services.meets.participant.addParticipant({
      meetId: this.props.meet.id,
      refType: MeetParticipantType.User,
      refId: this.stores.states.user.userId,
      status,
    });
    this.isWorking = false;
  }

  private readonly onAddToMyActivities = () => void this.answer(Spectator);

  private readonly onActivitiesAS = () =>
    this.stores.services.app.ui.showActionSheet({
      title: this.props.meet.name,
      options: [
        {
          key: 'remove-activities',
          text: i18n.s('MeetListingComponent:remove_from_activities'),
          textColor: Colors.RED,
          action: () => void this.answer(Declined),
        },
      ],
    });

  private readonly onMoreOptions = () => {
    const { meet, onBack } = this.props;
    const { id, isPast, name, referenceCode, status, userParticipant: own } = meet;
    const { app, navigation } = this.stores.services;
    const isManager =
      own?.isHost || this.stores.states.user.permissions.includes(UserPermissions.ManageListings);
    const attachments = [{ type: FeedbackAttachmentType.Listing, referenceId: referenceCode, name }];
    const options: ActionSheetOption[] = [
      {
        icon: 'ico-share',
        text: i18n.s('MeetDetailOverlay:share_listing'),
        action: () => void navigation.post(`/overlays/share/meet-listing/${id}`),
      },
    ];
    if (isManager && !isPast && status !== MeetStatus.Cancelled)
      options.push({
        icon: 'ico-pen',
        text: i18n.s('MeetDetailOverlay:edit_listing'),
        action: () => void navigation.post(`/overlays/update-meet/${id}`),
      });
    options.push(
      isManager
        ? {
            icon: 'ico-trash',
            text: i18n.s('MeetDetailOverlay:delete_listing'),
            textColor: Colors.RED,
            action: () => deleteMeet(meet, onBack),
          }
        : {
            icon: 'ico-flag',
            text: i18n.s('meets:report_listing'),
            textColor: Colors.RED,
            action: () =>
              void navigation.post('/overlays/help/send-feedback/report_objectionable', { attachments }),
          },
    );
    app.ui.showActionSheet({ title: name, options });
  };

  override template({ meet, onBack }: Props) {
    const isAdded = this.isAddedActivities;
    return (
      <View style={styles.page}>
        <OverlayHeader
          title={meet.name}
          showBackButton
          onBack={onBack}
          buttons={[{ icon: 'ico-more', label: i18n.s('common:more'), action: this.onMoreOptions }]}
          shadow={false}
        />
        <View style={styles.label}>
          <StatusPill label={i18n.s('meets:listing')} color={Colors.BLUE} />
        </View>
        <ListingMeetDetail meet={meet} />
        {!meet.userParticipant?.isHost && !meet.isPast && (
          <Footer>
            <Button
              type={isAdded ? 'blue-stroke' : 'blue'}
              label={i18n.s(
                isAdded
                  ? 'MeetListingComponent:added_to_my_activities'
                  : 'MeetListingComponent:add_to_my_activities',
              )}
              isBusy={this.isWorking}
              onPress={isAdded ? this.onActivitiesAS : this.onAddToMyActivities}
              style={isAdded && styles.added}
              textStyle={isAdded && styles.gray}
            />
          </Footer>
        )}
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  label: { flexDirection: 'row', justifyContent: 'center' },
  added: { borderColor: Colors.DARKGRAY },
  gray: { color: Colors.DARKGRAY },
});
