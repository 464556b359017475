import { ContentAttachmentType, ContentPrivacyLevel, ContentType } from 'contract';
import { observable, observableRef } from 'mobx';
import { noReply } from '~/common/http';
import { generateZumaroIdStr } from '~/common/utilities';
import { plainText, sanitizedHtml } from '~/components/content/linkedHtml';
import type { PickedImage } from '~/platform/photos';
import stores from '~/stores';
import type { WithModel } from '~/stores/base';
import {
  Attachment,
  type Content,
  type ContentChange,
  type ContentChannel,
  ContentPoll,
} from '~/stores/content';
import { tidyPoll } from '../poll/tidyPoll';
import { uploadPhotos } from '../uploadPhotos';

export interface DraftSource {
  /** The post to edit. */
  content?: Content;
  /** The channel of a new post. */
  channel?: ContentChannel;
  contentType?: ContentType;
}

type Target = Pick<Attachment, 'typeId' | 'reference'>;

/** An announcement that was begun is not offered as a question. */
const keyOf = ({ channel, contentType }: DraftSource) =>
  ['post', channel?.channelId, channel?.groupId, channel?.competitionId, contentType].join('.');

/** The new posts that were begun, the latest last. */
const unpublished = (key: string) => (stores.states.content.drafts.get(key) ?? []) as readonly PostDraft[];

const isSame = (a: Target, b: Target) => a.typeId === b.typeId && a.reference === b.reference;
const isMedia = ({ typeId }: Target) => typeId === ContentAttachmentType.Media;
const settingsOf = (poll: ContentPoll | null) =>
  JSON.stringify(
    poll && [poll.options.map(({ answer }) => answer), poll.allowMultiple, poll.allowNewOptions],
  );

/** Everything that is typed and chosen in the post editor. An edited post stays untouched until it is saved. */
export class PostDraft {
  @observable accessor title: string;
  /** HTML. */
  @observable accessor body: string;
  @observable accessor type: ContentType;
  @observable accessor privacyLevel: ContentPrivacyLevel;
  @observableRef accessor poll: ContentPoll | null;
  /** Picked and not uploaded yet, the newest first. */
  @observableRef accessor photos: readonly PickedImage[] = [];
  /** With the photos that the edited post already has. */
  @observableRef private accessor allAttachments: readonly Attachment[];

  readonly editing?: Content;
  private readonly givenChannel?: ContentChannel;
  private readonly initialPoll: string;
  /** Kept across attempts: a retry after a timeout must not make a second post. */
  private newId?: string;
  /** Its words when the editor was last opened. */
  private wordsAtOpening?: string;
  /** Where the drafts of new posts wait while their page is closed. */
  private readonly key: string;

  /** Goes on with the new post that was begun last in this channel. An edit starts from the post as it is now. */
  static of(source: DraftSource): PostDraft {
    if (source.content) return new PostDraft(source);
    const key = keyOf(source);
    const begun = unpublished(key).filter(({ isKept }) => isKept);
    const draft = begun.pop() ?? new PostDraft(source);
    if (draft.newId) draft.wordsAtOpening = draft.words;
    stores.states.content.drafts.set(key, [...begun, draft]);
    return draft;
  }

  constructor(source: DraftSource) {
    const { content, channel, contentType } = source;
    this.key = keyOf(source);
    this.editing = content;
    this.givenChannel = channel;
    this.title = content?.title ?? '';
    this.body = sanitizedHtml(content?.body ?? '');
    const isOffered = contentType !== undefined && this.availableTypes.includes(contentType);
    this.type = content?.type ?? (isOffered ? contentType : ContentType.Generic);
    const { Public, Subscribers } = ContentPrivacyLevel;
    const isForMembers = channel?.isCompetitionOrGroup && !channel.isForQuestions;
    this.privacyLevel = content?.privacyLevel ?? (!content && isForMembers ? Subscribers : Public);
    this.poll = content?.poll ? new ContentPoll(stores.states, content.poll.toJSON()) : null;
    this.initialPoll = settingsOf(this.poll);
    this.allAttachments = content?.attachments ?? [];
  }

  get channel(): ContentChannel | undefined {
    return this.editing?.sourceChannel ?? this.givenChannel;
  }

  /** Club and competition pages pass a channel without the user's role; the cached one has it. */
  get availableTypes(): readonly ContentType[] {
    const { channel } = this;
    if (!channel) return [ContentType.Generic, ContentType.Question];
    const isTwin = (other: ContentChannel) =>
      other.type === channel.type &&
      other.groupId === channel.groupId &&
      other.competitionId === channel.competitionId;
    const cached = channel.isCompetitionOrGroup ? stores.states.content.channels.find(isTwin) : undefined;
    return (cached ?? channel).availablePostingContentType;
  }

  get uploadedPhotos(): Attachment[] {
    return this.allAttachments.filter(isMedia);
  }

  /** Meets, competitions, clubs and players, in the order in which they were added. */
  get attachments(): Attachment[] {
    return this.allAttachments.filter((attachment) => !isMedia(attachment));
  }

  private get words(): string {
    return `${this.title}\n${plainText(this.body)}`;
  }

  get canSubmit(): boolean {
    return Boolean(this.editing ?? this.channel) && Boolean(this.title.trim() || plainText(this.body));
  }

  /** Whether it has something that stays when the editor is closed. */
  get isKept(): boolean {
    const { photos, allAttachments, poll } = this;
    return !this.editing && Boolean(this.canSubmit || photos.length || allAttachments.length || poll);
  }

  referencesOf(type: ContentAttachmentType): string[] {
    return this.allAttachments.filter(({ typeId }) => typeId === type).map(({ reference }) => reference);
  }

  /** What is attached already moves to the end. */
  attach(typeId: ContentAttachmentType, reference: string): void {
    const added = new Attachment(stores.states, { type_id: typeId, reference });
    this.allAttachments = [...this.allAttachments.filter((other) => !isSame(other, added)), added];
  }

  readonly detach = (target: Target): void => {
    this.allAttachments = this.allAttachments.filter((other) => !isSame(other, target));
  };

  /** Creates the post or saves the edit. The caller reports a failure. */
  async submit(): Promise<WithModel<Content>> {
    if (this.editing) return this.send();
    const { drafts } = stores.states.content;
    const others = () => unpublished(this.key).filter((draft) => draft !== this);
    // Whoever opens the editor again meanwhile writes another post.
    drafts.set(this.key, others());
    const response = await this.send();
    if (!response.isSuccess && !response.isOutdated) drafts.set(this.key, [this, ...others()]);
    return response;
  }

  private async send(): Promise<WithModel<Content>> {
    const { content } = stores.services;
    const { userId } = stores.states.user;
    const { editing, channel, wordsAtOpening } = this;
    // An attempt may have arrived without a response. Whoever has found it published writes another post in the editor.
    if (wordsAtOpening !== undefined && wordsAtOpening !== this.words) this.newId = undefined;
    this.wordsAtOpening = undefined;
    const isRetry = this.newId !== undefined;
    const contentId = editing?.contentId ?? (this.newId ??= await generateZumaroIdStr());
    const photos = await uploadPhotos(this.photos, contentId);
    if (!photos) return noReply({ isOutdated: userId !== stores.states.user.userId });
    const change = this.changeWith(photos);
    if (editing) return content.updateContentWithModification(editing, change, { silent: true });
    const created = await content.createContent({ contentId, ...change }, channel, { silent: true });
    if (!isRetry || !created.model) return created;
    // The server may have returned what an earlier attempt stored, without the changes made since.
    return content.updateContent(contentId, change, { silent: true });
  }

  /** An untouched poll is left out, or saving would remove the options that readers have added meanwhile. */
  private get changedPoll(): ContentPoll | null | undefined {
    if (settingsOf(this.poll) === this.initialPoll) return undefined;
    return this.poll?.options.length ? this.poll : null;
  }

  private changeWith(newPhotos: readonly Attachment[]): ContentChange {
    // The poll editor can be left by its back button, with blank options.
    if (this.poll) tidyPoll(this.poll);
    return {
      type: this.type,
      title: this.title.trim(),
      body: plainText(this.body) ? sanitizedHtml(this.body) : '',
      privacyLevel: this.privacyLevel,
      poll: this.changedPoll,
      attachments: [...newPhotos, ...this.uploadedPhotos, ...this.attachments],
    };
  }
}
