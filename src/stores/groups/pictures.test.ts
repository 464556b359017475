import { MediaStatus } from 'contract';
import { MediaItem } from '~/stores/media';
import { type App, openApp } from '../../../test/openApp';

const file = {
  uri: 'file:///photo.png',
  fileName: 'photo.png',
  type: 'image/png',
  fileSize: 9,
  width: 1,
  height: 1,
};
const stored = (id: string, is_cover = false) => ({ is_cover, media: { id, status: MediaStatus.Success } });

let app: App;
/** Completes the upload of this image. */
let arrive: (item: MediaItem) => Promise<void>;

beforeEach(() => {
  app = openApp();
  app.states.groups.merge([
    { id: 5, media: [stored('a')], cover_media: [stored('b', true), stored('c', true)] },
  ]);
  app.services.app.ui.setMediaPickerRef({ show: (_, callback) => callback([file]) });
  jest.spyOn(app.services.media, 'upload').mockImplementation(async (_file, _context, _id, onDone) => {
    arrive = async (item) => {
      item.status = MediaStatus.Success;
      await onDone?.(item);
    };
    return new MediaItem(app.states, { id: 'new', status: MediaStatus.Pending });
  });
});

const club = () => app.states.groups.getByGroupId(5)!;
const shown = () =>
  [club().coverMedia, club().media].map((list) => list.map(({ media }) => media!.id).join());
const upload = async (isCover = false) => {
  await app.services.groups.groupMedia.uploadMedia(5, undefined, isCover);
  await new Promise(setImmediate);
  return isCover ? club().coverMedia[0]! : club().media.at(-1)!;
};

test('a photo shows during its upload, survives reloads, and keeps its identity afterwards', async () => {
  const photo = await upload();
  club().parseJson({ media: [stored('a'), stored('d')] });
  expect([shown()[1], club().toJSON().media.length]).toEqual(['a,d,new', 2]);
  app.answers((call) => [
    200,
    call.startsWith('POST') ? [stored('new')] : [stored('a'), stored('d'), stored('new')],
  ]);
  await arrive(photo.media!);
  expect([shown()[1], club().media.at(-1) === photo]).toEqual(['a,d,new', true]);
});

test('a new cover replaces the current one', async () => {
  const cover = await upload(true);
  expect(shown()[0]).toBe('new,b,c');
  app.answers((call) => [
    200,
    call.startsWith('POST') ? [stored('new', true)] : ['new', 'b', 'c'].map((id) => stored(id, true)),
  ]);
  await arrive(cover.media!);
  expect(shown()).toEqual(['new,b,c', '']);
});

test('after a failed upload the old cover is back until a retry, and a photo stays until it is discarded', async () => {
  const [cover, photo] = [await upload(true), await upload()];
  cover.media!.status = photo.media!.status = MediaStatus.Failed;
  await new Promise(setImmediate);
  expect([shown(), app.shownMessages.length]).toEqual([['b,c', 'a,new'], 1]);
  app.services.groups.groupMedia.discardUpload(5, photo);
  expect(shown()[1]).toBe('a');

  const sendAgain = jest.spyOn(app.services.media, 'retryUpload');
  sendAgain.mockImplementation(async (item) => void (item.status = MediaStatus.Pending));
  app.press('retry');
  expect([shown()[0], sendAgain.mock.calls]).toEqual(['new,b,c', [[cover.media]]]);
});

test('an image that the server refuses is removed, with an error', async () => {
  const photo = await upload();
  app.answers((call) => (call.startsWith('POST') ? [403] : [200, [stored('a')]]));
  await arrive(photo.media!);
  expect([shown()[1], app.shownMessages.length]).toEqual(['a', 1]);
});

test('a picture stays with the club until the server has removed it', async () => {
  const remove = () => app.services.groups.groupMedia.deleteGroupMedia(5, 'a');
  app.answers(() => [403]);
  expect([(await remove()).isSuccess, shown()[1], app.shownMessages.length]).toEqual([false, 'a', 1]);
  app.answers(() => [204]);
  expect([(await remove()).isSuccess, shown()[1], app.shownMessages.length]).toEqual([true, '', 1]);
});

test('a deleted cover is removed from the header', async () => {
  await app.services.groups.groupMedia.deleteGroupMedia(5, 'b');
  expect(shown()[0]).toBe('c');
});
