/*
 * Offers the third-party sign-ins beneath a caption set between two lines. Which buttons appear
 * depends on the two provider flags, and a press goes straight to the sign-in service. The caption
 * arrives as a translation key, so each page can word it for its own purpose.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import { useProviders } from './useProviders';

/** The third-party sign-in buttons. The sign-in service handles their results. */
export const ProviderButtons = observer(({ caption }: { caption: string }) => {
  const { hasApple, hasFacebook } = useProviders();
  // Without a provider the caption and its lines would stand over an empty row, so nothing is
  // drawn.
  if (!hasApple && !hasFacebook) return null;
  // The name is written out when a button stands alone: Apple without Facebook gives one wide
  // button with icon and word, both together give two halves with icons. The labels name the
  // buttons for screen readers in either case.
  return (
    <View style={styles.foot}>
      <View style={styles.caption}>
        <View style={styles.line} />
        <Text type="note">{i18n.s(caption)}</Text>
        <View style={styles.line} />
      </View>
      <View style={styles.row}>
        {hasFacebook && (
          <Touchable
            aria-label="Facebook"
            style={[styles.button, { backgroundColor: '#4267B2' }]}
            onPress={() => stores.services.auth.loginWithFacebook()}
          >
            <SvgIcon name="ico-brands-facebook" size={20} color={Colors.WHITE} />
            {!hasApple && (
              <Text size={15} color={Colors.WHITE}>
                Facebook
              </Text>
            )}
          </Touchable>
        )}
        {hasApple && (
          <Touchable
            aria-label="Apple"
            style={[styles.button, { backgroundColor: Colors.BLACK }]}
            onPress={() => stores.services.auth.loginWithApple()}
          >
            <SvgIcon name="ico-brands-apple" size={20} color={Colors.WHITE} />
            {!hasFacebook && (
              <Text size={15} color={Colors.WHITE}>
                Apple
              </Text>
            )}
          </Touchable>
        )}
      </View>
    </View>
  );
});

/**
 * The automatic margin pushes the block to the bottom of a column that has height to spare. Equal
 * flex shares the row between the buttons.
 */
const styles = StyleSheet.create({
  foot: { marginTop: 'auto', gap: verticalScale(12) },
  caption: { flexDirection: 'row', alignItems: 'center', gap: scale(12) },
  line: { flex: 1, height: 1, backgroundColor: Colors.LIGHTERGRAY },
  row: { flexDirection: 'row', gap: scale(10) },
  button: {
    flex: 1,
    flexDirection: 'row',
    gap: scale(8),
    minHeight: verticalScale(44),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(8),
  },
});
