/*
 * Lays out the landing page: version and language on top, the slides in the middle, and a white
 * band with the sign-in choices below. The overlay owns the slide position, while the provider
 * icons are a component of their own that watches which providers are on offer. Sign-up, login and
 * language open further pages through the navigation service; the icons call the sign-in service
 * directly.
 */
import { observable } from 'mobx';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors, LANGUAGE_MAP } from '~/common/colors';
import i18n from '~/common/i18n';
import { safeBottomSpace, safeTopSpace, scale, verticalScale } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { Bone, Button, Image, Images, SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import { Slider } from './Slider';
import { useProviders } from './useProviders';

/** The landing page for signed-out users: what the app is for, and all sign-in options. */
export default class AuthWelcomeOverlay extends BaseOverlay {
  override statusBarColor = Colors.YELLOW;
  /**
   * Held here and passed down to the slider, which reports a swipe through onSwipe. The new value
   * then comes back to it as a prop.
   */
  @observable accessor activeSlide = 0;

  /**
   * An arrow function in a field keeps its "this" when handed to the slider, and is the same
   * function on each render.
   */
  private readonly onSwipe = (slide: number) => (this.activeSlide = slide);

  override template() {
    const { navigation } = this.stores.services;
    return (
      <View style={styles.page}>
        <View style={styles.top}>
          <Text size={13} weight={500}>
            v{this.stores.states.app.device.version}
          </Text>
          <Touchable
            style={styles.language}
            onPress={() => navigation.post('/overlays/settings/change-locale')}
          >
            <SvgIcon name="ico-globe" size={14} color={Colors.BLUE} />
            <Text size={13}>{LANGUAGE_MAP[i18n.language]}</Text>
          </Touchable>
        </View>
        <Slider activeSlide={this.activeSlide} onSwipe={this.onSwipe} />
        <View style={styles.band}>
          <View style={styles.row}>
            <ProviderIcons />
            <Button
              label={i18n.s('common:signup')}
              style={styles.signUp}
              onPress={() => navigation.post('/overlays/auth/signup')}
            />
          </View>
          <Touchable style={styles.logIn} role="link" onPress={() => navigation.post('/overlays/auth/login')}>
            <Text size={14} weight={500} align="center">
              {i18n.s('AuthOverlays:already_account.prompt')}{' '}
              <Text size={14} weight={700} color={Colors.BLUE} style={styles.underlined}>
                {i18n.s('AuthOverlays:login')}
              </Text>
            </Text>
          </Touchable>
        </View>
      </View>
    );
  }
}

/**
 * A function component because useProviders is a hook, which a class method cannot call. The
 * observer wrapper draws it again when observable values it reads change.
 */
const ProviderIcons = observer(() => {
  // Until loading ends, the two flags are not used, as the placeholders are returned first.
  const { isLoadingProviders, hasApple, hasFacebook } = useProviders();
  const { auth } = stores.services;
  // "Sign up" must not move away from beneath a finger when they arrive.
  if (isLoadingProviders)
    return (
      <>
        <Bone width={48} height={48} radius={8} />
        <Bone width={48} height={48} radius={8} />
      </>
    );
  // The sign-up button fills what the icons leave free. With both providers it keeps the width it
  // had beside the two placeholders; with one it widens to the left, and with none it takes the
  // whole row, its right edge staying where it was.
  return (
    <>
      {hasFacebook && (
        <Touchable aria-label="Facebook" onPress={() => auth.loginWithFacebook()}>
          <Image source={Images.authFbIcon()} loadingDisabled containStyles={styles.provider} />
        </Touchable>
      )}
      {hasApple && (
        <Touchable aria-label="Apple" onPress={() => auth.loginWithApple()}>
          <Image source={Images.authAppleIcon()} loadingDisabled containStyles={styles.provider} />
        </Touchable>
      )}
    </>
  );
});

/**
 * The band is the last child and adds the safe space below its content. The login link's 44 is
 * left unscaled, so the touch area does not shrink on small screens.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.YELLOW },
  top: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingTop: safeTopSpace + verticalScale(8),
    paddingHorizontal: scale(20),
  },
  language: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(7),
    minHeight: scale(32),
    paddingHorizontal: scale(13),
    borderRadius: scale(16),
    backgroundColor: Colors.WHITE,
  },
  band: {
    gap: verticalScale(6),
    paddingTop: scale(20),
    paddingHorizontal: scale(20),
    paddingBottom: safeBottomSpace,
    borderTopLeftRadius: scale(24),
    borderTopRightRadius: scale(24),
    backgroundColor: Colors.WHITE,
  },
  row: { flexDirection: 'row', gap: scale(10) },
  provider: { width: scale(48), height: scale(48) },
  signUp: { flex: 1, minHeight: scale(48) },
  logIn: { minHeight: 44, justifyContent: 'center' },
  underlined: { textDecorationLine: 'underline' },
});
