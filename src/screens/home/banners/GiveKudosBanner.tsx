/*
 * Shows one ended meet or competition, with links to its details and to the page for giving kudos.
 * The entry carries just an id and a kind, so the name and the user's role come from the stores.
 * An effect loads what they need, and the observer fills in the text when it arrives.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { Button, Image, Images, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { HomeBannerEntry } from '../HomeModel';
import { BannerActions, BannerCard, BannerLink } from '~/components/banners/BannerCard';

interface Props {
  context: NonNullable<HomeBannerEntry['context']>;
  referenceId: number | string;
  onAck: () => void;
}

/**
 * Each path ends in a slash because the id is appended: `kudos` for competition 42 gives
 * `/overlays/street-creds/give-competition-kudos/42`.
 */
const ROUTES = {
  meet: { detail: '/overlays/meet-detail/', kudos: '/overlays/street-creds/give-meet-kudos/' },
  competition: {
    detail: '/overlays/competitions/competition-detail/',
    kudos: '/overlays/street-creds/give-competition-kudos/',
  },
};

/** Prompts the user to give kudos after a game. */
export const GiveKudosBanner = observer(({ context, referenceId, onAck }: Props) => {
  const { competitions, meets, navigation } = stores.services;
  // Only the store for this kind is read, so a meet and a competition with the same id can't be
  // mixed up.
  const meet = context === 'meet' ? stores.states.meets.getByMeetId(referenceId) : undefined;
  const competition =
    context === 'competition'
      ? stores.states.competitions.getCompetitionById(String(referenceId))
      : undefined;
  // A meet is requested each time the effect runs, a competition only when the store doesn't have
  // it yet.
  useEffect(() => {
    if (context === 'meet') void meets.loadMeetById(Number(referenceId), false);
    else if (!stores.states.competitions.getCompetitionById(String(referenceId)))
      void competitions.competition.loadCompetitionById(String(referenceId));
  }, [competitions, context, meets, referenceId]);

  const own = meet?.userParticipant;
  const isHost = own?.isHost || competition?.userParticipant?.isAdmin;
  // Picks the thank-you text. Host goes before coach, so someone who is both is thanked as host,
  // and a competition admin counts as host. Until the activity has loaded, the text is the one for
  // players.
  const part = isHost ? 'host' : own?.isCoach ? 'coach' : 'play';
  const open = (kind: 'detail' | 'kudos') => () =>
    void navigation.post(`${ROUTES[context][kind]}${referenceId}`);
  // `skipKudos` gets the activity's id, while `onAck` hides this banner through the model. Opening
  // either page doesn't dismiss it.
  const onDismiss = () => {
    meets.meet.skipKudos(referenceId);
    onAck();
  };
  return (
    <BannerCard>
      <View style={styles.sun} />
      <Image source={Images.hiFive()} resizeMode="contain" loadingDisabled containStyles={styles.hands} />
      <Touchable style={styles.words} onPress={open('detail')}>
        <Text type="item" numberOfLines={2}>
          {(meet ?? competition)?.name}
        </Text>
        <Text type="note">{i18n.s(`activity:meet.thanks.${part}`)}</Text>
      </Touchable>
      <BannerActions>
        <Button size="xs" label={i18n.s('activity:cta.give_kudos')} onPress={open('kudos')} />
        <BannerLink label={i18n.s('common:dismiss')} onPress={onDismiss} />
      </BannerActions>
    </BannerCard>
  );
});

/**
 * The words stop at 66% of the width to leave room for the hands on the right.
 */
const styles = StyleSheet.create({
  words: { maxWidth: '66%', gap: verticalScale(2) },
  sun: {
    position: 'absolute',
    right: -scale(22),
    top: -scale(22),
    width: scale(160),
    height: scale(160),
    borderRadius: scale(80),
    backgroundColor: Colors.PALEYELLOW,
  },
  hands: { position: 'absolute', right: scale(8), bottom: 0, width: scale(106), height: scale(80) },
});
