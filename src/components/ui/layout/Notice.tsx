import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { SvgIcon } from '../artwork';
import { Text } from '../text/Text';

interface Props extends Pick<ViewProps, 'role'> {
  text: string;
  icon?: IconName;
  /** A link or a close button, after the text. */
  children?: ReactNode;
}

/** A yellow band across the page that explains the state of what is below it. */
export const Notice = ({ text, icon = 'ico-info', role, children }: Props) => (
  <View role={role} style={styles.band}>
    <SvgIcon name={icon} size={18} />
    <Text size={13} style={styles.text}>
      {text}
    </Text>
    {children}
  </View>
);

const styles = StyleSheet.create({
  band: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    paddingHorizontal: scale(16),
    backgroundColor: Colors.PALEYELLOW,
  },
  text: { flex: 1, paddingVertical: verticalScale(9) },
});
