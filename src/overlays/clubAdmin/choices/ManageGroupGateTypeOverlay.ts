import { gateTypeOptions } from '../options';
import { ClubChoiceOverlay } from './ClubChoiceOverlay';

export default class ManageGroupGateTypeOverlay extends ClubChoiceOverlay<'gateType'> {
  protected readonly field = 'gateType';
  protected readonly titleKey = 'groups:setGateType';
  protected readonly savedKey = 'groups:gate_type_updated';
  protected readonly options = gateTypeOptions;
}
