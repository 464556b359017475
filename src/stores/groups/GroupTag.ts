import { GroupTagVisibility } from 'contract';
import { local, many, model, nullable, number, oneOf, text } from '../base';

const WEEK = 7 * 86_400;

/** A member who holds a tag. */
export class GroupTagUser extends model({
  userId: number('user_id'),
  name: text('name'),
  /** Null: the tag lasts. */
  expiredAt: nullable(number('expired_at')),
  /** These three are true while the change is on its way. */
  isCreating: local('is_creating', false),
  isModifying: local('is_modifying', false),
  isDeleting: local('is_deleting', false),
}) {
  get willBeExpiredInAWeek(): boolean {
    return this.expiredAt !== null && this.expiredAt <= this.states.app.currentTimestamp + WEEK;
  }
}

/** A label that administrators give to members. */
export class GroupTag extends model({
  groupTagId: text('id'),
  groupId: number('group_id'),
  tag: text('tag'),
  /** Other tags than those for all are seen by administrators and by whoever holds them. */
  visibility: oneOf<GroupTagVisibility>('visibility', GroupTagVisibility.All),
  order: number('order'),
  users: many('users', () => GroupTagUser, 'user_id'),
  isCreating: local('is_creating', false),
  isDeleting: local('is_deleting', false),
}) {
  get id(): string {
    return this.groupTagId;
  }

  get group() {
    return this.states.groups.getByGroupId(this.groupId);
  }

  get usersCount(): number {
    return this.users.length;
  }

  get counts(): { users: number } {
    return { users: this.usersCount };
  }
}
