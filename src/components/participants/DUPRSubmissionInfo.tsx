/*
 * Reads the sport configuration of a meet or a schedule and renders one row about DUPR submission.
 * The label appears whenever submission is on; the note below it depends on the account gate and,
 * for a meet, on whether it approves requests automatically.
 */
import { DUPRAccountGateType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { SvgIcon, Text } from '~/components/ui';
import type { Meet } from '~/stores/meets';
import type { Schedule } from '~/stores/schedules';

/**
 * Exactly one of the two must be passed. The undefined counterparts make TypeScript reject both
 * together, yet allow destructuring both.
 */
type Props = { meet: Meet; schedule?: undefined } | { meet?: undefined; schedule: Schedule };

/** Shows whether results are submitted to DUPR, and who needs a DUPR account. */
export const DUPRSubmissionInfo = observer(({ meet, schedule }: Props) => {
  const config = (meet ?? schedule)?.sportConfig;
  // A missing configuration is treated like submission that is turned off.
  if (!config?.duprSubmit) return null;
  const { AutoApprove, Strict } = DUPRAccountGateType;
  // Strict always gets its note. AutoApprove gets one for a schedule, or for a meet with
  // autoApproval; with any other gate only the label is left.
  const gate = config.duprAccount;
  // When hosts approve every request, a DUPR account gives no automatic approval.
  const isSaid = gate === Strict || (gate === AutoApprove && (!meet || meet.autoApproval));
  return (
    <View style={styles.row}>
      <View style={styles.tile}>
        <SvgIcon name="ico-dupr" size={24} color={Colors.DUPRBLUE} />
      </View>
      <View style={styles.words}>
        <Text type="item">{i18n.s('dupr:submission_setting.label')}</Text>
        {isSaid && <Text type="note">{i18n.s(`dupr:account_requirement.${gate}.note`)}</Text>}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    paddingVertical: verticalScale(8),
    paddingHorizontal: scale(16),
  },
  tile: { width: scale(38), alignItems: 'center' },
  words: { flex: 1 },
});
