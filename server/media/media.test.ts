import { randomUUID } from 'node:crypto';
import sharp from 'sharp';
import { network } from '../../test/network.ts';
import { startServer, type Client } from '../testing.ts';

let server: Awaited<ReturnType<typeof startServer>>;
let ana: Client;
let bo: Client;
/** Has an EXIF rotation: 400 wide as stored, 300 wide as displayed. */
let photo: Buffer;
beforeAll(async () => {
  server = await startServer();
  [ana, bo] = [server.newPerson('Ana'), server.newPerson('Bo')];
  const picture = sharp({ create: { width: 400, height: 300, channels: 3, background: 'teal' } });
  photo = await picture
    .withExif({ IFD0: { Copyright: 'Ana at home' } })
    .withMetadata({ orientation: 6 })
    .jpeg()
    .toBuffer();
});
afterAll(() => server.close());

const uploadUrl = async (id: string, who = ana) => (await who.get(`/media/${id}/upload_url`)).body as string;
const upload = async (url: string, bytes: Uint8Array) =>
  (
    await network.fetch(url, {
      method: 'PUT',
      headers: { 'content-type': 'image/jpeg' },
      body: bytes as never,
    })
  ).status;

test('a photo is auto-rotated, resized and stripped of its metadata', async () => {
  const id = randomUUID();
  expect((await ana.post('/media', { id })).status).toBe(400);
  expect(await upload(await uploadUrl(id), photo)).toBe(204);
  // Albums send these with every picture.
  expect((await ana.post('/media', { id, context_id: '7'.repeat(1000) })).status).toBe(400);
  const { body } = await ana.post('/media', { id, type: 'image/jpeg', context: 'meet', context_id: '7' });
  expect(body).toMatchObject({ id, created_by: ana.id, status: 2, size: photo.length, context_id: '7' });
  expect((await ana.post('/media', { id })).body).toEqual(body);

  const reply = await network.fetch(`${server.url}/api/media/${id}/content_url?sm&r=2`);
  const small = await sharp(Buffer.from(await reply.arrayBuffer())).metadata();
  expect(small).toMatchObject({ format: 'jpeg', width: 180, height: 240 });
  expect(small.exif).toBeUndefined();
});

test("an upload must be a real picture, sent to the user's own unexpired URL", async () => {
  const id = randomUUID();
  const url = await uploadUrl(id);
  expect(await upload(url, Buffer.from('<script>alert(1)</script>'))).toBe(400);
  expect(await upload(url, photo.subarray(0, 40))).toBe(400);
  expect(await upload(url.replace(id, randomUUID()), photo)).toBe(403);
  expect(await upload(url.replace(`by=${ana.id}`, `by=${bo.id}`), photo)).toBe(403);
  expect(await upload(url, photo)).toBe(204);
  expect((await bo.get(`/media/${id}/upload_url`)).status).toBe(403);
  expect((await bo.post('/media', { id })).status).toBe(403);
  expect((await ana.get('/media/guess/upload_url')).status).toBe(400);
  await server.anybody.put('/dev/clock', { by: 601 });
  expect(await upload(url, photo)).toBe(403);
});

test('a new profile picture has a new URL', async () => {
  const portrait = async () => (await ana.get(`/users/${ana.id}`)).body.profile.image_url as string;
  const addresses: string[] = [];
  for (let time = 0; time < 2; time++) {
    await ana.put(`/users/${ana.id}/avatar`, { data: photo.toString('base64') });
    addresses.push(await portrait());
  }
  const status = async (url: string) => (await network.fetch(url)).status;
  expect(await Promise.all(addresses.map(status))).toEqual([404, 200]);
  expect((await ana.put(`/users/${ana.id}/avatar`, { data: 'bm8=' })).status).toBe(400);
  await ana.put(`/users/${ana.id}/avatar`, { data: null });
  expect(await portrait()).toBeNull();
});
