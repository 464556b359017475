import { render } from '@testing-library/react-native';
import { ContentChannelType, GroupUserStatus } from 'contract';
import { when } from 'mobx';
import type { ApiUser } from '../../../test/api/user';
import { tryOffered } from '../../../test/offeredActions';
import { as, signIn } from '../../../test/pages';
import { ContentPost } from '~/components/content';
import stores from '~/stores';
import type { Content } from '~/stores/content';
import { ChannelMetaDataPanel } from './detail/ChannelMetaDataPanel';
import { CommentContent } from './detail/CommentContent';
import { CommentDraft } from './detail/CommentDraft';
import { CommentInput } from './detail/CommentInput';

jest.mock('~/components/ui/sheets');

interface Situation {
  viewer: string;
  /** The viewer's membership of the club. Without one they are a visitor. */
  membership?: { status: GroupUserStatus; is_mute?: boolean };
  isAuthor?: boolean;
}

const { Admin, Member } = GroupUserStatus;

async function createClub({ viewer: name, membership }: Situation): Promise<number> {
  const [admin, viewer] = [await as('hanh'), await as(name)];
  const { id } = await admin.send('POST', '/groups', {
    name: 'Morning Dinkers',
    type: 1,
    community_id: 1,
    sport_id: 36,
    visibility: 1,
    enable_auto_approval: true,
  });
  if (!membership) return id;
  const path = `/groups/${id}/users/${viewer.id}`;
  await viewer.send('PUT', path, { status: Member });
  await admin.send('PUT', path, membership);
  return id;
}

/** With a poll, a comment of the club's admin and, if that is somebody else, one of the author. */
async function createPost(author: ApiUser, clubId: number) {
  const { content_id } = await author.send('POST', '/content', {
    title: 'Who brings balls?',
    poll: { options: [{ answer: 'Me' }] },
    source_channel: { type: ContentChannelType.Group, group_id: clubId },
  });
  const admin = await as('hanh');
  for (const { send } of admin.id === author.id ? [admin] : [admin, author])
    await send('POST', '/content', { parent_content_id: content_id, body: 'Anybody?' });
  const { model: post } = await stores.services.content.getContent(content_id);
  await when(() => post!.sourceChannel !== undefined);
  return post!;
}

// prettier-ignore
const SITUATIONS: [who: string, situation: Situation, options: string, onComment: string, canComment: boolean][] = [
  ['its author', { viewer: 'linh', membership: { status: Member }, isAuthor: true }, 'share,edit,delete', 'report', true],
  ['an admin of the club', { viewer: 'linh', membership: { status: Admin } }, 'share,report,delete', 'report,delete', true],
  ['a member', { viewer: 'linh', membership: { status: Member } }, 'share,report', 'report', true],
  ['a muted member', { viewer: 'linh', membership: { status: Member, is_mute: true } }, 'share,report', 'report', false],
  ['a visitor', { viewer: 'linh' }, 'share,report', 'report', false],
  ['staff', { viewer: 'sofia' }, 'share,report,delete', 'report,delete', false],
];

test.each(SITUATIONS)(
  'the server carries out all that a post offers to %s',
  async (_, situation, options, onComment, canComment) => {
    await signIn(situation.viewer);
    const clubId = await createClub(situation);
    const author = await as(situation.isAuthor ? situation.viewer : 'hanh');
    let post: Content;
    const { offered, refused } = await tryOffered(async () => {
      post = await createPost(author, clubId);
      const draft = CommentDraft.on(post);
      draft.text = 'I do';
      await render(
        <>
          <ContentPost data={post} shouldShowReaction />
          <ChannelMetaDataPanel data={post} />
          {post.children.map((comment) => (
            <CommentContent key={comment.contentId} data={comment} onDidDeleteComment={() => {}} />
          ))}
          <CommentInput draft={draft} onPosted={() => {}} />
        </>,
      );
    });
    expect(refused).toEqual([]);
    expect([post!.options.join(), offered.includes('Send')]).toEqual([options, canComment]);
    // What is offered on one's own comment begins with one's name.
    const onOthersComment = offered.flatMap((path) => /^(?!Linh).* > (\w+) comment$/.exec(path)?.[1] ?? []);
    expect(onOthersComment.join().toLowerCase()).toBe(onComment);
  },
);
