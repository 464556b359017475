export { CommonContentEmptyView } from './CommonContentEmptyView';
export { ContentPostDisplayType, ContentPostList } from './ContentPostList';
export { LiteContentPost } from './LiteContentPost';
export { ContentPost } from './post/ContentPost';
export { LoadingContentPost } from './post/LoadingContentPost';
export { Panel } from './post/openPost';
