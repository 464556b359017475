import { MediaContext, MediaStatus } from 'contract';
import type { Stores } from '~/stores';
import type { MediaItem } from '~/stores/media';
import { eventually, launch, quit } from '../../../test/app';
import { network } from '../../../test/network';
import { type BackEnd, startBackEnd } from '../../../test/server';

const picture = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8z8BQDwAEhQGAhKmMIQAAAABJRU5ErkJggg==',
  'base64',
);

/** A fake XMLHttpRequest that serves one local file, and sends other requests to the network. */
class Request {
  upload: { onprogress?: (event: object) => void } = {};
  status = 0;
  response?: unknown;
  onload?: () => void;
  onerror?: () => void;
  private method = '';
  private url = '';
  open(method: string, url: string) {
    [this.method, this.url] = [method, url];
  }
  setRequestHeader() {}
  send(body?: Uint8Array) {
    if (this.url === 'file:///photo.png') {
      this.response = picture;
      return this.onload?.();
    }
    this.upload.onprogress?.({ lengthComputable: true, loaded: 250, total: 1000 });
    network.fetch(this.url, { method: this.method, body: body as BodyInit }).then((reply) => {
      this.status = reply.status;
      this.onload?.();
    }, this.onerror);
  }
}

let server: BackEnd;
let app: Stores;
const onDone = jest.fn();

beforeAll(async () => {
  server = await startBackEnd();
  const { email, password } = await server.newPlayer();
  app = await launch({ url: server.url });
  await app.services.app.start();
  await app.services.auth.loginWithEmail(email, password);
  Object.assign(globalThis, { XMLHttpRequest: Request });
});
beforeEach(() => onDone.mockReset());
afterAll(async () => {
  await quit();
  await server.stop();
});

const upload = () =>
  app.services.media.upload(
    { uri: 'file:///photo.png', type: 'image/png', fileSize: picture.length },
    MediaContext.Group,
    5,
    onDone,
  );
const ends = (item: MediaItem) => eventually(() => item.status !== MediaStatus.Pending);

test('an image shows immediately, and is attached to its owner once uploaded', async () => {
  const item = await upload();
  expect(item).toMatchObject({
    status: MediaStatus.Pending,
    uploadProgress: 0,
    localPath: 'file:///photo.png',
  });
  await ends(item);
  expect([item.status, item.uploadProgress]).toEqual([MediaStatus.Success, 25]);
  await eventually(() => onDone.mock.calls.length === 1);
  expect((await app.services.media.getMedia(item.id)).model).toMatchObject({ id: item.id, contextId: '5' });
});

test.each(['/media', '/media/*/upload_url'])(
  'when %s fails, the image waits for a retry and is then attached once',
  async (path) => {
    await server.dev('PUT', 'faults', [{ path, status: 500, times: 2 }]);
    const item = await upload();
    await ends(item);
    await expect(app.services.media.retryUpload(item)).rejects.toThrow();
    expect([item.status, onDone.mock.calls.length]).toEqual([MediaStatus.Failed, 0]);
    await app.services.media.retryUpload(item);
    expect([item.status, onDone.mock.calls]).toEqual([MediaStatus.Success, [[item]]]);
    expect((await app.services.media.getMedia(item.id)).model).not.toBeNull();
  },
);
