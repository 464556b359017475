import { ChannelSystemEvent, ChannelType, ChannelUserRole } from '../../contract/index.ts';
import { locationRecord } from '../core/locations.ts';
import { media } from '../media/index.ts';
import {
  askingIn,
  chatPeopleOf,
  chatPicturesOf,
  hostsOf,
  meetDeleted,
  meetEvent,
  meetSaved,
  type Meet,
} from '../meets/index.ts';
import { chatOf, deleteChat, saveChat, postInChat } from './linkedChats.ts';
import { memberOf } from './members.ts';

const chat = ({ id }: Pick<Meet, 'id'>) => ({ type: ChannelType.Meet, id });

function peopleOf(meet: Meet) {
  const [hosts, asking] = [new Set(hostsOf(meet)), new Set(askingIn(meet))];
  return chatPeopleOf(meet).map((user_id) => ({
    user_id,
    role: hosts.has(user_id) ? ChannelUserRole.Admin : ChannelUserRole.Regular,
    isAsking: asking.has(user_id),
  }));
}

meetSaved.on((meet, before) => {
  const people = peopleOf(meet);
  const isSame = before?.name === meet.name && JSON.stringify(people) === JSON.stringify(peopleOf(before));
  if (!isSame) saveChat(chat(meet), meet.name ?? '', people);
});

meetDeleted.on((meet) => deleteChat(chat(meet)));

/** The data that each system message displays. */
const details: { [E in ChannelSystemEvent]?: (meet: Meet) => Record<string, unknown> } = {
  [ChannelSystemEvent.MeetUpdatedTime]: ({ start_datetime }) => ({ start_datetime }),
  [ChannelSystemEvent.MeetUpdatedFee]: ({ fee_type, fee_amount, fee_currency }) => ({
    fee_type,
    fee_amount,
    fee_currency,
  }),
  [ChannelSystemEvent.MeetUpdatedLocation]({ location_id }) {
    const place = locationRecord(location_id);
    return { address: place?.address ?? place?.name ?? null };
  },
};

meetEvent.on((meet, event, by) =>
  postInChat(chat(meet), event, details[event]?.(meet) ?? null, by?.id ?? null),
);

chatPicturesOf.implement((id, viewer) => {
  const channel = chatOf(chat({ id }));
  if (!channel) return [];
  const own = viewer && memberOf(channel.id, viewer.id);
  if (viewer && !own) return [];
  const since = (own?.since ?? 0) / 1000;
  return channel.pictures.filter((picture) => !since || (media.get(picture)?.created_at ?? 0) >= since);
});
