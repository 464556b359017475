import { runInNewContext } from 'node:vm';
import { TOKEN_SCRIPT } from './LoginPane';

test('the injected script forwards tokens of the login page, and none from a foreign frame', () => {
  const postMessage = jest.fn();
  let onMessage!: (event: object) => void;
  runInNewContext(TOKEN_SCRIPT, {
    document: { createElement: () => ({}), head: { append() {} } },
    window: {
      location: { origin: 'https://login.test' },
      addEventListener: (_: string, listener: typeof onMessage) => (onMessage = listener),
      ReactNativeWebView: { postMessage },
    },
  });
  onMessage({ origin: 'https://ads.test', data: { userToken: 'foreign' } });
  onMessage({ origin: 'https://login.test', data: { userToken: 'own' } });
  expect(postMessage.mock.calls).toEqual([['{"userToken":"own"}']]);
});
