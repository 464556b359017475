import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { TeamAvatar } from '~/components/competitions/TeamAvatar';
import { Bone, Button, Colors, scale, Skeleton, Text } from '~/components/ui';
import type { CompetitionTeam } from '~/stores/competitions';
import type { SheetProps } from '../ParticipantSheets';
import { SheetGrid } from '../SheetGrid';
import { entryName } from '../texts';
import { changePools } from './changePools';
import { drawPools, type Pool } from './poolDraw';

/** Milliseconds for which the placeholder shows, so that a new draw is noticed even when it looks alike. */
const DEALING = 500;

const Placeholder = () => (
  <Skeleton style={styles.placeholder}>
    {[0, 1].map((pool) => (
      <View key={pool} style={styles.pool}>
        <Bone width={70} height={14} />
        <View style={styles.row}>
          {[0, 1, 2].map((team) => (
            <Bone key={team} width={56} height={56} />
          ))}
        </View>
      </View>
    ))}
  </Skeleton>
);

/** Previews a random draw of the confirmed teams. Nothing is saved until it is confirmed. */
export const CompetitionParticipantsRandomizePools = observer(({ sheets, competition }: SheetProps) => {
  const [pools, setPools] = useState<Pool<CompetitionTeam>[]>([]);
  const [isShuffling, setShuffling] = useState(true);
  useEffect(() => {
    if (!isShuffling) return undefined;
    const timer = setTimeout(() => {
      setPools(drawPools(competition.confirmedTeams, competition.numGroups));
      setShuffling(false);
    }, DEALING);
    return () => clearTimeout(timer);
  }, [isShuffling, competition]);

  const onConfirm = () => {
    const poolByTeamId = Object.fromEntries(
      pools.flatMap(({ group, teams }) => teams.map(({ id }) => [id, group] as const)),
    );
    changePools(sheets, competition, poolByTeamId, () => sheets.actions.savePools(poolByTeamId));
  };

  return (
    <>
      <View style={[styles.preview, !pools.length && styles.firstDraw]}>
        {pools.length > 0 && (
          <SheetGrid
            sections={pools.map(({ group, teams }) => ({
              title: `${i18n.s('matches:pool')} ${group}`,
              items: teams,
            }))}
            renderTile={(team) => (
              <View style={styles.tile}>
                <TeamAvatar competition={competition} team={team} size={56} />
                <Text size={12} weight={600} align="center" numberOfLines={2}>
                  {entryName(competition, team)}
                </Text>
              </View>
            )}
          />
        )}
        {isShuffling && <Placeholder />}
      </View>
      <View style={styles.footer}>
        <Button
          size="sm"
          style={styles.button}
          type="blue-stroke"
          label={i18n.s('common:randomize')}
          disabled={sheets.isBusy}
          onPress={() => setShuffling(true)}
        />
        <Button
          size="sm"
          style={styles.button}
          label={i18n.s('common:confirm')}
          disabled={isShuffling}
          isBusy={sheets.isBusy}
          onPress={onConfirm}
        />
      </View>
    </>
  );
});

const styles = StyleSheet.create({
  preview: { flexShrink: 1 },
  firstDraw: { height: scale(260) },
  // It covers the last draw, which keeps the sheet at its height.
  placeholder: {
    ...StyleSheet.absoluteFill,
    gap: scale(28),
    padding: scale(16),
    backgroundColor: Colors.WHITE,
  },
  pool: { gap: scale(14) },
  row: { flexDirection: 'row', gap: scale(24) },
  tile: { alignItems: 'center', gap: scale(4) },
  footer: {
    flexDirection: 'row',
    gap: scale(8),
    paddingTop: scale(10),
    paddingHorizontal: scale(16),
  },
  button: { flex: 1 },
});
