/*
 * Draws the header row of a bottom sheet: a title, an optional subtitle and a button bound to an
 * `AsyncAction`. The action supplies the button's behaviour through `button()`, and being an
 * observer the header redraws when observable state read there changes.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import type { AsyncAction } from '~/components/forms';
import { Button, scale, Text, verticalScale } from '~/components/ui';

interface Props {
  title: string;
  /**
   * Left out or empty, it takes up no line.
   */
  subtitle?: string;
  label: string;
  /**
   * Its button props are spread last, so they win over the size and label set here.
   */
  action: AsyncAction;
}

/** A sheet's title, with its one action at the right. */
export const SheetHeader = observer(({ title, subtitle, label, action }: Props) => (
  <View style={styles.row}>
    <View style={styles.titles}>
      <Text type="section" role="heading" numberOfLines={1}>
        {title}
      </Text>
      {subtitle ? (
        <Text type="note" numberOfLines={1}>
          {subtitle}
        </Text>
      ) : null}
    </View>
    <Button size="sm" label={label} {...action.button()} />
  </View>
));

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    paddingTop: verticalScale(20),
    paddingBottom: verticalScale(8),
    paddingHorizontal: scale(16),
  },
  titles: { flex: 1 },
});
