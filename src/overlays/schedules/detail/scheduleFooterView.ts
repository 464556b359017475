import { ScheduleParticipantStatus } from 'contract';
import type { ScheduleRoles } from '../SchedulePerson';

export interface ScheduleViewer {
  isClubAdmin: boolean;
  isStaff: boolean;
  /** The user's roles in the schedule. */
  own: ScheduleRoles | undefined;
  hostCount: number;
}

export interface ScheduleFooterView {
  status: 'host' | 'coach' | 'player' | 'staff' | null;
  /** "leave" is a button of its own; the menu can offer it too. */
  buttons: ('edit' | 'pause' | 'leave')[];
  menu: ('leave' | 'delete')[];
}

function statusOf({ own, isStaff }: ScheduleViewer): ScheduleFooterView['status'] {
  if (own?.isHost) return 'host';
  if (own?.isCoach) return 'coach';
  if (own?.status === ScheduleParticipantStatus.Approved) return 'player';
  return isStaff ? 'staff' : null;
}

/** What the footer of a schedule offers to this user. Null for no footer. */
export function scheduleFooterView(viewer: ScheduleViewer): ScheduleFooterView | null {
  const { isClubAdmin, isStaff, own, hostCount } = viewer;
  const status = statusOf(viewer);
  if (isClubAdmin || own?.isHost) {
    const menu: ScheduleFooterView['menu'] = [];
    // The last host has to stay.
    if (own && (!own.isHost || hostCount > 1)) menu.push('leave');
    if (isClubAdmin) menu.push('delete');
    return { status, buttons: ['pause', 'edit'], menu };
  }
  if (isStaff) return { status, buttons: ['pause'], menu: [] };
  return own ? { status, buttons: ['leave'], menu: [] } : null;
}
