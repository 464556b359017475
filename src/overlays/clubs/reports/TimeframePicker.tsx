import type { GroupStatisticsTimeframe } from 'contract';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { RadioGroup } from '~/components/forms';
import { Colors, Modal, scale, SvgIcon, Text, Touchable, TransitionTypes } from '~/components/ui';
import { timeframeOptions } from '~/components/clubs/reports/summary';

interface Props {
  value: GroupStatisticsTimeframe;
  onChange: (timeframe: GroupStatisticsTimeframe) => void;
}

/** Names the chosen timeframe, and opens the list of all. */
export function TimeframePicker({ value, onChange }: Props) {
  const [isOpen, setOpen] = useState(false);
  const label = i18n.s('GroupInsightsOverlay:timeframe');
  const choose = (timeframe: GroupStatisticsTimeframe) => {
    setOpen(false);
    onChange(timeframe);
  };
  return (
    <>
      <Touchable onPress={() => setOpen(true)} style={styles.control}>
        <Text type="item">{i18n.s(`timeframes:${value}`)}</Text>
        <SvgIcon name="ico-polygon-down" size={12} />
      </Touchable>
      <Modal
        isVisible={isOpen}
        label={label}
        animationIn={TransitionTypes.FADE_IN}
        animationOut={TransitionTypes.FADE_OUT}
        onBackdropPress={() => setOpen(false)}
      >
        <RadioGroup
          label={label}
          heading="none"
          look="rows"
          options={timeframeOptions()}
          value={value}
          onChange={choose}
          style={styles.box}
        />
      </Modal>
    </>
  );
}

const styles = StyleSheet.create({
  control: { flexDirection: 'row', alignItems: 'center', gap: scale(6), minHeight: 44 },
  box: {
    marginHorizontal: scale(40),
    padding: scale(6),
    borderRadius: scale(16),
    backgroundColor: Colors.WHITE,
  },
});
