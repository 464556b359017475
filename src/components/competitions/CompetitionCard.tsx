import { CompetitionPrivacy } from 'contract';
import { observer } from 'mobx-react-lite';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { StatusPill } from '~/components/ui';
import stores from '~/stores';
import type { Competition } from '~/stores/competitions';
import { GroupAvatar } from '../clubs/GroupAvatar';
import { SmallCard, smallCardStyles } from '../content/SmallCard';
import { PendingCard } from '../content/PendingCard';
import { useLoader } from '../loading';
import { CompetitionContext } from './CompetitionContext';
import { loadShared } from './loadShared';
import { openCompetition } from './openCompetition';
import { compactCompetitionPill } from '../status/compactCompetitionPill';

interface Props {
  competitionId: string;
  /** Opens a private competition. */
  accessToken?: string;
  /** Overrides the cached competition. */
  competition?: Competition;
  /** Overrides the default action, which opens the competition. */
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A one-row competition card: its name, the user's status and its progress. */
export const CompetitionCard = observer((props: Props) => {
  const { accessToken: at, competitionId, onPress, style } = props;
  const { states } = stores;
  const loader = useLoader(`${competitionId} ${at}`, {
    load: () => loadShared(competitionId, at),
    cached: () => props.competition ?? states.competitions.getCompetitionById(competitionId),
  });
  const competition = props.competition ?? loader.value;
  if (!competition) {
    const privateText = i18n.s('CompetitionCard:private_description');
    return <PendingCard loader={loader} icon="ico-trophy" privateText={privateText} style={style} />;
  }
  const { name, privacy, referenceGroup: club, sportId } = competition;
  const pill = compactCompetitionPill(competition);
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
      onPress={onPress ?? (() => openCompetition(competitionId, { at }))}
      style={style}
    >
      <View style={styles.line}>
        {pill && <StatusPill outlined label={i18n.s(pill.i18nKey)} color={pill.color} />}
        <CompetitionContext competition={competition} hasChip={pill !== null} />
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
