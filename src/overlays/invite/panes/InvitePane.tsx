/*
 * Maps the selected tab to the pane that shows it. Every branch works on the same invitation,
 * while the lists of free agents and spectators come from its target.
 */
import { observer } from 'mobx-react-lite';
import { CreateChatRecentActivity } from '~/components/players/recent';
import type { Invitation } from '../Invitation';
import type { InviteTab } from '../targets';
import { ClubTagsPane } from './ClubTagsPane';
import { FavoritesPane } from './FavoritesPane';
import { ParticipantsPane } from './ParticipantsPane';
import { SuggestedPane } from './SuggestedPane';

export const InvitePane = observer(({ tab, invitation }: { tab: InviteTab; invitation: Invitation }) => {
  const { target } = invitation;
  switch (tab) {
    case 'favorites':
      return <FavoritesPane invitation={invitation} />;
    case 'free_agent':
      // One list is split in two by isEligible: of five free agents with two ineligible, three go
      // to the first section and two to the barred one.
      return (
        <ParticipantsPane
          invitation={invitation}
          participants={target.freeAgents.filter(({ isEligible }) => isEligible)}
          ineligible={target.freeAgents.filter(({ isEligible }) => !isEligible)}
        />
      );
    case 'spectators':
      return <ParticipantsPane invitation={invitation} participants={target.spectators} />;
    case 'suggested':
      return <SuggestedPane invitation={invitation} />;
    // These three members are passed without a wrapper, so they have to work when called detached
    // from the invitation.
    case 'recent_activity':
      return (
        <CreateChatRecentActivity
          excludeMeetId={target.meetId}
          onSelect={invitation.togglePlayer}
          isSelected={invitation.isPicked}
          isDisabled={invitation.isUnavailable}
        />
      );
    case 'club_tags':
      return <ClubTagsPane invitation={invitation} />;
  }
});
