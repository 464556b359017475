import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { scale, verticalScale } from '~/common/scaling';
import { FieldError } from '~/components/ui';

/** A sub-page of a sheet, below the error of its last request. */
export const SheetPage = ({ error, children }: { error?: string; children: ReactNode }) => (
  <>
    <View style={[styles.top, Boolean(error) && styles.withError]}>
      <FieldError error={error} />
    </View>
    {children}
  </>
);

const styles = StyleSheet.create({
  top: { paddingTop: verticalScale(10), paddingHorizontal: scale(16) },
  withError: { paddingBottom: verticalScale(10) },
});
