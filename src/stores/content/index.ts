export { Attachment } from './Attachment';
export { Content, ContentOptions, type Reactions } from './Content';
export type { ChannelContentQuery, ContentChange, NewContent, UserContentQuery } from './ContentAPI';
export { ContentChannel, ContentChannelParticipant } from './ContentChannel';
export { ContentPoll, ContentPollOption } from './ContentPoll';
export { ContentServices } from './ContentServices';
export { ContentState } from './ContentState';
export * from './descriptors';
