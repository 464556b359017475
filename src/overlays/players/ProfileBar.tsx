import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { BackButton, IconButton, TopSpace } from '~/components/ui';

interface Props {
  onBack: () => void;
  /** Omit it to hide the menu button. */
  onMore?: () => void;
}

export const ProfileBar = ({ onBack, onMore }: Props) => (
  <View>
    <TopSpace extraSpace={4} />
    <View style={styles.row}>
      <BackButton onPress={onBack} />
      {onMore && <IconButton icon="ico-more" size={21} label={i18n.s('common:more')} onPress={onMore} />}
    </View>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: scale(6) },
});
