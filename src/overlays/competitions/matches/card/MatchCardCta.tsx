import { observer } from 'mobx-react-lite';
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { formatDateFromUnix } from '~/common/time';
import { AsyncAction } from '~/components/forms';
import { Colors, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import { canRestore } from '../../match/page/controls';
import { restore } from '../../match/page/matchActions';
import { hasBye } from '../extraMatches';
import { isOpenOrStarted } from '../panes';
import type { MatchProps } from './sides';

/** The column left of a match card: time and court, which organisers tap to change, or "Restore". */
export const MatchCardCta = observer((props: MatchProps) => {
  const { competition, match } = props;
  const { navigation } = stores.services;
  // The list recycles its rows, so the busy flag belongs to the match and not to the view.
  const unremove = useMemo(
    () => new AsyncAction(() => restore({ competition, match })),
    [competition, match],
  );

  if (match.isRemoved) {
    if (!canRestore(props)) return <View style={styles.column} />;
    return (
      <Touchable style={styles.column} aria-busy={unremove.isBusy} onPress={() => unremove.run()}>
        <SvgIcon name="ico-reset" size={18} color={Colors.BLUE} />
        <Text size={12} weight={700} color={Colors.BLUE}>
          {i18n.s('matches:unremove')}
        </Text>
      </Touchable>
    );
  }

  const { startDateTime: start, sublocationIdx } = match;
  if (!start && hasBye(match)) return <View style={styles.column} />;
  const isManageable = competition.isUserAdmin && isOpenOrStarted(competition) && !hasBye(match);
  const court = sublocationIdx === null ? undefined : competition.theme.sublocationLabels[sublocationIdx];
  const format = (pattern: string) => formatDateFromUnix(start!, competition.community?.timezone, pattern);
  const noTime = i18n.s(isManageable ? 'GroupTagsOverlay:manage' : 'CompetitionMatchesPane:no_schedule');
  const content = (
    <>
      {match.userParticipant?.isReferee && !match.isInProgress && (
        <View style={styles.referee}>
          <SvgIcon name="ico-ref" size={11} label={i18n.s('matches:youre_ref')} />
        </View>
      )}
      <Text
        size={start || isManageable ? 12 : 11}
        weight={800}
        keepsSize={!start}
        color={isManageable ? Colors.BLUE : Colors.BLACK}
      >
        {start ? format(i18n.s('datetime:time_format')) : noTime}
      </Text>
      {start ? (
        <Text type="note" size={10.5}>
          {format(i18n.s('CompetitionMatchesPane:match_start_date_format'))}
        </Text>
      ) : null}
      {court ? (
        <Text type="note" size={10.5} numberOfLines={2}>
          {court}
        </Text>
      ) : null}
    </>
  );
  if (!isManageable) return <View style={styles.column}>{content}</View>;
  return (
    <Touchable
      style={styles.column}
      onPress={() =>
        navigation.post(`/overlays/matches/manage-match-actionsheet/${competition.id}/${match.id}`)
      }
    >
      {content}
    </Touchable>
  );
});

const styles = StyleSheet.create({
  column: { width: scale(64), paddingTop: scale(6) },
  referee: {
    width: scale(18),
    height: scale(18),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(9),
    backgroundColor: Colors.GREEN,
  },
});
