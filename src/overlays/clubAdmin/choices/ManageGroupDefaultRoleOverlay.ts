import { meetPermissionOptions } from '../options';
import { ClubChoiceOverlay } from './ClubChoiceOverlay';

export default class ManageGroupDefaultRoleOverlay extends ClubChoiceOverlay<'createMeetPermission'> {
  protected readonly field = 'createMeetPermission';
  protected readonly titleKey = 'groups:setCreateMeetPermission';
  protected readonly savedKey = 'groups:create_meet_permission_updated';
  protected readonly options = meetPermissionOptions;
}
