/*
 * Guides a new user through two setup steps, one at a time. The step follows from the user store,
 * so when a sport is added there, the observer renders the community step by itself. The button
 * opens the page where the current step is done.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { Transition } from '~/components/base/Transition';
import { Button, Image, Images, Text } from '~/components/ui';
import stores from '~/stores';

/**
 * The keys also form the translation keys, such as `sport_description` and `sport_btn`, so
 * renaming one means renaming its texts. `ratio` is width divided by height: about 0.83 for the
 * sport picture and 1.46 for the other.
 */
const STEPS = {
  sport: { picture: Images.setUpSport, ratio: 340 / 410, uri: '/overlays/manage-sports/account' },
  community: {
    picture: Images.selectCommunity,
    ratio: 340 / 233,
    uri: '/overlays/community-center/select/add',
  },
};

const fromAbove = new TransitionConfig(TransitionTypes.FADE_IN_DOWN);
const fromTheRight = new TransitionConfig(TransitionTypes.SLIDE_IN_RIGHT);

/** Without a sport and a community there is nothing to show yet. */
export const NeedSetupSharedComponent = observer(() => {
  // Sport comes first. The name is also the key of the upper transition, so a change of step
  // mounts a new one and the picture animates in again.
  const name = stores.states.user.sportsLevelsIds.length ? 'community' : 'sport';
  const { picture, ratio, uri } = STEPS[name];
  return (
    <View style={styles.page}>
      <Transition key={name} enter={fromAbove} style={styles.upper}>
        <Image source={picture()} resizeMode="contain" loadingDisabled style={{ aspectRatio: ratio }} />
      </Transition>
      <Text size={16} align="center">
        {i18n.s(`NeedSetupSharedComponent:${name}_description`)}
      </Text>
      <Transition enter={fromTheRight} style={styles.button}>
        <Button
          label={i18n.s(`NeedSetupSharedComponent:${name}_btn`)}
          onPress={() => stores.services.navigation.post(uri)}
        />
      </Transition>
    </View>
  );
});

const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: scale(32),
    backgroundColor: Colors.WHITE,
  },
  upper: { width: '80%', marginBottom: verticalScale(30) },
  button: { width: '100%', marginTop: verticalScale(18) },
});
