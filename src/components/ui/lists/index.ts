export { FailedLine } from './FailedLine';
export { FlashList } from './FlashList';
export { PagedListView } from './PagedListView';
export { EmptyState, ErrorState, PrivateState } from './PageMessage';
export { RowBoundary } from './RowBoundary';
export { Bone, RowSkeleton, Skeleton } from './Skeleton';
