/*
 * Follows a series of errors through `Crashes` and checks which ones are sent, and in what form.
 */
import { Crashes } from './Crashes';

test('reports an uncaught error once, with secrets masked', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  const context = {
    userId: 5,
    uri: '/overlays/meet-detail/7?at=secret',
    deviceId: 'd1',
    version: '1.0',
    buildNumber: '7',
    isEmulator: true,
  };
  const send = jest.fn<Promise<void>, [string]>(async () => {});
  // Without links there is no context yet, so this one is never sent.
  Crashes.record(new Error('before the start'));
  await Crashes.init({ context: () => context, send });
  Crashes.record(new Error('on an emulator'));
  expect(send).not.toHaveBeenCalled();

  // `init` got a function that returns this same object, so the change takes effect at once.
  context.isEmulator = false;
  // Three identical reports in a row lead to a single call of `send`.
  for (let i = 0; i < 3; i += 1) Crashes.record(new TypeError('x is null\n  in render'));
  Crashes.record(new Error(''));
  Crashes.record({ error_code: 'thrown as it is' });
  // A report starts with a line break, so its title is at index 1.
  expect(send.mock.calls.map(([report]) => report.split('\n')[1])).toEqual([
    'TypeError: x is null',
    'Error: Unknown Error',
    'Error: {"error_code":"thrown as it is"}',
  ]);
  expect(send.mock.calls[0]![0]).toBe(`
TypeError: x is null

*****CONTEXT*****
userId: 5
uri: /overlays/meet-detail/7?at=•••
device: d1
version: 1.0
build: 7
`);
});
