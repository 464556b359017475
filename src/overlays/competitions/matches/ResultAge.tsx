import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { getMoment } from '~/common/time';
import { scale, Text } from '~/components/ui';
import type { CompetitionResult } from '~/stores/competitions';

/** "Updated 4 minutes ago". */
export const ResultAge = observer(({ result }: { result: CompetitionResult | undefined }) =>
  result?.createdAt ? (
    <Text type="note" align="center" style={styles.line}>
      {`${i18n.s('common:updated')} ${getMoment(result.createdAt * 1000).fromNow()}`}
    </Text>
  ) : null,
);

const styles = StyleSheet.create({
  line: { padding: scale(8) },
});
