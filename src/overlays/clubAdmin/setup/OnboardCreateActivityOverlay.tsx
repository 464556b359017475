/*
 * Shows the options for creating an activity in the new club as a step of the setup, with an arrow
 * that leads to the completion page.
 */
import i18n from '~/common/i18n';
import { CreateClubActivityOptions } from '~/components/clubs/CreateClubActivityOptions';
import type { Group } from '~/stores/groups';
import { ClubAdminOverlay } from '../ClubAdminOverlay';
import { SetupStep } from './SetupStep';

/** Invites the founder to plan the club's first activity. */
export default class OnboardCreateActivityOverlay extends ClubAdminOverlay {
  protected override renderClub(club: Group) {
    // Always offered, so the founder can go on without planning anything.
    const onPress = () =>
      this.stores.services.navigation.post(`/overlays/groups/${club.id}/onboard/completed`);
    return (
      <SetupStep title={i18n.s('OnboardGroup:create_activity.title')} onBack={this.close} next={{ onPress }}>
        <CreateClubActivityOptions group={club} />
      </SetupStep>
    );
  }
}
