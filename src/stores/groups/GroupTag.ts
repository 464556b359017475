import { type ClubTagRecord, GroupTagVisibility } from 'contract';
import { local, many, model, nullable, number, oneOf, text } from '../base';

const WEEK = 7 * 86_400;

type Holder = ClubTagRecord['users'][number];

/** A member who has a tag. */
export class GroupTagUser extends model<ClubTagRecord['users'][number]>()({
  userId: number('user_id'),
  name: text('name'),
  /** Null if the tag never expires. */
  expiredAt: nullable(number('expired_at')),
  /** These three flags are true while their request is in flight. */
  isCreating: local('is_creating', false),
  isModifying: local('is_modifying', false),
  isDeleting: local('is_deleting', false),
}) {
  get willBeExpiredInAWeek(): boolean {
    return this.expiredAt !== null && this.states.app.isPast(this.expiredAt - WEEK);
  }
}

/** A label that administrators give to members. */
export class GroupTag extends model<ClubTagRecord>()({
  groupTagId: text('id'),
  groupId: number('group_id'),
  tag: text('tag'),
  /** A tag that is not public is visible only to admins and to the members who have it. */
  visibility: oneOf('visibility', GroupTagVisibility.All as GroupTagVisibility),
  order: number('order'),
  /** Changed by `giveTo` and `takeFrom`. */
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

  /**
   * The ids of the tagged members. There may be thousands, so this reads the raw records and builds no
   * models.
   */
  get userIds(): number[] {
    return this.holders.map(({ user_id }) => user_id);
  }

  get usersCount(): number {
    return this.holders.length;
  }

  get counts(): { users: number } {
    return { users: this.usersCount };
  }

  giveTo(holder: Holder): void {
    this.parseJson({ users: [...this.holders, holder] });
  }

  takeFrom(userId: number): void {
    this.parseJson({ users: this.holders.filter(({ user_id }) => user_id !== userId) });
  }

  private get holders(): readonly Holder[] {
    // A model has a single atom, so reading any field makes this getter observable.
    void this.order;
    return this.rawValue('users') ?? [];
  }
}
