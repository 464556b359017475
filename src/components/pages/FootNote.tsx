import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { safeBottomSpace, scale, verticalScale } from '~/common/scaling';
import { Text } from '~/components/ui';

/** A one-sentence note at the bottom of a page, in place of actions. */
export const FootNote = ({ text }: { text: string }) => (
  <View style={styles.bar}>
    <Text size={13} align="center">
      {text}
    </Text>
  </View>
);

/** Tells staff that they see this page only because of their privileges. */
export const ZumaroAdminPrivilegeBanner = observer(() => (
  <FootNote text={i18n.s('ZumaroAdminPrivilegeBanner:text')} />
));

const styles = StyleSheet.create({
  bar: {
    paddingTop: verticalScale(16),
    paddingHorizontal: scale(24),
    paddingBottom: safeBottomSpace + verticalScale(8),
    borderTopWidth: 1,
    borderTopColor: Colors.LIGHTYELLOW,
    backgroundColor: Colors.PALEYELLOW,
  },
});
