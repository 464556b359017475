import { CompetitionPrivacy } from 'contract';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { StatusPill } from '~/components/ui';
import stores from '~/stores';
import type { Competition } from '~/stores/competitions';
import { GroupAvatar } from '../clubs/GroupAvatar';
import { GoneCard, LoadingCard, SmallCard, smallCardStyles } from '../content/SmallCard';
import { useLoading } from '../content/useLoading';
import { CompetitionContext } from './CompetitionContext';
import { openCompetition } from './openCompetition';
import { competitionChip } from './status';

interface Props {
  competitionId: string;
  /** Shown in place of the held one. */
  competition?: Competition;
  /** In place of opening the competition. */
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A competition in one row: what it is, where the user stands, and how far it has come. */
export const CompetitionCard = observer((props: Props) => {
  const { competitionId, onPress, style } = props;
  const { services, states } = stores;
  const competition = props.competition ?? states.competitions.getCompetitionById(competitionId);
  const [isPrivate, setPrivate] = useState(false);
  const loading = useLoading(competitionId, competition !== undefined, async () => {
    const { status } = await services.competitions.competition.loadCompetitionById(competitionId);
    setPrivate(status === 403);
  });
  if (loading) return <LoadingCard style={style} />;
  if (!competition) {
    const text = i18n.s(isPrivate ? 'CompetitionCard:private_description' : 'common:not_available.short');
    return <GoneCard icon="ico-trophy" text={text} style={style} />;
  }
  const { name, privacy, referenceGroup: club, sportId } = competition;
  const chip = competitionChip(competition);
  return (
    <SmallCard
      picture={
        <GroupAvatar
          imageUrl={club?.imageUrl}
          sportId={sportId || club?.sportId}
          style={smallCardStyles.picture}
        />
      }
      name={name}
      isPrivate={privacy === CompetitionPrivacy.Private}
      onPress={onPress ?? (() => openCompetition(competitionId))}
      style={style}
    >
      <View style={styles.line}>
        {chip && <StatusPill outlined label={i18n.s(chip.i18nKey)} color={chip.color} />}
        <CompetitionContext competition={competition} hasChip={chip !== null} />
      </View>
    </SmallCard>
  );
});

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: scale(7),
    rowGap: scale(3),
    marginTop: verticalScale(3),
  },
});
