import { notBuiltYet } from '../NotBuiltYet';
import { overlay } from './rows';

export default [
  overlay('/overlays/content-detail/:contentId(/:panel)', notBuiltYet('ContentDetailOverlay'), {
    addressable: true,
  }),
  overlay('/overlays/select-content-channel', notBuiltYet('SelectContentChannelOverlay')),
  overlay('/overlays/content-editor', notBuiltYet('ContentEditorOverlay')),
  overlay('/overlays/create-poll', notBuiltYet('CreatePollOverlay')),
  overlay('/overlays/poll-voter', notBuiltYet('PollVotersOverlay')),
];
