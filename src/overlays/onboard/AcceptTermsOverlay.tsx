import { observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { safeTopSpace, scale, verticalScale } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { BaseOverlay } from '~/components/base';
import { Button, Image, Images, Text, Touchable } from '~/components/ui';
import { PageAnnouncement } from '~/components/ui/text/announce';
import { FormPage } from '~/components/forms/FormPage';
import { enterApp } from './enterApp';

/** Blocks the app until the user accepts the terms. */
export default class AcceptTermsOverlay extends BaseOverlay {
  override statusBarColor = Colors.YELLOW;
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT_LEFT);
  @observable accessor isAcceptTerms = false;

  private readonly acceptTerms = async () => {
    const { navigation, user } = this.stores.services;
    this.isAcceptTerms = true;
    await user.acceptTerms();
    if (this.stores.states.auth.provider !== null) await navigation.post('/overlays/onboard/basic-info');
    else await enterApp();
    this.isAcceptTerms = false;
  };

  override template() {
    const { auth, navigation } = this.stores.services;
    const link = (text: string, page: string) => (
      <Text
        type="body"
        size={15}
        color={Colors.BLUE}
        role="link"
        style={styles.link}
        onPress={() => navigation.post(`/overlays/help/${page}`)}
      >
        {text}
      </Text>
    );
    return (
      <FormPage head={<Handshake onLogout={() => auth.logout()} />}>
        <PageAnnouncement title={i18n.s('AcceptTermsOverlay:header')} />
        <Text type="screenTitle" role="heading">
          {i18n.s('AcceptTermsOverlay:header')}
        </Text>
        <Text type="body" size={15}>
          {i18n.s('AcceptTermsOverlay:to_continue')}{' '}
          {link(i18n.s('AcceptTermsOverlay:privacy_policy'), 'privacy-policy')}{' '}
          {i18n.s('AcceptTermsOverlay:and')}{' '}
          {link(`${i18n.s('AcceptTermsOverlay:terms_of_service')}.`, 'terms-of-service')}
        </Text>
        <Button
          label={i18n.s('AcceptTermsOverlay:i_agree')}
          isBusy={this.isAcceptTerms}
          onPress={this.acceptTerms}
          style={styles.agree}
        />
      </FormPage>
    );
  }
}

const Handshake = ({ onLogout }: { onLogout: () => void }) => (
  <View style={styles.head}>
    <Svg
      aria-hidden
      style={StyleSheet.absoluteFill}
      viewBox="0 0 390 480"
      preserveAspectRatio="xMidYMid slice"
    >
      <Path d="M-100 240H60M330 240H490" stroke={Colors.WHITE} strokeWidth={5} opacity={0.6} />
      <Circle cx={195} cy={240} r={135} stroke={Colors.WHITE} strokeWidth={5} opacity={0.6} fill="none" />
      <Circle cx={195} cy={240} r={112} fill={Colors.WHITE} opacity={0.26} />
    </Svg>
    <Image
      source={Images.handshake()}
      resizeMode="contain"
      loadingDisabled
      containStyles={styles.handshake}
    />
    <Touchable style={styles.logout} onPress={onLogout}>
      <Text size={15} weight={700}>
        {i18n.s('common:logout')}
      </Text>
    </Touchable>
  </View>
);

const styles = StyleSheet.create({
  head: {
    height: verticalScale(420),
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: Colors.YELLOW,
  },
  handshake: { width: scale(150), height: scale(150) },
  logout: {
    position: 'absolute',
    top: safeTopSpace + verticalScale(8),
    right: scale(18),
    minHeight: 44,
    justifyContent: 'center',
  },
  link: { textDecorationLine: 'underline' },
  agree: { marginTop: 'auto' },
});
