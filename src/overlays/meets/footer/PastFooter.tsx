import { observer } from 'mobx-react-lite';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import type { Meet } from '~/stores/meets';
import { FooterRow, MainButton, SmallButton, StatusLine } from '~/components/details/FooterParts';
import type { FooterProps } from './InFooters';

function thanks({ userParticipant: own }: Meet): string {
  if (own?.isHost) return i18n.s('activity:meet.thanks.host');
  return i18n.s(own?.isCoach ? 'activity:meet.thanks.coach' : 'activity:meet.thanks.play');
}

/** The meet is over, and there are players to thank. */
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

/** The meet is over, and there is nothing left to do for the user. */
export const SeeKudosFooter = observer(({ meet, actions }: FooterProps) => (
  <>
    {meet.userParticipant?.isNoShow && <StatusLine color={Colors.RED} text={i18n.s('meets:no_show')} />}
    <FooterRow>
      <MainButton type="blue-stroke" label={i18n.s('activity:cta.see_kudos')} onPress={actions.onSeeKudos} />
    </FooterRow>
  </>
));

/** For whoever was not there. */
export const SeeMatchesFooter = observer(({ actions }: FooterProps) => (
  <FooterRow>
    <MainButton type="blue-stroke" label={i18n.s('matches:see_matches')} onPress={actions.onSeeMatches} />
  </FooterRow>
));
