import {
  ContentAttachmentType,
  ContentChannelParticipantRole,
  ContentChannelType,
  ContentPrivacyLevel,
  ContentType,
  MediaStatus,
} from 'contract';
import { APIGateway, APIResponse } from '~/common/http';
import type { PickedImage } from '~/platform/photos';
import stores from '~/stores';
import { Content, ContentChannel } from '~/stores/content';
import { MediaItem } from '~/stores/media';
import { eventually } from '../../../../test/app';
import { competitionWith } from '../../../../test/records/competitionSituations';
import { CommentDraft } from '../detail/CommentDraft';
import { tidyPoll } from '../poll/tidyPoll';
import { type DraftSource, PostDraft } from './PostDraft';
import { settingActions } from './toolbarActions';

const { states } = stores;
const club = () => new ContentChannel(states, { type: ContentChannelType.Group, group_id: 57 });
const withPoll = () =>
  new Content(states, {
    content_id: 'a',
    title: 'Dinner?',
    poll: { options: [{ answer: 'Phở' }, { answer: 'Bún' }] },
  });

let sent: { method: string; body: any }[];
let status: number;

beforeEach(() => {
  sent = [];
  status = 200;
  jest.spyOn(APIGateway, 'sendWithToken').mockImplementation(async (method, url, body: any) => {
    sent.push({ method, body });
    return new APIResponse({ method, url, headers: {} }, status, { content_id: 'a' });
  });
});

test.each([
  [' ', '<p><br></p><div>&nbsp;</div>', false],
  ['a', '', true],
  ['', '<b>a</b>', true],
])('title "%s" with body "%s" can be posted: %s', (title, body, expected) => {
  const draft = Object.assign(new PostDraft({ channel: club() }), { title, body });
  draft.attach(ContentAttachmentType.Meet, '1');
  expect(draft.canSubmit).toBe(expected);
});

test('a meet does not replace a club of the same id, and is attached once', () => {
  const { Group, Meet } = ContentAttachmentType;
  const draft = new PostDraft({ channel: club() });
  for (const type of [Meet, Group, Meet]) draft.attach(type, '57');
  expect(draft.attachments.map(({ typeId }) => typeId)).toEqual([Group, Meet]);
});

test("a member cannot announce through a club page's channel", () => {
  const user_participant = { role: ContentChannelParticipantRole.Contributor };
  states.content.merge([{ channel_id: 'c', type: ContentChannelType.Group, group_id: 57, user_participant }]);
  const draft = new PostDraft({ channel: club(), contentType: ContentType.Announcement });
  expect([draft.type, draft.availableTypes]).toEqual([
    ContentType.Generic,
    [ContentType.Generic, ContentType.Question],
  ]);
});

test("whoever isn't in a competition asks there for everybody to read", () => {
  const cup = competitionWith({});
  states.competitions.add(cup);
  const draft = new PostDraft({ channel: cup.contentChannel, contentType: ContentType.Question });
  expect(draft).toMatchObject({ type: ContentType.Question, privacyLevel: ContentPrivacyLevel.Public });
  expect([draft.availableTypes, settingActions(draft).length]).toEqual([[ContentType.Question], 1]);
});

test('a retry after a timeout keeps the id and saves what was changed since', async () => {
  const draft = Object.assign(new PostDraft({ channel: club() }), { title: 'At 7' });
  status = 520;
  await draft.submit();
  status = 200;
  draft.title = 'At 8';
  await draft.submit();
  expect(sent[1]!.body.content_id).toBe(sent[0]!.body.content_id);
  expect(sent.at(-1)).toMatchObject({ method: 'PUT', body: { title: 'At 8' } });
});

test.each([
  ['post', () => PostDraft.of({ channel: club() }), 'title', (draft: any) => draft.submit()],
  ['comment', () => CommentDraft.on(withPoll()), 'text', (draft: any) => draft.send.run()],
] as const)(
  'a %s that arrived without a response is not replaced by the next one',
  async (_, open, field, submit) => {
    const write = async (text: string) => {
      const draft = Object.assign(open(), { [field]: text });
      await submit(draft);
      return sent.at(-1)!;
    };
    status = 520;
    const first = await write('Count me in');
    expect((await write('Count me in')).body.content_id).toBe(first.body.content_id);
    status = 200;
    const next = await write('Who brings balls?');
    expect(next.method).toBe('POST');
    expect(next.body.content_id).not.toBe(first.body.content_id);
  },
);

test('a new post waits until it is published, an edit does not', async () => {
  const open = (source: DraftSource) => PostDraft.of({ channel: club(), ...source });
  const draft = Object.assign(open({}), { title: 'New balls' });
  expect([open({}), open({ contentType: ContentType.Question }) === draft]).toEqual([draft, false]);
  status = 500;
  await draft.submit();
  expect(open({})).toBe(draft);
  status = 200;
  await draft.submit();
  expect(open({})).not.toBe(draft);
  const content = withPoll();
  expect(open({ content })).not.toBe(open({ content }));
});

test.each(['before', 'after'])(
  'a post that fails is offered again after another one, which was begun %s the failure',
  async (time) => {
    const open = () => PostDraft.of({ channel: club() });
    const first = Object.assign(open(), { title: 'Results' });
    status = 500;
    const submitted = first.submit();
    const next = open();
    if (time === 'before') next.title = 'Thanks';
    await submitted;
    next.title = 'Thanks';
    expect(open()).toBe(next);
    status = 200;
    await next.submit();
    expect(open()).toBe(first);
  },
);

test('nothing is published before its photos, and only those that failed are sent again', async () => {
  const { media } = stores.services;
  const photos = ['sent', 'lost'].map((uri) => ({ uri }) as PickedImage);
  const upload = jest.spyOn(media, 'upload').mockImplementation(async ({ uri }) => {
    const wasSent = uri === 'sent';
    return new MediaItem(states, { id: uri, status: wasSent ? MediaStatus.Success : MediaStatus.Pending });
  });
  const draft = Object.assign(new PostDraft({ channel: club() }), { title: 'Court 2', photos });
  const submitted = draft.submit();
  await Promise.resolve();
  expect(sent).toEqual([]);
  await eventually(() => upload.mock.results.length === 2);
  const lost: MediaItem = await upload.mock.results[1]!.value;
  lost.status = MediaStatus.Failed;
  expect([(await submitted).isSuccess, sent]).toEqual([false, []]);

  jest.spyOn(media, 'retryUpload').mockImplementation(async (item) => {
    item.status = MediaStatus.Success;
  });
  expect((await draft.submit()).isSuccess).toBe(true);
  expect(upload).toHaveBeenCalledTimes(2);
  expect(sent[0]!.body.attachments.map(({ reference }: any) => reference)).toEqual(['sent', 'lost']);
});

test('an edit works on a copy of the poll, and sends it only when it was changed or removed', async () => {
  const content = withPoll();
  const draft = new PostDraft({ content });
  await draft.submit();
  draft.poll!.options[0]!.answer = 'Cơm';
  expect(content.poll!.options[0]!.answer).toBe('Phở');
  await draft.submit();
  draft.poll = null;
  await draft.submit();
  expect(sent.map(({ body }) => body.poll && body.poll.options[0].answer)).toEqual([undefined, 'Cơm', null]);
});

test.each([
  [' Phở ', false, ['Phở', 'Phở']],
  ['  ', true, ['Phở']],
])('an option retyped as "%s" leaves a valid poll: %s', (answer, isValid, answers) => {
  const poll = withPoll().poll!;
  poll.options[1]!.answer = answer;
  expect([tidyPoll(poll), poll.options.map((option) => option.answer)]).toEqual([isValid, answers]);
});
