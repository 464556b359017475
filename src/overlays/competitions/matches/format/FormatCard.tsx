import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Card, Colors, Image, LinkButton, scale, Text } from '~/components/ui';
import stores from '~/stores';
import { type Competition, CompetitionDrawFormat } from '~/stores/competitions';
import { matchesPerTeam, maxRounds } from './figures';

interface BoxProps {
  title: string;
  value: string | number | null | undefined;
  subtitle?: string;
}

const NumBox = ({ title, value, subtitle }: BoxProps) => (
  <View style={styles.box}>
    <Text type="note" size={10.5} style={styles.subtitle}>
      {subtitle}
    </Text>
    <Text size={22} weight={800} align="center">
      {value}
    </Text>
    <Text size={11} align="center">
      {title}
    </Text>
  </View>
);

/** The kind of draw and its key figures. */
export const FormatCard = observer(({ competition }: { competition: Competition }) => {
  const { value, typeValue, image, title, description } = competition.drawFormatData;
  const { RoundRobin, Elimination, PoolPlay } = CompetitionDrawFormat;
  const rounds = value === Elimination ? maxRounds(competition) : value === RoundRobin && typeValue;
  const roundsKey = value === Elimination ? 'UpsertMatchFormatOverlay:main_rounds' : 'matches:rounds';
  return (
    <Card style={styles.card}>
      <View style={styles.row}>
        <Image source={image} resizeMode="contain" loadingDisabled style={styles.picture} />
        <View style={styles.words}>
          <Text type="section" role="heading">
            {title}
          </Text>
          <Text type="note">{description}</Text>
        </View>
      </View>
      <View style={styles.row}>
        {rounds ? <NumBox title={i18n.s(rounds === 1 ? 'matches:round' : roundsKey)} value={rounds} /> : null}
        {value === PoolPlay && <NumBox title={i18n.s('matches:pools')} value={competition.numGroups} />}
        {value === PoolPlay && (
          <NumBox title={i18n.s('matches:winners_per_pool')} value={competition.numContinue} />
        )}
        <NumBox
          title={i18n.s('UpsertMatchFormatOverlay:matches_per_team')}
          subtitle={i18n.s('common:approx')}
          value={matchesPerTeam(competition)}
        />
      </View>
      {competition.isUserAdmin && !competition.isOver && (
        <LinkButton
          label={i18n.s('matches:change_format')}
          style={styles.change}
          onPress={() =>
            stores.services.navigation.post(`/overlays/matches/upsert-match-format/${competition.id}`)
          }
        />
      )}
    </Card>
  );
});

const styles = StyleSheet.create({
  card: { padding: scale(14), gap: scale(12) },
  row: { flexDirection: 'row', gap: scale(8) },
  picture: { width: scale(56), height: scale(56) },
  words: { flex: 1, justifyContent: 'center', marginLeft: scale(4) },
  box: {
    flex: 1,
    alignItems: 'center',
    padding: scale(6),
    paddingBottom: scale(12),
    borderRadius: scale(12),
    backgroundColor: Colors.LIGHTGREEN,
  },
  subtitle: { minHeight: scale(15) },
  change: { alignSelf: 'center', marginVertical: scale(-8) },
});
