import { ChannelType, MOST_IDS } from 'contract';
import { openApp } from '../../../test/openApp';

test('the chats of a busy week load in requests that the server accepts', async () => {
  const { services, sent, answers } = openApp();
  const idsIn = ({ ids }: { ids: string }) => ids.split(',');
  answers((_, query) => [
    200,
    idsIn(query).map((id) => ({ id: `chat-${id}`, type: ChannelType.Meet, reference_id: id, messages: [] })),
  ]);
  const meetIds = Array.from({ length: 2 * MOST_IDS + 1 }, (_, index) => index + 1);
  const { models } = await services.channels.loadChannelByMeetIds(meetIds, false);
  expect(models?.map(({ referenceId }) => Number(referenceId))).toEqual(meetIds);
  expect(sent.map(({ body }) => idsIn(body).length)).toEqual([MOST_IDS, MOST_IDS, 1]);
});
