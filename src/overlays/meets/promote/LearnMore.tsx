import { StyleSheet } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { Text, Touchable } from '~/components/ui';
import stores from '~/stores';

const open = () => void stores.services.navigation.post('/overlays/cms-content/promote.learn');

/** Links to the page that explains whom a host can notify, and when. */
export const LearnMore = () => (
  <Touchable role="link" style={styles.link} onPress={open}>
    <Text size={12} weight={700} align="center" color={Colors.BLUE}>
      {i18n.s('common:learn_more')}
    </Text>
  </Touchable>
);

const styles = StyleSheet.create({ link: { minHeight: scale(24), justifyContent: 'center' } });
