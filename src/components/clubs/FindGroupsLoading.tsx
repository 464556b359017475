import { RowSkeleton, Skeleton } from '~/components/ui';

/** Stands for clubs that are still loading. */
export const FindGroupsLoading = () => (
  <Skeleton>
    <RowSkeleton width={165} />
    <RowSkeleton width={140} />
  </Skeleton>
);
