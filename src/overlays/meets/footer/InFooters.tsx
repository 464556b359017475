/*
 * Draws the footers for users who already belong to the meet: players, the waitlist, coaches,
 * referees, golfers on hold and hosts. Apart from the tee time notice, their status goes through
 * AnswerStatus, so it gives way to "sending" during a change. The status line stands above the
 * buttons, or moves into the row with isBeside when there is no main button to fill it.
 * FooterProps is also the contract for the footers in the neighbouring files.
 */
import { observer } from 'mobx-react-lite';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { hasOtherHosts, type Meet } from '~/stores/meets';
import { AnswerStatus } from './AnswerStatus';
import type { FooterActions } from './FooterActions';
import { FooterRow, MainButton, SmallButton, StatusLine } from '~/components/details/FooterParts';

/**
 * MeetDetailFooterComponent renders the footers in its table with exactly these props, so a new
 * requirement here affects all of them.
 */
export interface FooterProps {
  meet: Meet;
  actions: FooterActions;
}

const CantGo = ({ onPress }: { onPress: () => void }) => (
  <SmallButton tone="red" icon="ico-cancel" label={i18n.s('common:cantGo')} onPress={onPress} />
);

const Share = ({ onPress }: { onPress: () => void }) => (
  <SmallButton tone="blue" icon="ico-share" label={i18n.s('MeetDetailOverlay:share')} onPress={onPress} />
);

/** For golfers whose tee time was removed. */
const TeeTimeFooter = ({ actions }: Pick<FooterProps, 'actions'>) => (
  <>
    <StatusLine dot={Colors.ORANGE} text={i18n.s('MeetDetailFooterComponent:no_tee_time')} />
    <FooterRow>
      <CantGo onPress={actions.onCantGo} />
      <MainButton label={i18n.s('meets:pick_tee_time')} onPress={actions.onPickTeeTime} />
    </FooterRow>
  </>
);

/** For confirmed and waitlisted players. */
export const PlayingFooter = observer(({ meet, actions }: FooterProps) => {
  const isIn = meet.userParticipant?.isConfirm;
  // Only an explicit null counts as a missing tee time; an undefined slot does not. Waitlisted
  // golfers keep the normal footer, because isIn is checked first.
  if (isIn && meet.isGolfTeeTime && meet.userParticipant?.slot === null)
    return <TeeTimeFooter actions={actions} />;
  // A waitlisted player gets an orange dot. For a confirmed one the dot is left undefined and isIn
  // sets the look.
  const status = {
    text: i18n.s(
      isIn ? 'MeetDetailFooterComponent:youre_playing' : 'MeetDetailFooterComponent:youre_waitlist',
    ),
    isIn,
    dot: isIn ? undefined : Colors.ORANGE,
  };
  // allowPlusOne decides the layout: with it, the request button fills the row and the status
  // moves above; without it, the status takes the button's place. Exactly one of the two status
  // lines is drawn.
  return (
    <>
      {meet.allowPlusOne && <AnswerStatus meet={meet} {...status} />}
      <FooterRow>
        <CantGo onPress={actions.onCantGo} />
        {meet.allowShare && <Share onPress={actions.onShowShare} />}
        {meet.allowPlusOne ? (
          <MainButton
            label={i18n.s('MeetDetailFooterComponent:request_plus')}
            onPress={actions.onOpenRequestMoreSlot}
          />
        ) : (
          <AnswerStatus meet={meet} {...status} isBeside />
        )}
      </FooterRow>
    </>
  );
});

/** For coaches and referees, whether or not they play. */
export const RoleFooter = observer(({ meet, actions }: FooterProps) => {
  // footerView yields 'role' only for a participant who is a referee or a coach, so there is one
  // here.
  const own = meet.userParticipant!;
  const { onOpenRequestMoreSlot, onSeeMatches, onShowShare } = actions;
  const mayBring = meet.allowPlusOne && (own.isConfirm || own.isWaitlist);
  // The first fitting action wins: bringing a guest, then inviting for a coach, then the matches
  // for a referee. A referee who is neither confirmed nor waitlisted, in a meet without a matches
  // tab, ends with false and has no main button.
  const main = mayBring
    ? { label: i18n.s('MeetDetailFooterComponent:request_plus'), onPress: onOpenRequestMoreSlot }
    : own.isCoach
      ? { label: i18n.s('MeetDetailOverlay:inviteFriendBtn'), onPress: onShowShare }
      : actions.canSeeMatches && { label: i18n.s('matches:see_matches'), onPress: onSeeMatches };
  // Somebody who is both is named as referee here, although the main action above treats them as a
  // coach.
  const status = {
    isIn: true,
    text: i18n.s(
      own.isReferee ? 'MeetDetailFooterComponent:youre_referee' : 'MeetDetailFooterComponent:youre_coach',
    ),
  };
  // When a confirmed coach's main button asks for a guest, the invite action moves to the small
  // button. It uses the same handler as Share, so only the icon and label differ.
  return (
    <>
      {main && <AnswerStatus meet={meet} {...status} />}
      <FooterRow>
        <CantGo onPress={actions.onCantGo} />
        {meet.allowPlusOne && own.isCoach && own.isConfirm ? (
          <SmallButton tone="blue" icon="ico-people" label={i18n.s('common:invite')} onPress={onShowShare} />
        ) : (
          <Share onPress={onShowShare} />
        )}
        {main ? <MainButton {...main} /> : <AnswerStatus meet={meet} {...status} isBeside />}
      </FooterRow>
    </>
  );
});

/** For golfers who wait for a tee time. */
export const HoldFooter = observer(({ meet, actions }: FooterProps) => (
  <>
    <AnswerStatus
      meet={meet}
      dot={Colors.DARKGRAY}
      text={i18n.s(
        meet.userParticipant?.isCoach
          ? 'MeetDetailFooterComponent:youre_coach'
          : 'MeetDetailFooterComponent:youre_hold',
      )}
    />
    <FooterRow>
      <MainButton type="red-stroke" label={i18n.s('common:cantGo')} onPress={actions.onCantGo} />
      {!meet.userParticipant?.isHost && (
        <MainButton label={i18n.s('MeetDetailOverlay:message_host')} onPress={actions.onChatHosts} />
      )}
    </FooterRow>
  </>
));

/** For hosts who do not play. */
export const HostingFooter = observer(({ meet, actions }: FooterProps) => (
  <>
    <AnswerStatus meet={meet} isIn text={i18n.s('MeetDetailFooterComponent:youre_host')} />
    <FooterRow>
      {hasOtherHosts(meet) && <CantGo onPress={actions.onCantGo} />}
      <MainButton label={i18n.s('MeetDetailOverlay:inviteFriendBtn')} onPress={actions.onShowShare} />
    </FooterRow>
  </>
));
