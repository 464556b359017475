import { observer } from 'mobx-react-lite';
import { RefreshControl, ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import type { Loader } from '~/common/loading';
import { scale, verticalScale } from '~/common/scaling';
import { Button, Image, Images, Text } from '~/components/ui';
import stores from '~/stores';
import type { Meet } from '~/stores/meets';
import { hoursLeft } from './mayGiveKudos';

interface Props {
  meet: Meet;
}

const onGiveKudos = ({ id }: Meet) =>
  void stores.services.navigation.post(`/overlays/street-creds/give-meet-kudos/${id}`);

const HoursLeft = ({ meet }: Props) => (
  <Text size={13} weight={700} color={Colors.RED}>
    {i18n.s('MeetDetailOverlay:expires_in', { hours: hoursLeft(meet) })}
  </Text>
);

/** Shown above the kudos that others have given. */
export const GiveCard = observer(({ meet }: Props) => (
  <View style={styles.card}>
    <Image source={Images.ribbon()} resizeMode="contain" loadingDisabled style={styles.small} />
    <View style={styles.words}>
      <Text size={14} weight={700}>
        {i18n.s('MeetDetailOverlay:give_kudos_note')}
      </Text>
      <View style={styles.row}>
        <Button size="xs" label={i18n.s('activity:cta.give_kudos')} onPress={() => onGiveKudos(meet)} />
        <HoursLeft meet={meet} />
      </View>
    </View>
  </View>
));

interface NoKudosProps extends Props {
  mayGive: boolean;
  loader: Loader<unknown>;
}

/** The empty state, before any kudos are given. */
export const NoKudos = observer(({ meet, mayGive, loader }: NoKudosProps) => (
  <ScrollView
    refreshControl={
      <RefreshControl refreshing={loader.isRefreshing} onRefresh={() => void loader.refresh()} />
    }
    style={styles.ground}
    contentContainerStyle={styles.middle}
  >
    <Image source={Images.ribbon()} resizeMode="contain" loadingDisabled style={styles.large} />
    {mayGive && (
      <>
        <Text size={18} weight={700} align="center" style={styles.note}>
          {i18n.s('MeetDetailOverlay:give_kudos_note')}
        </Text>
        <HoursLeft meet={meet} />
        <Button
          label={i18n.s('activity:cta.give_kudos')}
          onPress={() => onGiveKudos(meet)}
          style={styles.give}
        />
      </>
    )}
  </ScrollView>
));

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    paddingVertical: verticalScale(12),
    paddingHorizontal: scale(16),
    backgroundColor: Colors.PALEYELLOW,
  },
  small: { width: scale(46), height: scale(46) },
  words: { flex: 1, gap: verticalScale(7) },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: scale(10) },
  ground: { flex: 1, backgroundColor: Colors.LIGHTGREEN },
  middle: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: scale(40),
    paddingBottom: verticalScale(100),
  },
  large: { width: scale(110), height: scale(110) },
  note: { maxWidth: scale(230), marginTop: verticalScale(16), marginBottom: verticalScale(4) },
  give: { marginTop: verticalScale(16) },
});
