/*
 * Maps the enums of posts and feeds to what the interface shows for them: icons, colors, text keys
 * and a route. The tables hold translation keys rather than finished text, and they keep no state.
 * Each is a `Record` over a whole enum, so a new enum member doesn't compile until it has an entry
 * here.
 */
import { ContentChannelType, ContentPrivacyLevel, ContentType } from 'contract';
import { Colors, type IconName } from '~/common/colors';
import { ContentOptions } from './Content';
import type { ContentChannel } from './ContentChannel';

/** The route of the feed's club or competition, or null if it has none. */
export function getChannelRoute({ type, competitionId, groupId }: ContentChannel): string | null {
  // Only the type is tested, so a feed of this type must have its `competitionId` set. With id 12,
  // the route ends in "competition-detail/12".
  if (type === ContentChannelType.Competition)
    return `/overlays/competitions/competition-detail/${competitionId}`;
  if (type === ContentChannelType.Group) return `/overlays/clubs/${groupId}`;
  // Sport, creator and other feeds end up here, so callers must handle null before navigating.
  return null;
}

interface PrivacyLevel {
  icon: IconName;
  textKey: string;
  /** The text keys to use in a competition's or a club's feed. */
  competitionTextKey?: string;
  groupTextKey?: string;
}

/**
 * Only owners and subscribers are worded differently in a competition or a club. The other levels
 * leave the optional keys out, so a reader of this table needs `textKey` as the fallback.
 */
export const ContentPrivacyLevelDescriptor: Readonly<Record<ContentPrivacyLevel, PrivacyLevel>> = {
  [ContentPrivacyLevel.Owners]: {
    icon: 'ico-shield-star',
    textKey: 'common:owners',
    competitionTextKey: 'common:admins',
    groupTextKey: 'common:admins',
  },
  [ContentPrivacyLevel.Moderators]: { icon: 'ico-moderators', textKey: 'common:moderators' },
  [ContentPrivacyLevel.Contributors]: { icon: 'ico-pen-stroke', textKey: 'common:contributors' },
  [ContentPrivacyLevel.Subscribers]: {
    icon: 'ico-people',
    textKey: 'common:subscribers',
    competitionTextKey: 'common:competition_subscribers',
    groupTextKey: 'common:group_subscribers',
  },
  [ContentPrivacyLevel.Public]: { icon: 'ico-globe', textKey: 'common:public' },
};

/**
 * Announcements and reviews are both green, so the color alone doesn't identify a type. The icons
 * are all different.
 */
export const ContentTypeDescriptor: Readonly<Record<ContentType, { icon: IconName; color: string }>> = {
  [ContentType.Generic]: { icon: 'ico-feed', color: Colors.RED },
  [ContentType.Announcement]: { icon: 'ico-speaker-fill', color: Colors.GREEN },
  [ContentType.Question]: { icon: 'ico-question-mark-fill', color: Colors.ORANGE },
  [ContentType.UserReview]: { icon: 'ico-people', color: Colors.GREEN },
};

/** The keys are in the "common" namespace. */
export const ContentTypeDescription: Readonly<Record<ContentType, string>> = {
  [ContentType.Generic]: 'content_type.generic',
  [ContentType.Announcement]: 'content_type.announcement',
  [ContentType.Question]: 'content_type.question',
  [ContentType.UserReview]: 'content_type.review',
};

/**
 * These keys include their namespace, unlike those of `ContentTypeDescription`, so the two can't
 * be looked up in the same way.
 */
export const ContentChannelTypeNameKey: Readonly<Record<ContentChannelType, string>> = {
  [ContentChannelType.Competition]: 'common:competitions',
  [ContentChannelType.Creator]: 'common:creator',
  [ContentChannelType.Group]: 'common:clubs',
  [ContentChannelType.Zumaro]: 'common:Zumaro',
  [ContentChannelType.Sport]: 'common:sports',
  [ContentChannelType.SportRegion]: 'common:communities',
  [ContentChannelType.UserReview]: 'common:review',
  [ContentChannelType.Unknown]: 'common:unknown',
};

interface Option {
  icon: IconName;
  textKey: string;
  /**
   * Set to red for reporting and deleting, and left out for options that keep the usual color.
   */
  textColor?: string;
}

/**
 * Says only how an option looks. Which options a post offers depends on the post and the user, as
 * listed in the post's own `options`.
 */
export const ContentOptionDescription: Readonly<Record<ContentOptions, Option>> = {
  [ContentOptions.Edit]: { icon: 'ico-pen', textKey: 'common:edit_post' },
  [ContentOptions.Report]: {
    icon: 'ico-transparent-warning',
    textKey: 'common:report_post',
    textColor: Colors.RED,
  },
  [ContentOptions.Share]: { icon: 'ico-share', textKey: 'common:share_post' },
  [ContentOptions.Delete]: { icon: 'ico-trash', textKey: 'common:delete_post', textColor: Colors.RED },
};
