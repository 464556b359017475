import type { MeetGroupRecord } from 'contract';
import { model, number, plain } from '../base';
import type { Group } from '../groups/Group';
import type { StoresStates } from '../StoresStates';

/** Whether the user is a member of the club and, if tags are given, has one of them. */
export function isForUser(states: StoresStates, club: Group | undefined, tagIds: readonly string[]): boolean {
  if (!club?.isUserInGroup) return false;
  const held = club.userTagsMap.get(states.user.userId!) ?? [];
  return !tagIds.length || tagIds.some((id) => held.includes(id));
}

/** The link of a meet to a club that it belongs to. */
export class MeetGroup extends model<MeetGroupRecord>()({
  groupId: number('groupId'),
  /** The member tags that the meet is meant for; empty for every member. */
  groupTagIds: plain('groupTagIds', [] as readonly string[]),
}) {
  get group() {
    return this.states.groups.getByGroupId(this.groupId);
  }

  get isUserInGroup(): boolean {
    return this.group?.isUserInGroup ?? false;
  }

  get isForUser(): boolean {
    return isForUser(this.states, this.group, this.groupTagIds);
  }
}
