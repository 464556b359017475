/*
 * Draws one pressable row with an icon tile, up to two lines of text and an arrow. It holds no
 * state: the caller supplies the words and the error flag, and a press anywhere on the row runs
 * `action`.
 */
import { StyleSheet, View } from 'react-native';
import {
  Colors,
  type IconName,
  scale,
  SvgIcon,
  Text,
  Touchable,
  verticalScale,
  ErrorMark,
} from '~/components/ui';

interface Props {
  icon?: IconName;
  title: string;
  /** At the end of the first line. */
  value?: string;
  /**
   * Null, undefined and an empty text all leave it out, as with the two values.
   */
  subtitle?: string | null;
  /** At the end of the second line. */
  subValue?: string;
  /** A required value is missing. */
  hasError?: boolean;
  action: () => void;
}

/** A row of the competition form: it shows a setting in words and opens what changes it. */
export const UpsertCompetitionFormOption = ({
  icon,
  title,
  value,
  subtitle,
  subValue,
  hasError,
  action,
}: Props) => (
  <Touchable onPress={action} style={styles.row}>
    <View style={[styles.tile, hasError && styles.missing]}>
      <SvgIcon name={icon} size={18} color={hasError ? Colors.RED : Colors.BLUE} />
    </View>
    <View style={styles.texts}>
      <View style={styles.line}>
        <Text size={14} weight={700} color={hasError ? Colors.RED : Colors.BLACK} style={styles.start}>
          {title}
        </Text>
        {hasError && <ErrorMark isMissing />}
        {value ? (
          <Text size={14} weight={500}>
            {value}
          </Text>
        ) : null}
      </View>
      <View style={styles.line}>
        {subtitle ? (
          <Text type="note" style={styles.start}>
            {subtitle}
          </Text>
        ) : null}
        {subValue ? (
          <Text type="note" align="right" style={styles.end}>
            {subValue}
          </Text>
        ) : null}
      </View>
    </View>
    <SvgIcon name="ico-arrow-right" size={14} color={Colors.DARKGRAY} />
  </Touchable>
);

/**
 * `end` grows to fill its line, which together with its right alignment keeps `subValue` at the
 * far edge even without a subtitle; `space-between` would put a lone child at the start. Since
 * `line` wraps, a value that doesn't fit beside the title moves below it. `texts` takes the free
 * width, which holds the arrow at the end of the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(10), paddingVertical: verticalScale(8) },
  tile: {
    width: scale(38),
    height: scale(38),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(12),
    backgroundColor: Colors.LIGHTBLUE,
  },
  missing: { backgroundColor: Colors.LIGHTRED },
  texts: { flex: 1 },
  line: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: scale(8) },
  start: { flexShrink: 1 },
  end: { flexGrow: 1 },
});
