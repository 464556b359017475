import { LONGEST_MESSAGE_PAGE } from '../../contract/index.ts';
import type { Routes } from '../core/http/routes.ts';
import { requestedMessage, joinedChat } from './access.ts';
import { reactToMessage, deleteMessage, restoreMessage, writeMessage } from './messages.ts';
import { messageRecord } from './records.ts';
import { messages } from './stored.ts';

const PAGE = 10;

export function messageRoutes(on: Routes): void {
  on.get('/channels/:id/messages', (call) => {
    const { channel, own } = joinedChat(call);
    const before = call.input.number('max_timestamp');
    const { limit } = call.input.page(PAGE, LONGEST_MESSAGE_PAGE);
    const max = before == null ? undefined : Math.round(before * 1000) - 1;
    const page = messages.where(
      { channel_id: channel.id, created_at: { min: own.since, max } },
      { order: '-created_at', limit },
    );
    return { messages: page.map(messageRecord) };
  });

  on.get('/channels/:id/messages/:message', (call) =>
    messageRecord(requestedMessage(call, joinedChat(call))),
  );

  on.post('/channels/:id/messages', (call) => messageRecord(writeMessage(joinedChat(call), call.input)));

  on.put('/channels/:id/messages/:message/reactions', (call) => {
    const access = joinedChat(call);
    return messageRecord(reactToMessage(access, requestedMessage(call, access), call.input));
  });
  on.put('/channels/:id/messages/:message/deletion', (call) => {
    const access = joinedChat(call);
    return messageRecord(deleteMessage(access, requestedMessage(call, access)));
  });
  on.del('/channels/:id/messages/:message/deletion', (call) => {
    const access = joinedChat(call);
    return messageRecord(restoreMessage(access, requestedMessage(call, access)));
  });
}
