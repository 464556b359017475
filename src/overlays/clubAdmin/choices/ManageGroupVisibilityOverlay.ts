import { visibilityOptions } from '../options';
import { ClubChoiceOverlay } from './ClubChoiceOverlay';

export default class ManageGroupVisibilityOverlay extends ClubChoiceOverlay<'visibility'> {
  protected readonly field = 'visibility';
  protected readonly titleKey = 'groups:setVisibility';
  protected readonly savedKey = 'groups:visibility_updated';
  protected readonly options = visibilityOptions;

  protected override goBack() {
    const { services, states } = this.stores;
    if (!this.isDraft || states.user.communityIds.length !== 1) return this.close();
    return services.navigation.post(`/overlays/groups/manage-group-sport/${this.groupId}`);
  }
}
