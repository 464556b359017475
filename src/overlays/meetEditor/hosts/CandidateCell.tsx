import { observer } from 'mobx-react-lite';
import { PersonCell } from '~/components/activityForm';
import type { RoleSelection } from './RoleSelection';

interface Props {
  selection: RoleSelection;
  userId: number;
  onPress: (userId: number) => void;
}

/** Observes only its own person's roles, so that a change re-renders one cell. */
export const CandidateCell = observer(({ selection, userId, onPress }: Props) => {
  const roles = selection.roles.get(userId);
  const onRemove = roles && !selection.mustHost(userId) ? selection.remove : undefined;
  return (
    <PersonCell
      userId={userId}
      isHost={roles?.isHost}
      isCoach={roles?.isCoach}
      onPress={onPress}
      onRemove={onRemove}
    />
  );
});
