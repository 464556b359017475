import { discUrl } from './MediaItem';

const stored = 'https://a/api/media/5/content_url?';

test.each([
  [`${stored}md`, 40, `${stored}sm`],
  [`${stored}md`, 96, `${stored}md`],
  ['file:///picked.jpg', 40, 'file:///picked.jpg'],
])('%s in a disc of %d is loaded from %s', (url, size, loaded) => expect(discUrl(url, size)).toBe(loaded));
