import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors, scale, verticalScale } from '~/components/ui';
import { BusyArea } from './BusyArea';
import { SlottedKeyboardAwareScrollView } from './SlottedKeyboardAwareScrollView';

interface Props {
  header: ReactNode;
  /** Usually the submit button. It stays above the keyboard. */
  footer?: ReactNode;
  /** A pale background, for a form made of `RowGroup` cards. */
  hasCards?: boolean;
  isBusy?: boolean;
  children: ReactNode;
}

/** The default layout of a form page: header, scrolling fields, footer. */
export const FormFrame = ({ header, footer, hasCards, isBusy, children }: Props) => (
  <View style={[styles.page, hasCards && styles.pale]}>
    {header}
    <BusyArea isBusy={isBusy} style={styles.body}>
      <SlottedKeyboardAwareScrollView contentStyle={hasCards ? styles.cards : styles.fields} footer={footer}>
        {children}
      </SlottedKeyboardAwareScrollView>
    </BusyArea>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  body: { flex: 1 },
  pale: { backgroundColor: Colors.LIGHTBLUE },
  fields: { padding: scale(16) },
  cards: { gap: verticalScale(12), padding: scale(12), paddingBottom: verticalScale(24) },
});
