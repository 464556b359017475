export { CommonContentEmptyView } from './CommonContentEmptyView';
export { ContentPostList } from './ContentPostList';
export { ContentPost } from './post/ContentPost';
export { LoadingContentPost } from './post/LoadingContentPost';
export { Panel } from './post/openPost';
