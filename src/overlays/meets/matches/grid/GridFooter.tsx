import { CompetitionMatchStatus, MeetMatchGeneratorScheme, PICKLEBALL_SPORT_ID } from 'contract';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { AsyncAction } from '~/components/forms';
import { downloadScoreSheets } from '~/components/matches/downloadScoreSheets';
import { Button, SvgIcon, Text, Touchable } from '~/components/ui';
import { systemAlert } from '~/platform/system-alert';
import stores from '~/stores';
import type { Meet } from '~/stores/meets';

async function generateNextRound(meet: Meet): Promise<void> {
  if (!meet.matchConfig) return;
  const { matches } = stores.services.meets;
  if (await matches.scores.sendNow(meet.id)) return systemAlert(i18n.s('MeetMatches:generate_fail'));
  // A round whose response was lost can show before the user tries again. Once somebody has played, the next is another one.
  const lastPlayed = meet.matches.findLast(({ status }) => status === CompetitionMatchStatus.Completed);
  const options = { silent: true, draft: lastPlayed ?? meet.matches };
  const { isSuccess } = await matches.generateMatches(meet.id, meet.matchConfig, true, options);
  if (isSuccess) void matches.loadMeetMatches(meet.id);
  else systemAlert(i18n.s('MeetMatches:generate_fail'));
}

const tile = (icon: IconName, text: string, onPress: () => unknown, color?: string) => (
  <Touchable onPress={onPress} style={styles.tile}>
    <SvgIcon name={icon} size={20} color={color ?? Colors.BLUE} />
    <Text size={13} weight={700} color={color} numberOfLines={2} style={styles.label}>
      {i18n.s(text)}
    </Text>
  </Touchable>
);

export const GridFooter = observer(({ meet }: { meet: Meet }) => {
  const [nextRound] = useState(() => new AsyncAction(generateNextRound));
  const { navigation } = stores.services;
  const isLadder = meet.matchConfig?.scheme === MeetMatchGeneratorScheme.LadderRun;
  return (
    <View style={styles.footer}>
      {isLadder && meet.userParticipant?.canManageMatches && (
        <Button
          size="sm"
          type="blue-stroke"
          label={i18n.s('MeetMatches:generate_next_round')}
          {...nextRound.button(meet)}
          style={styles.next}
        />
      )}
      <View style={styles.tiles}>
        {meet.sportId === PICKLEBALL_SPORT_ID &&
          tile(
            'ico-dupr',
            'common:manager',
            () => navigation.post(`/overlays/dupr/activity-manager/meet/${meet.id}`),
            Colors.DUPRBLUE,
          )}
        {tile('ico-share', 'matches:share_matches', () =>
          navigation.post(`/overlays/meets/share-matches-summary/${meet.id}`),
        )}
        {tile('ico-download', 'matches:download_scoresheets', () =>
          downloadScoreSheets('m', meet.referenceCode, meet.accessToken),
        )}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  footer: { gap: verticalScale(12), padding: scale(12), paddingBottom: scale(100) },
  next: { alignSelf: 'center' },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: scale(8) },
  tile: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    width: '48.8%',
    minHeight: scale(52),
    paddingHorizontal: scale(12),
    borderWidth: 1,
    borderRadius: scale(12),
    borderColor: Colors.WHITEGRAY,
    backgroundColor: Colors.WHITE,
  },
  label: { flex: 1 },
});
