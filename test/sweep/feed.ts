/*
 * Covers the pages for reading, writing and voting on posts, as linh. Most rows that need a post
 * find the same one by title, so that single post has to carry the comments, the poll and the body
 * text they expect.
 */
import type { ApiUser } from '../api/user';
import type { Row } from './Row';

const DETAIL = '/overlays/content-detail/:contentId(/:panel)';

async function postTitled(api: ApiUser, title: string): Promise<string> {
  const posts = await api.send('GET', `/content?user_id=${api.id}&limit=50`);
  // Only the 50 posts requested above are searched, and a title that is not among them throws
  // here.
  return posts.find((post: { title: string }) => post.title === title).content_id;
}

const detail = (panel: string) => async (api: ApiUser) =>
  `/overlays/content-detail/${await postTitled(api, 'Sau buổi thứ Năm ăn gì?')}/${panel}`;

/**
 * The id travels in data because these routes have no parameter for it; models then reads it back.
 */
const withPost = (uri: string) => async (api: ApiUser) => ({
  uri,
  data: { id: await postTitled(api, 'Sau buổi thứ Năm ăn gì?') },
});

export default [
  { route: DETAIL, state: 'comments', user: 'linh', find: detail('comments'), text: 'Bún bò muôn năm' },
  { route: DETAIL, state: 'reactions', user: 'linh', find: detail('reactions'), text: 'Tap to react' },
  { route: DETAIL, state: 'options', user: 'linh', find: detail('channel'), text: 'Report post' },
  { route: '/overlays/select-content-channel', user: 'linh', text: 'Cầu lông Sao Mai' },
  {
    route: '/overlays/content-editor',
    user: 'linh',
    find: withPost('/overlays/content-editor'),
    models: async (stores, { id }) => ({ content: (await stores.services.content.getContent(id)).model }),
    text: 'Cơm tấm',
  },
  { route: '/overlays/create-poll', user: 'linh', callback: true, text: 'Let others add options' },
  {
    route: '/overlays/poll-voter',
    user: 'linh',
    find: withPost('/overlays/poll-voter'),
    // The post must have a poll with at least one option, since the first is passed on.
    models: async (stores, { id }) => ({
      option: (await stores.services.content.getContent(id)).model!.poll!.options[0],
    }),
    text: '6 votes',
  },
  { route: '/overlays/select-group', user: 'linh', callback: true, text: 'Cầu lông Sao Mai' },
  { route: '/overlays/select-player', user: 'linh', callback: true, taps: [/^Recent/], text: 'Select' },
] satisfies Row[];
