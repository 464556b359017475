import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { StatusPill } from '~/components/ui';
import type { PillLook } from './pillLook';

/** The line below an activity's name: the user's status, then further details. Long text wraps. */
export const PillLine = ({ pill, children }: { pill: PillLook | null; children?: ReactNode }) => (
  <View style={styles.line}>
    {pill && <StatusPill outlined label={i18n.s(pill.i18nKey)} color={pill.color} />}
    {children}
  </View>
);

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: scale(7),
    rowGap: scale(4),
    marginTop: verticalScale(5),
  },
});
