import { GroupUserStatus, MediaContext } from 'contract';
import stores from '~/stores';

interface Owner {
  context: MediaContext | null;
  contextId: string | null;
}

/** Whether the user is an admin or host of the picture's club, meet or competition. */
export function managesOwner({ context, contextId }: Owner): boolean {
  const { competitions, groups, meets } = stores.states;
  switch (context) {
    case MediaContext.Group:
      return groups.getByGroupId(Number(contextId))?.userStatus === GroupUserStatus.Admin;
    case MediaContext.Meet:
      return meets.getByMeetId(contextId)?.userParticipant?.isHost ?? false;
    case MediaContext.Competition:
      return competitions.getCompetitionById(String(contextId))?.userParticipant?.isAdmin ?? false;
    default:
      return false;
  }
}

/** Resolves to whether the picture was removed. A failure is shown to the user. */
export async function deletePicture({ context, contextId }: Owner, id: string): Promise<boolean> {
  const { app, competitions, groups, meets } = stores.services;
  switch (context) {
    case MediaContext.Group:
      return (await groups.groupMedia.deleteGroupMedia(Number(contextId), id)).isSuccess;
    case MediaContext.Meet:
      return (await meets.media.deleteMeetMedia(Number(contextId), id)).isSuccess;
    case MediaContext.Competition:
      return (await competitions.media.deleteCompetitionMedia(String(contextId), id)).isSuccess;
    default:
      app.ui.indicateError();
      return false;
  }
}
