/*
 * Asks a user without sports to add some, with a button that opens the sports settings. It returns
 * a fragment, so its parent has to be a column with a height of its own: the message then fills
 * the space and keeps the footer at the bottom.
 */
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Button, EmptyState, Footer, Images, scale, Text } from '~/components/ui';
import stores from '~/stores';

export const NoSports = () => (
  <>
    <View style={styles.message}>
      <EmptyState
        picture={Images.favoritesWhiteBg()}
        title={i18n.s('NoSports:no_sports')}
        text={i18n.s('NoSports:no_sports.body')}
      />
    </View>
    <Footer style={styles.footer}>
      <Text size={14} weight={700} style={styles.question}>
        {i18n.s('common:ready_get_started')}
      </Text>
      <Button
        size="sm"
        label={i18n.s('common:add_sports')}
        onPress={() => void stores.services.navigation.post('/overlays/manage-sports/account')}
      />
    </Footer>
  </>
);

const styles = StyleSheet.create({
  message: { flex: 1, justifyContent: 'center' },
  footer: { flexDirection: 'row', alignItems: 'center', gap: scale(12) },
  question: { flex: 1 },
});
