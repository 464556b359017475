import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { APIGateway, APIResponse } from '~/common/http';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { Content } from '~/stores/content';
import { ContentPostList } from './ContentPostList';

let status: number;
let list: ContentPostList;
let posts: { content_id: string; title: string }[];

const titles = () => screen.getAllByText(/^Post \d+$/).length;

beforeEach(async () => {
  i18n.init('en');
  stores.states.user.userId = 7;
  stores.states.content.deletedIds.clear();
  status = 200;
  posts = Array.from({ length: 13 }, (_, index) => ({
    content_id: `p${index}`,
    title: `Post ${index}`,
  }));
  jest.spyOn(APIGateway, 'sendWithToken').mockImplementation(async (method, url, query: any) => {
    const read = url === '/content' ? posts.slice(query.skip, query.skip + query.limit) : [];
    return new APIResponse(
      { method, url, headers: {} },
      status,
      method === 'GET' ? read : { reactions: { heart: [7] } },
    );
  });
  const ref = createRef<ContentPostList>();
  await render(<ContentPostList ref={ref} userId={7} scrollEnabled={false} />);
  await screen.findByText('Post 0');
  list = ref.current!;
});

test('failed loads keep the posts, and the page that failed can be retried', async () => {
  status = 503;
  await act(list.load);
  await fireEvent.press(screen.getByText('Load more'));
  expect(titles()).toBe(10);
  status = 200;
  await fireEvent.press(await screen.findByText(i18n.s('common:retry')));
  await screen.findByText('Post 12');
  expect([titles(), screen.queryByText('Load more')]).toEqual([13, null]);
});

test('a return loads new posts, but whoever has loaded further pages keeps their place and the badge', async () => {
  const { badges } = stores.states.user;
  const first = posts[0]!;
  for (const [isFurther, title, badge] of [
    [false, 'New', 0],
    [true, 'Newer', 1],
  ] as const) {
    if (isFurther) await fireEvent.press(screen.getByText('Load more'));
    badges.feed = 1;
    first.title = title;
    await act(list.loadOnReturn);
    expect([screen.queryByText(title) !== null, badges.feed]).toEqual([!isFurther, badge]);
  }
});

test('a reload keeps the objects that open detail pages use, and a deleted post is removed', async () => {
  const [first] = list.posts.pages.items;
  await act(list.load);
  expect(list.posts.pages.items[0]).toBe(first);
  await act(() => stores.services.content.deleteContent('p0'));
  expect(screen.queryByText('Post 0')).toBeNull();
});

test('a reaction re-renders one card', async () => {
  const post = list.posts.pages.items[3]!;
  // Every render of a card's action bar reads this.
  const reads = jest.spyOn(Content.prototype, 'numberOfComments', 'get');
  await act(() => stores.services.content.reactToContent(post, 'heart'));
  expect([...new Set(reads.mock.contexts as Content[])].map(({ contentId }) => contentId)).toEqual(['p3']);
});
