import { observer } from 'mobx-react-lite';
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
  const { reference } = attachment;
  const id = Number(reference);
  const isCode = Number.isNaN(id);
  const cached = isCode ? states.meets.getByMeetRef(reference) : states.meets.getByMeetId(id);
  const { meets } = services;
  const summary = useLoader(
    reference,
    {
      load: () =>
        sharedLoad(`meet ${reference}`, () =>
          isCode ? meets.getMeetSummaryByRef(reference) : meets.getMeetSummaryById(id),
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
        skeleton={<MeetCardLoading style={frame} />}
        style={frame}
      />
    );
  return <MeetCardCondensed meet={meet} hideCtas={hideCtas} style={frame} />;
});
