/*
 * Fills the schedule when it has nothing to list, and offers a button that leads to the meets on
 * the discover screen.
 */
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { scale, verticalScale, window } from '~/common/scaling';
import { Button, Sticker, Text } from '~/components/ui';
import stores from '~/stores';

/**
 * Needs no props, so it lives outside the component; `stores.services` is read at the press, not
 * when the module loads.
 */
const onFindGames = () => void stores.services.navigation.post('/screens/discover/meets');

export const EmptyActivities = () => (
  <View style={styles.page}>
    <Sticker sticker="bored" style={styles.sticker} />
    <Text type="section" align="center">
      {i18n.s('HomeScreen:no_activities')}
    </Text>
    <Button size="sm" label={i18n.s('common:find_game')} onPress={onFindGames} />
  </View>
);

const styles = StyleSheet.create({
  page: {
    alignItems: 'center',
    gap: verticalScale(10),
    paddingHorizontal: scale(32),
    paddingVertical: verticalScale(28),
  },
  sticker: { width: window.width / 2, height: verticalScale(120) },
});
