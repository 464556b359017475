/*
 * Draws the footers for users whose answer is still open: invited, holding a reserved spot, or
 * none of the more specific cases. Each puts an AnswerStatus line above a row of buttons, and
 * takes its handlers from the shared FooterActions. They observe the meet, so a changed RSVP
 * redraws labels and buttons without local state. Closeness to the start, from startsSoon, decides
 * whether "maybe" is still on offer.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { FooterRow, MainButton, SmallButton } from '~/components/details/FooterParts';
import type { MeetParticipant } from '~/stores/meets';
import { AnswerStatus } from './AnswerStatus';
import type { FooterProps } from './InFooters';
import { acceptLabel, joinLabel } from './joinLabel';
import { startsSoon } from './startsSoon';

/** For a user who was invited, personally or as a club member. */
export const InvitedFooter = observer(({ meet, actions }: FooterProps) => {
  const own = meet.userParticipant;
  // A club member without an RSVP has no participant, so this is undefined. They then get no
  // status text and no checkmark, and joinLabel instead of acceptLabel, since only a personal
  // invitation skips the host's approval.
  const isByName = own?.isInvited;
  // A "maybe" gives up the role.
  const mustDecide = startsSoon(meet) || own?.hasRole;
  // With "maybe" ruled out, declining takes a full-size button. Otherwise two small buttons share
  // the space beside the main one.
  return (
    <>
      <AnswerStatus
        meet={meet}
        dot={Colors.ORANGE}
        text={isByName ? i18n.s('MeetDetailFooterComponent:youre_invited') : undefined}
      />
      <FooterRow>
        {mustDecide ? (
          <MainButton
            type="red-stroke"
            iconLeft="ico-close"
            label={i18n.s('common:cantGo')}
            onPress={actions.onDecline}
          />
        ) : (
          <>
            <SmallButton
              tone="red"
              icon="ico-cancel"
              label={i18n.s('common:cantGo')}
              onPress={actions.onDecline}
            />
            <SmallButton
              tone="yellow"
              icon="ico-bookmark"
              label={i18n.s('common:maybe')}
              onPress={actions.onRequestMaybe}
            />
          </>
        )}
        <MainButton
          iconLeft={isByName ? 'ico-checkmark' : undefined}
          label={isByName ? acceptLabel(meet, own.hasRole) : joinLabel(meet)}
          onPress={actions.onJoin}
        />
      </FooterRow>
    </>
  );
});

/** For a user with a reserved spot. */
export const ReservedSpotFooter = observer(({ meet, actions }: FooterProps) => (
  <>
    <AnswerStatus meet={meet} isIn text={i18n.s('MeetDetailFooterComponent:confirm_member_reserved')} />
    <FooterRow>
      <MainButton
        type="red-stroke"
        iconLeft="ico-cancel"
        label={i18n.s('MeetDetailOverlay:leave_meet')}
        onPress={actions.onCantGo}
      />
      <MainButton
        type="green-bg"
        iconLeft="ico-checkmark"
        label={i18n.s('common:confirm')}
        onPress={actions.onJoin}
      />
    </FooterRow>
  </>
));

/**
 * The result is spread into AnswerStatus. The empty object leaves its text undefined, so a user
 * who has not replied gets no status line from it.
 */
function statusOf(own: MeetParticipant | undefined) {
  if (own?.isMaybe) return { dot: Colors.GRAY, text: i18n.s('MeetDetailFooterComponent:youre_maybe') };
  if (own?.isRequested)
    return { dot: Colors.BLUE, text: i18n.s('MeetDetailFooterComponent:youre_requested') };
  if (own?.isDeclined) return { color: Colors.RED, text: i18n.s('MeetDetailFooterComponent:youre_declined') };
  return {};
}

/** For everybody else: users who have not replied, await approval, said maybe, or declined. */
export const JoinFooter = observer(({ meet, actions }: FooterProps) => {
  const own = meet.userParticipant;
  // While a request is pending, the main button shows that state and a tap withdraws it. In the
  // other cases the same place holds the join button.
  return (
    <>
      <AnswerStatus meet={meet} {...statusOf(own)} />
      <FooterRow>
        <SecondAnswer meet={meet} actions={actions} />
        {own?.isRequested ? (
          <MainButton
            type="green-bg"
            label={i18n.s('MeetDetailOverlay:requested')}
            onPress={actions.onCancelRequest}
            style={styles.yellow}
          />
        ) : (
          <MainButton label={joinLabel(meet)} onPress={actions.onJoin} />
        )}
      </FooterRow>
    </>
  );
});

/** "Maybe" is not offered close to the start. */
const SecondAnswer = observer(({ meet, actions }: FooterProps) => {
  const own = meet.userParticipant;
  // Whole minutes are compared, so 120 minutes and 59 seconds before the start truncates to 120
  // and already counts as soon, while 121 minutes does not.
  const isSoon = startsSoon(meet);
  // This case must come before the next one, which also matches when the start is near and would
  // offer a message to the hosts instead of a way to drop the "maybe".
  if (own?.isMaybe && isSoon)
    return (
      <MainButton
        type="red-stroke"
        iconLeft="ico-close"
        label={i18n.s('common:cantGo')}
        onPress={actions.onDecline}
      />
    );
  // A pending request gets the message button at any time, and users without a "maybe" get it once
  // the start is near.
  if (own?.isRequested || isSoon)
    return (
      <MainButton
        type="blue-stroke"
        label={i18n.s('MeetDetailOverlay:message_host')}
        onPress={actions.onChatHosts}
      />
    );
  // The button is drawn as pressed, and tapping it again takes the "maybe" back by declining.
  if (own?.isMaybe)
    return (
      <MainButton
        type="green-bg"
        iconRight="ico-checkmark"
        label={i18n.s('common:maybe')}
        aria-pressed
        onPress={actions.onDecline}
        style={styles.yellow}
      />
    );
  // What remains is a start further off and a user who has neither said maybe nor requested a
  // spot, including one who declined.
  return <MainButton type="blue-stroke" label={i18n.s('common:maybe')} onPress={actions.onRequestMaybe} />;
});

const styles = StyleSheet.create({ yellow: { backgroundColor: Colors.YELLOW } });
