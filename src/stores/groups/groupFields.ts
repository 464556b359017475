import {
  type DenormalizedGroupScope,
  GroupCreateMeetPermission,
  GroupGateType,
  GroupType,
  GroupVisibility,
} from 'contract';
import {
  clearable,
  type Field,
  flag,
  local,
  many,
  nullable,
  number,
  one,
  oneOf,
  plain,
  resets,
  text,
  type Wire,
} from '../base';
import { GroupCounts } from './GroupCounts';
import { GroupIntegration } from './GroupIntegration';
import { pictures } from './GroupMedia';
import type { GroupStatistics } from './GroupStatistics';
import { GroupTag } from './GroupTag';
import { GroupUser } from './GroupUser';

export interface NextActivity {
  name: string | null;
  /** Unix seconds. */
  startDateTime: number;
}

const nextActivity: Field<NextActivity | null, 'next_activity'> = {
  name: 'next_activity',
  empty: null,
  onReply: 'null-clears',
  build: (wire: Wire) => ({ name: wire.name, startDateTime: wire.start_datetime }),
  write: (next) => next && { name: next.name, start_datetime: next.startDateTime },
};

export const groupFields = {
  /** -1 for the draft club. */
  id: number('id'),
  name: text('name'),
  /** What players type to find the club. */
  refCode: text('ref_code'),
  type: oneOf('type', GroupType.Standard as GroupType),
  imageUrl: nullable(text('image_url')),
  description: clearable(text('description')),
  communityId: number('community_id'),
  sportId: number('sport_id'),
  /** Null for all levels. */
  sportLevelId: nullable(number('sport_level_id')),
  visibility: oneOf('visibility', GroupVisibility.Public as GroupVisibility),
  gateType: oneOf('gate_type', GroupGateType.AdminGated as GroupGateType),
  createMeetPermission: oneOf(
    'create_meet_permission',
    GroupCreateMeetPermission.Admin as GroupCreateMeetPermission,
  ),
  createdAt: number('created_at'),
  updatedAt: number('updated_at'),
  /** The first one is displayed. */
  coverMedia: pictures('cover_media', true),
  media: pictures('media', false),
  tags: many('tags', () => GroupTag),
  enableForum: resets(flag('enable_forum', true)),
  enableChat: resets(flag('enable_chat', true)),
  enableAutoApproval: resets(flag('enable_auto_approval', true)),
  /** How members pay the club. */
  paymentInfo: nullable(text('payment_info')),
  /** The cached memberships. Complete only once the full list has been requested. */
  users: many('users', () => GroupUser, 'user_id'),
  statistics: local<readonly GroupStatistics[]>('statistics', []),
  /** The last load returned 403, so the cached data must not be shown. */
  isRefused: local('isRefused', false),
  /** Grants access to a private club through its link. */
  accessToken: nullable(text('access_token')),
  slug: text('slug'),
  nextActivity,
  /** Never null, even for a draft. */
  counts: one('counts', () => GroupCounts) as Field<GroupCounts, 'counts'>,
  integrations: many('integrations', () => GroupIntegration),
  /** A hash per scope. While it equals the server's, that scope's cached data is up to date. */
  hashes: plain('hashes', {} as Partial<Record<DenormalizedGroupScope, string>>),
  hash: text('hash'),
};
