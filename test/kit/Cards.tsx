/*
 * Shows the cards for competitions, meets, groups and players in their various states: alone, in a
 * conversation, gone, loading, picked and attached to a post. `holdCardData` runs first, and the
 * cards are then given just an id or a reference. The ids used here therefore have to agree with
 * the data it holds. The list on the last post is kept in state, so that deleting a card can be
 * tried out.
 */
import { ContentAttachmentType } from 'contract';
import { CompetitionCard } from '~/components/competitions/CompetitionCard';
import { CompetitionAttachment } from '~/components/content/CompetitionAttachment';
import { ContentAttachments } from '~/components/content/ContentAttachments';
import { GroupAttachment } from '~/components/content/GroupAttachment';
import { MeetAttachment } from '~/components/content/MeetAttachment';
import { MeetCardCondensed } from '~/components/content/MeetCardCondensed';
import { MeetCardLoading } from '~/components/content/MeetCardLoading';
import { PlayerAttachment } from '~/components/content/PlayerAttachment';
import { LoadingCard, smallCardStyles } from '~/components/content/SmallCard';
import stores from '~/stores';
import { Attachment } from '~/stores/content';
import { useState } from 'react';
import { holdCardData } from './cardData';
import { Section } from './Section';

/**
 * The cards of a conversation get a plain object with a reference, whereas those on a post get a
 * real `Attachment` from `attached`.
 */
const to = (reference: string) => ({ reference });
const { Competition, Group, Meet, Player } = ContentAttachmentType;
const attached = (type_id: number, reference: string) =>
  new Attachment(stores.states, { type_id, reference });

// Runs when the module loads, before `Cards` can render and ask the stores for meets 1 and 2.
holdCardData();

/** The attachment cards of posts, chats and invitations. */
export function Cards() {
  const { picked } = smallCardStyles;
  const meet = stores.states.meets.getByMeetId(1);
  // The function is called on the first render only, so the same objects stay in use. Deleting
  // depends on that: it compares by identity, and a list rebuilt on every render would contain no
  // match for the card that was removed.
  const [attachments, setAttachments] = useState(() => [
    attached(Group, '2'),
    attached(Meet, '2'),
    attached(Competition, 'private'),
    attached(Player, '21'),
  ]);
  return (
    <>
      <Section title="Competition">
        <CompetitionCard competitionId="open" />
        <CompetitionCard competitionId="started" />
        <CompetitionCard competitionId="private" />
      </Section>
      <Section title="Meet">
        <MeetCardCondensed meet={meet} />
        <MeetCardCondensed hideCtas meet={stores.states.meets.getByMeetId(2)} />
      </Section>
      <Section title="In a conversation">
        <GroupAttachment attachment={to('1')} />
        <PlayerAttachment attachment={to('20')} />
        <CompetitionAttachment attachment={to('started')} />
        <MeetAttachment hideCtas attachment={to('BCD232')} />
      </Section>
      <Section title="Gone">
        <CompetitionAttachment attachment={to('none')} />
        <GroupAttachment attachment={to('404')} />
        <MeetAttachment attachment={to('404')} />
      </Section>
      <Section title="Loading">
        <MeetCardLoading />
        <LoadingCard />
      </Section>
      <Section title="Picked">
        <CompetitionCard competitionId="open" style={picked} />
        <MeetCardCondensed hideCtas meet={meet} style={picked} />
      </Section>
      <Section title="On a post">
        <ContentAttachments attachments={attachments.slice(0, 1)} />
        <ContentAttachments
          allowDelete
          attachments={attachments}
          onDeleteAttachment={(gone) => setAttachments(attachments.filter((one) => one !== gone))}
        />
      </Section>
    </>
  );
}
