import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, SvgIcon, Text, verticalScale, useAnnouncement } from '~/components/ui';
import type { SlugCheck, SlugStatus } from './SlugCheck';

interface Props {
  check: SlugCheck;
  /** Text keys. */
  texts: Record<SlugStatus, string>;
}

/** The line below a field that a `SlugCheck` watches. */
export const SlugVerdict = observer(({ check: { verdict, isRefused }, texts }: Props) => {
  const text = verdict ? i18n.s(texts[verdict]) : '';
  useAnnouncement(text);
  if (!verdict) return null;
  return (
    <View role="status" style={styles.line}>
      {!isRefused && <SvgIcon name="ico-checkmark" size={14} color={Colors.BLUE} />}
      <Text size={13} weight={700} color={isRefused ? Colors.RED : Colors.BLUE}>
        {text}
      </Text>
    </View>
  );
});

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(5),
    marginTop: verticalScale(-10),
    marginBottom: verticalScale(10),
  },
});
