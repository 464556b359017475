import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { useLoader } from '~/components/loading';
import stores from '~/stores';
import { type AttachmentProps, attachmentStyle } from './attachmentCard';
import { MeetCardCondensed } from './MeetCardCondensed';
import { MeetCardLoading } from './MeetCardLoading';
import { PendingCard } from './PendingCard';
import { sharedLoad } from './sharedLoad';

interface Props extends AttachmentProps {
  hideCtas?: boolean;
}

/** An attached meet, referenced by id or code. */
export const MeetAttachment = observer(({ attachment, hideCtas, style }: Props) => {
  const { services, states } = stores;
  const { accessToken, reference } = attachment;
  const id = Number(reference);
  const isCode = Number.isNaN(id);
  const held = isCode ? states.meets.getByMeetRef(reference) : states.meets.getByMeetId(id);
  // One that was refused has no spots, and may open with the card's token.
  const cached = held?.notAuthorized ? undefined : held;
  const { meets } = services;
  const subject = `meet ${reference} ${accessToken}`;
  const summary = useLoader(
    subject,
    {
      load: () =>
        sharedLoad(subject, () =>
          isCode ? meets.getMeetSummaryByRef(reference) : meets.getMeetSummaryById(id, accessToken),
        ),
    },
    cached === undefined,
  );
  const meet = cached ?? summary.value;
  const frame = [attachmentStyle, style];
  if (!meet)
    return (
      <PendingCard
        loader={summary}
        icon="ico-calendar"
        privateText={i18n.s('MeetCard:private_description')}
        skeleton={<MeetCardLoading style={frame} />}
        style={frame}
      />
    );
  return <MeetCardCondensed meet={meet} accessToken={accessToken} hideCtas={hideCtas} style={frame} />;
});
