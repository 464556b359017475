/*
 * Fills a schedule row with the data of a meet and opens its details on a press, unless the caller
 * passes its own action. Without a meet it renders nothing.
 */
import { MeetPrivacy } from 'contract';
import { observer } from 'mobx-react-lite';
import stores from '~/stores';
import { LeftColumn, type LeftColumnProps } from './LeftColumn';
import { MeetRowSubContent } from './MeetRowSubContent';
import { ScheduleRow } from './ScheduleRow';

interface Props extends LeftColumnProps {
  /** Overrides the default action, which opens the meet. */
  onPress?: () => void;
  /** False hides the row's links and buttons. */
  showCtas?: boolean;
  hideLocation?: boolean;
}

/** One meet in a schedule. */
export const MeetRow = observer(({ onPress, showCtas, hideLocation, ...column }: Props) => {
  // `meet` stays in `column`, because `LeftColumn` needs it for the start time and the time zone.
  const { meet } = column;
  if (!meet) return null;
  const open = () => void stores.services.navigation.post(`/overlays/meet-detail/${meet.id}`);
  // Built once and placed once: under `actions` for a past meet, as the row's children otherwise.
  const content = <MeetRowSubContent meet={meet} hideLocation={hideLocation} showCtas={showCtas} />;
  return (
    <ScheduleRow
      time={<LeftColumn {...column} />}
      club={meet.groupRef}
      sportId={meet.sportId}
      title={meet.name}
      isPrivate={meet.privacy === MeetPrivacy.Private}
      onPress={onPress ?? open}
      actions={meet.isPast && content}
    >
      {!meet.isPast && content}
    </ScheduleRow>
  );
});
