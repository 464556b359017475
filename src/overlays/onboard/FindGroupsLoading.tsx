import { RowSkeleton, Skeleton } from '~/components/ui';

/** The skeleton of a list of clubs. */
export const FindGroupsLoading = () => (
  <Skeleton>
    <RowSkeleton width={165} />
    <RowSkeleton width={140} />
  </Skeleton>
);
