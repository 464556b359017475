import { linkedHtml, linkedText } from './linkedHtml';

test.each([
  ['scripts', '<script>alert(1)</script><p onclick="x()">Hi</p>', '<p>Hi</p>'],
  ['pictures that fail', '<img src=x onerror="alert(1)">Hi', 'Hi'],
  ['addresses that run', '<a href="JavaScript:alert(1)">Hi</a>', 'Hi'],
  ['what only looks like text', '&lt;script&gt;', '&lt;script&gt;'],
  ['unclosed tags', '<b>Hi <i>you', '<b>Hi <i>you</i></b>'],
  [
    'an address in a text',
    '<div>See https://example.com/a?b=1&amp;c=2.</div>',
    '<div>See <a href="https://example.com/a?b=1&amp;c=2">https://example.com/a?b=1&amp;c=2</a>.</div>',
  ],
  [
    'an address in a link',
    '<a href="https://example.com" title="x">www.example.com</a>',
    '<a href="https://example.com">www.example.com</a>',
  ],
])('a post is sanitised: %s', (_, html, safe) => expect(linkedHtml(html)).toBe(safe));

test('a comment is plain text', () =>
  expect(linkedText('1 < 2 <b>\nme@example.com')).toBe(
    '1 &lt; 2 &lt;b&gt;<br><a href="mailto:me@example.com">me@example.com</a>',
  ));
