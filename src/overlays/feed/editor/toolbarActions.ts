import {
  COMP_AND_GROUP_CONTENT_PRIVACY_LEVELS,
  ContentAttachmentType,
  ContentChannelType,
  type ContentPrivacyLevel,
} from 'contract';
import type { IconName } from '~/common/colors';
import i18n from '~/common/i18n';
import { type Activity, ActivityType } from '~/components/chat/drawer/sending';
import { postTypeName } from '~/components/content/post/PostTypeLabel';
import stores from '~/stores';
import { type ContentPoll, ContentPrivacyLevelDescriptor, ContentTypeDescriptor } from '~/stores/content';
import type { PickedRow } from '../pickers/PickerOverlay';
import type { PostDraft } from './PostDraft';

export interface ToolbarAction {
  key: string;
  icon: IconName;
  text: string;
  /** Set for the actions that toggle. */
  isSelected?: boolean;
  run: () => void;
}

const { Competition, Group, Meet, Player } = ContentAttachmentType;
const PHOTOS = { maxWidth: 960, maxHeight: 960, multiple: true, selectionLimit: 6 };

function privacyName({ channel }: PostDraft, level: ContentPrivacyLevel): string {
  const { competitionTextKey, groupTextKey, textKey } = ContentPrivacyLevelDescriptor[level];
  return i18n.s(
    (channel?.type === ContentChannelType.Competition ? competitionTextKey : groupTextKey) ?? textKey,
  );
}

function chooseType(draft: PostDraft): void {
  stores.services.app.ui.showActionSheet({
    title: i18n.s('common:post_type'),
    options: draft.availableTypes.map((type) => ({
      text: postTypeName(type),
      selected: type === draft.type,
      action: () => (draft.type = type),
    })),
  });
}

function choosePrivacy(draft: PostDraft): void {
  stores.services.app.ui.showActionSheet({
    title: i18n.s('common:post_privacy'),
    options: COMP_AND_GROUP_CONTENT_PRIVACY_LEVELS.map((level) => ({
      text: privacyName(draft, level),
      icon: ContentPrivacyLevelDescriptor[level].icon,
      selected: level === draft.privacyLevel,
      action: () => (draft.privacyLevel = level),
    })),
  });
}

function pickPhotos(draft: PostDraft): void {
  stores.services.app.ui.showMediaPicker(PHOTOS, (photos) => (draft.photos = [...photos, ...draft.photos]));
}

export function editPoll(draft: PostDraft): void {
  const { app, navigation } = stores.services;
  const setPoll = (poll: ContentPoll) => (draft.poll = poll);
  const onConfirm = () => void navigation.post('/overlays/create-poll', { poll: draft.poll }, setPoll);
  if (!draft.poll?.totalVoteCount) return onConfirm();
  app.ui.confirm({ body: i18n.s('content:votes.prompt'), yes: i18n.s('common:edit'), onConfirm });
}

function pickActivity(draft: PostDraft): void {
  const selectedAttachments: Activity[] = [
    ...draft.referencesOf(Competition).map((reference) => ({ type: ActivityType.Competition, reference })),
    ...draft.referencesOf(Meet).map((reference) => ({ type: ActivityType.Meet, reference })),
  ];
  void stores.services.navigation.post(
    '/overlays/share-activity',
    { selectedAttachments, maxSelection: 1, shouldHideSendButton: true },
    (activities: readonly Activity[]) => {
      for (const { type, reference } of activities)
        draft.attach(type === ActivityType.Competition ? Competition : Meet, reference);
    },
  );
}

function pickOne(draft: PostDraft, uri: string, type: ContentAttachmentType): void {
  const data = { selectedIds: draft.referencesOf(type) };
  void stores.services.navigation.post(uri, data, ({ id }: PickedRow) => draft.attach(type, id));
}

/** The post's type and, in clubs and competitions, who may see it. Each shows its current value. */
export function settingActions(draft: PostDraft): ToolbarAction[] {
  const { type, privacyLevel, channel } = draft;
  const typeAction = {
    key: 'type',
    icon: ContentTypeDescriptor[type].icon,
    text: postTypeName(type),
    run: () => chooseType(draft),
  };
  if (!channel?.isCompetitionOrGroup || channel.isForQuestions) return [typeAction];
  const { icon } = ContentPrivacyLevelDescriptor[privacyLevel];
  return [
    typeAction,
    { key: 'privacy', icon, text: privacyName(draft, privacyLevel), run: () => choosePrivacy(draft) },
  ];
}

export const attachmentActions = (draft: PostDraft): ToolbarAction[] => [
  { key: 'image', icon: 'ico-image', text: i18n.s('common:image'), run: () => pickPhotos(draft) },
  { key: 'poll', icon: 'ico-poll', text: i18n.s('common:poll'), run: () => editPoll(draft) },
  { key: 'activity', icon: 'ico-calendar', text: i18n.s('common:activity'), run: () => pickActivity(draft) },
  {
    key: 'club',
    icon: 'ico-club',
    text: i18n.s('common:club'),
    run: () => pickOne(draft, '/overlays/select-group', Group),
  },
  {
    key: 'player',
    icon: 'ico-user',
    text: i18n.s('common:player'),
    run: () => pickOne(draft, '/overlays/select-player', Player),
  },
];
