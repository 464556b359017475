import type { ChannelType } from 'contract';
import { BaseState } from '../base';

export class ChannelsState extends BaseState {
  /** The held chat of a meet, a club or a competition. The ids are texts and must be the very same. */
  findChannelByReference(
    _type: ChannelType,
    _referenceId: string,
    _reference2Id: string | null = null,
  ): { id: string } | null {
    return null;
  }
}
