/*
 * Scrolls the header and the sheet together as one form, so the header moves away with the fields.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { safeBottomSpace, scale, verticalScale } from '~/common/scaling';
import { FormScroll, submittedForm } from './FormScroll';

/** A form layout: a coloured header, overlapped by a white sheet that holds the form. */
export const FormPage = ({ head, children }: { head: ReactNode; children: ReactNode }) => (
  <FormScroll
    {...submittedForm}
    style={styles.page}
    contentContainerStyle={styles.content}
    automaticallyAdjustKeyboardInsets
    bounces={false}
  >
    {head}
    <View style={styles.sheet}>{children}</View>
  </FormScroll>
);

/**
 * `flexGrow` lets short content fill the page, and the sheet takes the height that the header
 * leaves. Its margin of -24 pulls it over the header, and the equal top padding makes the fields
 * start where the header ends.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  content: { flexGrow: 1 },
  sheet: {
    flex: 1,
    gap: verticalScale(12),
    marginTop: -scale(24),
    paddingTop: scale(24),
    paddingHorizontal: scale(20),
    paddingBottom: safeBottomSpace + verticalScale(4),
    borderTopLeftRadius: scale(24),
    borderTopRightRadius: scale(24),
    backgroundColor: Colors.WHITE,
  },
});
