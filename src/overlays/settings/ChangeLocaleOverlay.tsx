/*
 * Offers every Language value in a bottom sheet and switches the app to the chosen one. The switch
 * first waits for the texts, then puts a splash page in place of the open pages, and at last opens
 * either the welcome page or home, depending on the login. For a logged-in user the choice also
 * goes to the user service.
 */
import { Language } from 'contract';
import { StyleSheet } from 'react-native';
import { Colors, LANGUAGE_MAP } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { timeout } from '~/common/utilities';
import { BaseOverlay } from '~/components/base';
import { SvgIcon, Text, Touchable } from '~/components/ui';
import { BottomSheetUI } from '~/components/ui/sheets';
import { NavigationPushTypes } from '~/stores/navigation';

/** Long enough for the splash not to look like a flicker. */
const SPLASH = 1000;

/** Changes the language. It closes every page, so that none keeps texts of the old one. */
export default class ChangeLocaleOverlay extends BaseOverlay {
  override transitionIn = new TransitionConfig(TransitionTypes.FADE_IN);
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT);

  private readonly onSelectLanguage = async (code: Language) => {
    const { services, states } = this.stores;
    i18n.changeLocale(code);
    i18n.compile();
    // The pages opened below read their texts while rendering, so the new language has to be ready
    // before the first of them appears.
    await i18n.ready;
    // Emptying the screens and posting the splash with REPLACE_ALL belong together: between them
    // they remove what was rendered in the old language, this sheet included.
    states.navigation.screens = [];
    const { REPLACE_ALL } = NavigationPushTypes;
    await services.navigation.post('/overlays/splash-loading', null, undefined, REPLACE_ALL);
    // Without a login there is no user to save the locale for, and the welcome page follows
    // directly, without the pause below.
    if (!states.auth.isLoggedIn) return services.navigation.post('/overlays/auth/welcome');
    // Not awaited: the language applies at once, and a slow save must not keep the splash up.
    void services.user.updateUserLocale(code);
    // The pause starts after the post of the splash has resolved, so that time does not count
    // towards it.
    await timeout(SPLASH);
    await services.navigation.post('/screens/home');
  };

  override template() {
    return (
      <BottomSheetUI
        snapPoints={['30%']}
        scrollable
        onClose={this.close}
        contentContainerStyle={styles.sheet}
        headerComponent={
          <Text size={18} weight={800} role="heading" style={styles.title}>
            {i18n.s('common:select_language')}
          </Text>
        }
      >
        {Object.values(Language).map((code) => {
          // Compared with the language in use rather than the user's saved locale, so the
          // checkmark is also right when nobody is logged in.
          const isActive = code === i18n.language;
          const color = isActive ? Colors.BLUE : Colors.DARKGRAY;
          return (
            <Touchable
              key={code}
              role="radio"
              aria-checked={isActive}
              style={styles.row}
              onPress={() => this.onSelectLanguage(code)}
            >
              <Text size={14} weight={700} color={color}>
                {LANGUAGE_MAP[code]}
              </Text>
              {isActive && <SvgIcon name="ico-checkmark" size={18} color={color} />}
            </Touchable>
          );
        })}
      </BottomSheetUI>
    );
  }
}

const styles = StyleSheet.create({
  sheet: { paddingTop: verticalScale(16), paddingHorizontal: scale(16), backgroundColor: Colors.WHITE },
  title: { marginBottom: verticalScale(8) },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: scale(50),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
});
