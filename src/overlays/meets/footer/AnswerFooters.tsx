import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { FooterRow, MainButton, SmallButton, StatusLine } from '~/components/details/FooterParts';
import type { FooterProps } from './InFooters';
import { acceptLabel, joinLabel } from './joinLabel';
import { startsSoon } from './startsSoon';

/** For a user who was invited, personally or as a club member. */
export const InvitedFooter = observer(({ meet, actions }: FooterProps) => {
  const isByName = meet.userParticipant?.isInvited;
  return (
    <>
      {isByName && (
        <StatusLine dot={Colors.ORANGE} text={i18n.s('MeetDetailFooterComponent:youre_invited')} />
      )}
      <FooterRow>
        {startsSoon(meet) ? (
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
          label={isByName ? acceptLabel(meet) : joinLabel(meet)}
          onPress={actions.onJoin}
        />
      </FooterRow>
    </>
  );
});

/** For a user with a reserved spot. */
export const ReservedSpotFooter = observer(({ actions }: FooterProps) => (
  <>
    <StatusLine isIn text={i18n.s('MeetDetailFooterComponent:confirm_member_reserved')} />
    <FooterRow>
      <MainButton
        type="red-stroke"
        iconLeft="ico-cancel"
        label={i18n.s('MeetDetailOverlay:leave_meet')}
        onPress={actions.onDecline}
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

/** For everybody else: users who have not replied, await approval, said maybe, or declined. */
export const JoinFooter = observer(({ meet, actions }: FooterProps) => {
  const own = meet.userParticipant;
  return (
    <>
      {own?.isMaybe && (
        <StatusLine dot={Colors.GRAY} text={i18n.s('MeetDetailFooterComponent:youre_maybe')} />
      )}
      {own?.isRequested && (
        <StatusLine dot={Colors.BLUE} text={i18n.s('MeetDetailFooterComponent:youre_requested')} />
      )}
      {own?.isDeclined && (
        <StatusLine color={Colors.RED} text={i18n.s('MeetDetailFooterComponent:youre_declined')} />
      )}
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
  const isSoon = startsSoon(meet);
  if (own?.isMaybe && isSoon)
    return (
      <MainButton
        type="red-stroke"
        iconLeft="ico-close"
        label={i18n.s('common:cantGo')}
        onPress={actions.onDecline}
      />
    );
  if (own?.isRequested || isSoon)
    return (
      <MainButton
        type="blue-stroke"
        label={i18n.s('MeetDetailOverlay:message_host')}
        onPress={actions.onChatHosts}
      />
    );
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
  return <MainButton type="blue-stroke" label={i18n.s('common:maybe')} onPress={actions.onRequestMaybe} />;
});

const styles = StyleSheet.create({ yellow: { backgroundColor: Colors.YELLOW } });
