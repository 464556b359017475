import { observable } from 'mobx';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import { scale } from '~/common/scaling';
import { BaseComponent } from '~/components/base/BaseComponent';
import { Text } from './Text';
import { Touchable } from '../buttons/Touchable';
import { SideScroll } from '../layout/SideScroll';

type Value = string | number | null;

export interface TextFilter {
  label: string;
  value: Value;
  /** Adds a separator dot after the option. */
  separate?: boolean;
}

interface Props {
  options: readonly TextFilter[];
  initialValue?: Value;
  onSelect: (value: any) => void;
  textSize?: number;
  style?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
}

/** A row of text filters with the selected one in blue: the third level, below tabs and chips. */
export class TextFilters extends BaseComponent<Props> {
  @observable accessor selected: Value | undefined = this.props.initialValue;

  /** With `notify` false, the parent can change the selection without triggering its own callback. */
  readonly onSelect = (value: Value, notify = true) => {
    this.selected = value;
    if (notify) this.props.onSelect(value);
  };

  override template({ options, textSize, style, contentStyle }: Props) {
    return (
      <SideScroll contentContainerStyle={style}>
        <View role="tablist" style={[styles.row, contentStyle]}>
          {options.map(({ label, value, separate }) => {
            const isSelected = value === this.selected;
            return (
              <View key={String(value)} style={styles.place}>
                <Touchable
                  role="tab"
                  aria-selected={isSelected}
                  style={styles.word}
                  onPress={() => this.onSelect(value)}
                >
                  <Text size={textSize} color={isSelected ? Colors.BLUE : Colors.BLACKGRAY}>
                    {label}
                  </Text>
                </Touchable>
                {separate && (
                  <Text size={textSize} color={Colors.GRAY}>
                    {' • '}
                  </Text>
                )}
              </View>
            );
          })}
        </View>
      </SideScroll>
    );
  }
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  place: { flexDirection: 'row', alignItems: 'center' },
  word: { minHeight: 44, justifyContent: 'center', paddingHorizontal: scale(8) },
});
