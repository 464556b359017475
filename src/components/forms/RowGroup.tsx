import { Children, isValidElement, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Card, Colors, scale, Text, verticalScale } from '~/components/ui';

/** A white card of rows with hairlines between them, under an optional heading. */
export const RowGroup = ({ title, children }: { title?: string; children: ReactNode }) => (
  <View>
    {title ? (
      <Text type="section" role="heading" style={styles.title}>
        {title}
      </Text>
    ) : null}
    <Card>
      {Children.toArray(children)
        .filter(isValidElement)
        .map((row, index) => (
          <View key={row.key} style={index > 0 && styles.divided}>
            {row}
          </View>
        ))}
    </Card>
  </View>
);

const styles = StyleSheet.create({
  title: { marginTop: verticalScale(4), marginBottom: verticalScale(8), marginHorizontal: scale(4) },
  divided: { borderTopWidth: 1, borderTopColor: Colors.WHITEGRAY },
});
