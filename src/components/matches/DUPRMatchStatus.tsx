/*
 * Looks up the submitted DUPR record of a match and shows the submitter's name above the date and
 * the external id. It observes the player store, so a name that arrives later appears without any
 * action by the host.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import type { ViewProps } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { getMoment } from '~/common/time';
import { SvgIcon, Text } from '~/components/ui';
import stores from '~/stores';
import { duprSubmissionOf, type WithIntegrations } from './duprSubmission';

interface Props extends Pick<ViewProps, 'style'> {
  /** Of a meet or of a competition. */
  match: WithIntegrations;
  /** The time zone of the meet's or competition's community. */
  timezone?: string;
}

/** Who submitted the result to DUPR, and when. Renders nothing before that. */
export const DUPRMatchStatus = observer(({ match, timezone, style }: Props) => {
  const submission = duprSubmissionOf(match);
  if (!submission) return null;
  const { createdBy, createdAt, externalId } = submission;
  // A `createdBy` of 0 or null skips the lookup. An unknown player gives undefined, which becomes
  // an empty name in the text below.
  const name = createdBy ? stores.states.players.getByUserId(createdBy)?.name : '';
  // `createdAt` is in seconds, the moment takes milliseconds. A missing external id is filtered
  // out below, together with its separator.
  const date = getMoment(createdAt * 1000, timezone).format(i18n.s('datetime:medium_date_time'));
  return (
    <View style={[styles.row, style]}>
      <SvgIcon name="ico-dupr" size={32} color={Colors.DUPRBLUE} />
      <View style={styles.words}>
        <Text size={13} weight={700}>
          {i18n.s('dupr:status.submitted_by', { name: name ?? '' })}
        </Text>
        <Text type="note">{[date, externalId].filter(Boolean).join(' · ')}</Text>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(10) },
  words: { flex: 1 },
});
