import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import stores from '~/stores';
import type { MeetSummary } from '~/stores/meets';
import { type AttachmentProps, attachmentStyle } from './attachmentCard';
import { MeetCardCondensed } from './MeetCardCondensed';
import { MeetCardLoading } from './MeetCardLoading';
import { useLoading } from './useLoading';

interface Props extends AttachmentProps {
  hideCtas?: boolean;
}

/** A meet that somebody points to, by its id or its code. */
export const MeetAttachment = observer(({ attachment, hideCtas, style }: Props) => {
  const { services, states } = stores;
  const { reference } = attachment;
  const id = Number(reference);
  const isCode = Number.isNaN(id);
  const meet = isCode ? states.meets.getByMeetRef(reference) : states.meets.getByMeetId(id);
  const [summary, setSummary] = useState<MeetSummary | null>(null);
  const loading = useLoading(reference, meet !== undefined, async () => {
    const { meets } = services;
    const { model } = await (isCode ? meets.getMeetSummaryByRef(reference) : meets.getMeetSummaryById(id));
    setSummary(model ?? null);
  });
  const frame = [attachmentStyle, style];
  if (loading) return <MeetCardLoading style={frame} />;
  return <MeetCardCondensed meet={meet ?? summary} hideCtas={hideCtas} style={frame} />;
});
