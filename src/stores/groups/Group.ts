import { GroupUserStatus, GroupVisibility } from 'contract';
import { model, nullable, number, oneOf, plain, text } from '../base';

/** A team of players around one sport in one community. */
export class Group extends model({
  id: number('id'),
  name: text('name'),
  communityId: number('community_id'),
  sportId: number('sport_id'),
  visibility: oneOf<GroupVisibility>('visibility', GroupVisibility.Public),
  /** The signed-in user's membership. */
  user: nullable(plain<{ user_id: number; status: GroupUserStatus } | null>('user', null)),
  tags: plain<{ id: string; users: { user_id: number }[] }[]>('tags', []),
}) {
  get userStatus(): GroupUserStatus | null {
    return this.user?.status ?? null;
  }

  get isUserInGroup(): boolean {
    return this.userStatus === GroupUserStatus.Admin || this.userStatus === GroupUserStatus.Member;
  }

  /** The ids of the tags that each member holds. */
  get userTagsMap(): ReadonlyMap<number, readonly string[]> {
    const held = new Map<number, string[]>();
    for (const { id, users } of this.tags)
      for (const { user_id } of users) held.set(user_id, [...(held.get(user_id) ?? []), id]);
    return held;
  }
}
