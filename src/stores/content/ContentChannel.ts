import { ContentChannelType } from 'contract';
import { model, nullable, number, oneOf, text } from '../base';

/** Where posts are published: the feed of a club, a competition, a sport … */
export class ContentChannel extends model({
  channelId: nullable(text('channel_id')),
  name: nullable(text('name')),
  type: oneOf<ContentChannelType>('type', ContentChannelType.Unknown),
  groupId: nullable(number('group_id')),
}) {}
