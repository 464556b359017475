/*
 * Draws the footers for a meet that is over: thanks with a button to give kudos, the kudos
 * received by the meet, or just its matches. footerView chooses among them in that order. None
 * uses AnswerStatus, since there is no answer left to send, and the two buttons for seeing things
 * only switch the page's tab.
 */
import { observer } from 'mobx-react-lite';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import type { Meet } from '~/stores/meets';
import { FooterRow, MainButton, SmallButton, StatusLine } from '~/components/details/FooterParts';
import type { FooterProps } from './InFooters';

/**
 * The host's text wins over the coach's, so a host who also coaches is thanked as host. Everybody
 * else, even a user without a participant, gets the text for players.
 */
function thanks({ userParticipant: own }: Meet): string {
  if (own?.isHost) return i18n.s('activity:meet.thanks.host');
  return i18n.s(own?.isCoach ? 'activity:meet.thanks.coach' : 'activity:meet.thanks.play');
}

/** After the meet, while the user can give kudos. */
export const GiveKudosFooter = observer(({ meet, actions }: FooterProps) => (
  <>
    <StatusLine text={thanks(meet)} />
    <FooterRow>
      {meet.allowShare && (
        <SmallButton
          tone="blue"
          icon="ico-share"
          label={i18n.s('MeetDetailOverlay:share')}
          onPress={actions.onShowShare}
        />
      )}
      <MainButton label={i18n.s('activity:cta.give_kudos')} onPress={actions.onGiveKudos} />
    </FooterRow>
  </>
));

/** After the meet, when the user has no kudos left to give. */
export const SeeKudosFooter = observer(({ meet, actions }: FooterProps) => (
  <>
    {meet.userParticipant?.isNoShow && <StatusLine color={Colors.RED} text={i18n.s('meets:no_show')} />}
    <FooterRow>
      <MainButton type="blue-stroke" label={i18n.s('activity:cta.see_kudos')} onPress={actions.onSeeKudos} />
    </FooterRow>
  </>
));

/** After the meet, for users who did not take part. */
export const SeeMatchesFooter = observer(({ actions }: FooterProps) => (
  <FooterRow>
    <MainButton type="blue-stroke" label={i18n.s('matches:see_matches')} onPress={actions.onSeeMatches} />
  </FooterRow>
));
