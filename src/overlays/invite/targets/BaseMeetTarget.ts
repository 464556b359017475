import { MeetParticipantType } from 'contract';
import type { Meet, MeetParticipant } from '~/stores/meets';
import { type InviteTab, InviteTarget } from './InviteTarget';

/** A guest's `referenceId` is that of the user who brings them, so guests don't count. */
export const isOwnPlace = ({ referenceType, referenceId }: MeetParticipant) =>
  referenceId !== null &&
  (referenceType === MeetParticipantType.User || referenceType === MeetParticipantType.Reserved);

export abstract class BaseMeetTarget extends InviteTarget {
  override readonly showsLevels = true;

  abstract override get reference(): Meet | null | undefined;

  override get scope() {
    return this.reference;
  }

  override get meetId() {
    return Number(this.id) > 0 ? Number(this.id) : undefined;
  }

  override get clubLink() {
    return this.reference?.groups[0];
  }

  get tabs(): InviteTab[] {
    const tabs: InviteTab[] = ['suggested', 'recent_activity'];
    return this.clubLink?.group?.tags.length ? [...tabs, 'club_tags'] : tabs;
  }

  protected get linkedTagIds(): string[] {
    const { group, groupTagIds = [] } = this.clubLink ?? {};
    return (group?.tags ?? []).map(({ groupTagId }) => groupTagId).filter((id) => groupTagIds.includes(id));
  }

  /** The link's new tags, or nothing if they are unchanged. Tags that this user cannot see stay linked. */
  protected changedTagIds(picked: readonly string[]): string[] | undefined {
    const shown = this.linkedTagIds;
    if (shown.length === picked.length && picked.every((id) => shown.includes(id))) return undefined;
    const hidden = (this.clubLink?.groupTagIds ?? []).filter((id) => !shown.includes(id));
    return [...hidden, ...picked];
  }
}
