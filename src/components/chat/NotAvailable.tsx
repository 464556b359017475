/*
 * Fills the page with a round picture, a heading and a description, all centred. It takes no
 * props, so a caller such as Chat can return it as is.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, Images, Image, scale, Text } from '~/components/ui';

/** Shown in place of a chat that no longer exists. */
export const NotAvailable = observer(() => (
  <View style={styles.page}>
    <Image source={Images._404()} loadingDisabled style={styles.picture} />
    <Text type="largeTitle" align="center" role="heading">
      {i18n.s('common:not_available.title')}
    </Text>
    <Text type="body" align="center">
      {i18n.s('common:not_available.description')}
    </Text>
  </View>
));

/**
 * The picture's radius is half its side, 100 of 200, which makes it a circle.
 */
const styles = StyleSheet.create({
  page: {
    flex: 1,
    gap: scale(8),
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: scale(40),
    backgroundColor: Colors.WHITE,
  },
  picture: { width: scale(200), height: scale(200), borderRadius: scale(100) },
});
