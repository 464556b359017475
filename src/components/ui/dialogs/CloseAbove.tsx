import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { IconButton } from '../buttons/IconButton';

/** The close button on the backdrop, above a sheet's right corner. */
export const CloseAbove = ({ color, onPress }: { color: string; onPress: () => void }) => (
  <IconButton
    icon="ico-cancel"
    size={18}
    color={color}
    label={i18n.s('common:close')}
    onPress={onPress}
    style={styles.cross}
  />
);

const styles = StyleSheet.create({
  cross: { alignSelf: 'flex-end', marginRight: scale(6) },
});
