/*
 * Shows a tip and a call to create a club as one pressable block that opens the club management
 * tutorial and not a form; it does not check whether the user has a club, so the parent decides
 * when to show it.
 */
import { StyleSheet } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { Text, Touchable } from '~/components/ui';
import stores from '~/stores';

/** Prompts a user without a club to create one. */
export const CreateClubBanner = () => (
  <Touchable
    role="link"
    style={styles.banner}
    onPress={() => stores.services.navigation.post('/overlays/help/tutorials/manage-club')}
  >
    <Text type="body" align="center" color={Colors.DARKGRAY}>
      {i18n.s('groups:create.tip')}
    </Text>
    <Text size={14} weight={700} align="center" color={Colors.BLUE}>
      {i18n.s('common:create_group')}
    </Text>
  </Touchable>
);

const styles = StyleSheet.create({
  banner: { paddingVertical: verticalScale(14), paddingHorizontal: scale(40) },
});
