export { FailedLine } from './FailedLine';
export { PagedListView } from './PagedListView';
export { EmptyState, ErrorState } from './PageMessage';
export { Bone, RowSkeleton, Skeleton } from './Skeleton';
export { TileGrid, type TileSection } from './TileGrid';
