import { StyleSheet, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import { Text } from './Text';

/** A text that only screen readers notice. Within a control it becomes a part of its name. */
export const VisuallyHidden = ({ children }: { children: string }) => (
  <Text style={styles.hidden}>{children}</Text>
);

const styles = StyleSheet.create({
  hidden: {
    position: 'absolute',
    width: 1,
    height: 1,
    overflow: 'hidden',
    color: Colors.TRANSPARENT,
    ...({ clipPath: 'inset(50%)' } as ViewStyle),
  },
});
