export { Attachment } from './Attachment';
export { Content, ContentOptions, type Reactions } from './Content';
export type { ChannelContentQuery, ContentChange, NewContent } from './ContentAPI';
export { ContentChannel } from './ContentChannel';
export { ContentPoll, ContentPollOption } from './ContentPoll';
export { ContentServices } from './ContentServices';
export { ContentState } from './ContentState';
export * from './descriptors';
