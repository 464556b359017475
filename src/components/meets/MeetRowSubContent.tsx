/*
 * Turns a meet into the lines under its name in a schedule row. The kudos link is worked out
 * first, because it both decides whether a past meet shows anything and becomes the touchable
 * inside the pill line. An upcoming meet gets its audience and head counts there instead, counted
 * from its participants by status. The components that read the meet are observers, so a change to
 * an observable field renders them again.
 */
import { MeetParticipantStatus, MeetStatus, MeetType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { Meet } from '~/stores/meets';
import { meetPill } from '../status/meetPill';
import { PillLine } from '../status/PillLine';
import { AudienceLine } from './AudienceLine';
import { MeetPlace } from './MeetPlace';

interface Props {
  meet: Meet;
  hideLocation?: boolean;
  showCtas?: boolean;
}

/** The content below a meet's name in a schedule: participants for an upcoming meet, kudos for a past one. */
export const MeetRowSubContent = observer(({ meet, hideLocation, showCtas = true }: Props) => {
  // Without calls to action the link is null, so a past meet that was not cancelled renders
  // nothing at all, not even its place.
  const link = showCtas ? kudosLink(meet) : null;
  // A past meet needs a link or a cancellation to report. An upcoming one is shown only when its
  // type is Managed, whether or not it is cancelled.
  const says = meet.isPast ? link || meet.status === MeetStatus.Cancelled : meet.type === MeetType.Managed;
  if (!says) return null;
  return (
    <>
      {!hideLocation && <MeetPlace meet={meet} />}
      {!meet.isPast && <AudienceLine gender={meet.gender} ageGroup={meet.ageGroup} />}
      <PillLine pill={meetPill(meet)}>
        {!meet.isPast && <HeadCounts meet={meet} />}
        {link && (
          <Touchable
            role="link"
            style={styles.link}
            onPress={() => stores.services.navigation.post(link.uri)}
          >
            <Text size={12} weight={700} color={Colors.BLUE}>
              {i18n.s(link.i18nKey)}
            </Text>
          </Touchable>
        )}
      </PillLine>
    </>
  );
});

/** The link of a past meet: to give kudos, or to see those that were given. */
function kudosLink(meet: Meet): { i18nKey: string; uri: string } | null {
  const { id, userParticipant: own } = meet;
  if (!meet.isPast || meet.status === MeetStatus.Cancelled) return null;
  // Lists of past meets have their own copies, which miss kudos given since. Check the cached meet too.
  const records = [meet, stores.states.meets.getByMeetId(id)];
  // The cached meet may be undefined, hence the optional chaining. One copy that knows of given
  // kudos is enough.
  const isGiven = records.some((record) => record?.hasGivenKudos);
  // Given kudos win over the permission to give them: if the list's copy still has canGiveKudos
  // but the cached meet has hasGivenKudos, the link is the one to see them.
  if (!isGiven && records.some((record) => record?.canGiveKudos))
    return { i18nKey: 'activity:cta.give_kudos', uri: `/overlays/street-creds/give-meet-kudos/${id}` };
  // The user's own participant record may be missing; then only given kudos lead to this link.
  if (isGiven || own?.isConfirm || own?.isHost || own?.isCoach)
    return { i18nKey: 'activity:cta.see_kudos', uri: `/overlays/meet-detail/${id}/kudos` };
  return null;
}

/** "12/16 confirmed", with the waiting counts below. */
const HeadCounts = observer(({ meet }: { meet: Meet }) => {
  const { Approved, Requested, Waitlist } = MeetParticipantStatus;
  const count = (wanted: MeetParticipantStatus) =>
    meet.participants.filter(({ status }) => status === wanted).length;
  return (
    <View>
      <Text type="note" weight={600}>
        {count(Approved)}/{meet.numPlayers} {i18n.s('meets:confirmed').toLowerCase()}
      </Text>
      <Waiting count={count(Waitlist)} word={i18n.s('meets:waitlisted')} color={Colors.ORANGE} />
      <Waiting count={count(Requested)} word={i18n.s('MeetDetailOverlay:requested')} color={Colors.BLUE} />
    </View>
  );
});

/**
 * The comparison yields false for zero, which renders nothing. A bare `count &&` would put the
 * number 0 into a View, and React Native accepts text only inside a Text.
 */
const Waiting = ({ count, word, color }: { count: number; word: string; color: string }) =>
  count > 0 && (
    <Text type="note" weight={600}>
      <Text size={12} weight={800} color={color}>
        {count}
      </Text>{' '}
      {word.toLowerCase()}
    </Text>
  );

const styles = StyleSheet.create({ link: { minHeight: scale(22), justifyContent: 'center' } });
