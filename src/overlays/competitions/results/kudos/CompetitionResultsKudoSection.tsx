/*
 * Renders one kudo dimension of a competition as a heading above a row of small recipient tiles,
 * each captioned with its count. The recipients are split into those that fit and a remainder, and
 * the remainder becomes a "+N" button leading to the detail overlay for this competition and
 * dimension.
 */
import { KudoReferenceType } from 'contract';
import { StyleSheet, View } from 'react-native';
import { dimensionName } from '~/components/kudos/dimensionName';
import type { KudoGroup } from '~/components/kudos/groupKudos';
import { KudoTile } from '~/components/kudos/KudoTile';
import { TileRow } from '~/components/kudos/TileRow';
import { Colors, scale, Text, Touchable, verticalScale } from '~/components/ui';
import stores from '~/stores';
import type { Competition } from '~/stores/competitions';

interface Props {
  competition: Competition;
  group: KudoGroup;
}

/**
 * Used both for cutting the list and for laying out the row. The two must agree, or the tiles and
 * the "+N" button would not fill exactly one row.
 */
const COLUMNS = 6;

/** One row of a dimension's recipients. When they don't fit, the last place opens the full list. */
export function CompetitionResultsKudoSection({ competition, group: { dimension, recipients } }: Props) {
  // Six recipients all fit and nothing is hidden. With seven, one place is given up for the
  // button, so five are shown and it reads "+2". It can therefore never read "+1".
  const shown = recipients.length > COLUMNS ? recipients.slice(0, COLUMNS - 1) : recipients;
  const hidden = recipients.length - shown.length;
  // The route carries the reference type, the competition's id and the dimension's key, in that
  // order.
  const detail = `/overlays/street-creds/kudo-detail/${KudoReferenceType.Competition}/${competition.id}/${dimension.key}`;
  return (
    <View style={styles.section}>
      <Text type="section" role="heading" style={styles.title}>
        {dimensionName(competition.sport, dimension)}
      </Text>
      <TileRow columns={COLUMNS}>
        {shown.map(({ userId, count }) => (
          <KudoTile key={userId} userId={userId} caption={`x${count}`} isSmall />
        ))}
        {hidden > 0 && (
          <Touchable onPress={() => stores.services.navigation.post(detail)} style={styles.more}>
            <Text size={13} weight={700} color={Colors.BLUE}>{`+${hidden}`}</Text>
          </Touchable>
        )}
      </TileRow>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { paddingVertical: verticalScale(12), borderBottomWidth: scale(4), borderColor: Colors.LIGHTBLUE },
  title: { paddingHorizontal: scale(16) },
  more: {
    width: scale(40),
    height: scale(40),
    marginTop: verticalScale(10),
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(20),
    backgroundColor: Colors.PALEBLUE,
  },
});
