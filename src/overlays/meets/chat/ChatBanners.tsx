import { MeetStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import i18n from '~/common/i18n';
import { Notice, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { Meet } from '~/stores/meets';
import { mayGiveKudos } from '../kudos/mayGiveKudos';

interface BandProps {
  icon: IconName;
  text: string;
  link?: { label: string; onPress: () => void };
}

const BannerBand = ({ icon, text, link }: BandProps) => (
  <Notice role="status" icon={icon} text={text}>
    {link && (
      <Touchable role="link" onPress={link.onPress} style={styles.link}>
        <Text size={12} weight={700} uppercase color={Colors.BLUE}>
          {link.label}
        </Text>
      </Touchable>
    )}
  </Notice>
);

interface Props {
  meet: Meet;
}

export const RequestedBanner = observer(
  ({ meet }: Props) =>
    meet.userParticipant?.isRequested &&
    !meet.isPast && (
      <BannerBand icon="ico-timer" text={i18n.s('MeetDetailOverlay:chat_request_description')} />
    ),
);

export const WaitlistBanner = observer(({ meet }: Props) => {
  const own = meet.userParticipant;
  if (!own?.isWaitlist || own.hasRole) return null;
  return (
    <BannerBand
      icon="ico-timer"
      text={i18n.s(
        meet.isPast ? 'MeetDetailOverlay:chat_waitlist_past' : 'MeetDetailOverlay:chat_waitlist_description',
      )}
    />
  );
});

function thanks({ userParticipant: own }: Meet): Pick<BandProps, 'icon' | 'text'> {
  if (own?.isHost) return { icon: 'ico-admin', text: i18n.s('channels:meet_ended_host') };
  if (own?.isCoach) return { icon: 'ico-whistle', text: i18n.s('channels:meet_ended_coach') };
  return { icon: 'ico-calendar', text: i18n.s('channels:meet_ended_play') };
}

/** Shown after the meet, when participants can give kudos. */
export const PastBanner = observer(({ meet, onSeeKudos }: Props & { onSeeKudos: () => void }) => {
  const own = meet.userParticipant;
  if (!meet.isPast || !own || own.isWaitlist || own.isNoShow || meet.status === MeetStatus.Cancelled)
    return null;
  const giveKudos = () =>
    void stores.services.navigation.post(`/overlays/street-creds/give-meet-kudos/${meet.id}`);
  const link = mayGiveKudos(meet)
    ? { label: i18n.s('activity:cta.give_kudos'), onPress: giveKudos }
    : { label: i18n.s('activity:cta.see_kudos'), onPress: onSeeKudos };
  return <BannerBand {...thanks(meet)} link={meet.isShowGiveKudos ? link : undefined} />;
});

const styles = StyleSheet.create({
  link: { minHeight: 44, justifyContent: 'center' },
});
