/*
 * Draws one podium place: the cup, the winner's avatar and name, the award's title and its
 * description. The rank sets the sizes and the frame colour, while the winner and the disabled
 * state decide which parts appear. For organisers the cup and words form one touchable that opens
 * the award's editor.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { PlaceColors } from '~/common/colors';
import i18n from '~/common/i18n';
import { Colors, scale, Text, Touchable } from '~/components/ui';
import { Trophies } from '~/components/ui/artwork';
import { Hyperlink } from '~/components/ui/links/Hyperlink';
import stores from '~/stores';
import type { Competition } from '~/stores/competitions';
import { AwardPicture } from './AwardPicture';
import type { PodiumPlace } from './podium';
import { RecipientAvatar } from './RecipientAvatar';

/**
 * Indexed by rank, so both third places, with rank 2, get 78.
 */
const CUP_SIZES = [126, 98, 78] as const;

/** A place's cup with its winner. Organisers tap it to edit the award. */
export const PlaceTrophy = observer(
  ({ competition, place }: { competition: Competition; place: PodiumPlace }) => {
    const { award, isDisabled, key, rank, type, winner } = place;
    const { id, isUserAdmin } = competition;
    const isFirst = rank === 0;
    // A disabled first place shows the open cup even if it has a winner. The lower places keep the
    // full cup, though their winner's avatar and name are hidden too.
    const isAwarded = winner && !(isFirst && isDisabled);
    const edit = () =>
      stores.services.navigation.post(`/overlays/competitions/upsert-competition-award/${id}/${type}`);
    // A disabled award shows the standard place title even if it has a name of its own. The prompt
    // to customize goes away as soon as the award has a name or a description.
    const trophy = (
      <>
        <View style={!isFirst && styles.cup}>
          <AwardPicture
            source={Trophies[isAwarded ? key : (`${key}Open` as const)]()}
            size={CUP_SIZES[rank]}
          />
        </View>
        {winner && !isDisabled && (
          <RecipientAvatar
            competition={competition}
            recipient={winner}
            size={isFirst ? 72 : 52}
            style={[styles.frame, { backgroundColor: PlaceColors[rank] }]}
          />
        )}
        <View style={styles.words}>
          {winner && !isDisabled && (
            <Text size={isFirst ? 18 : 14} weight={700} align="center">
              {winner.name}
            </Text>
          )}
          <Text size={12} align="center" color={Colors.DARKGRAY}>
            {(!isDisabled && award?.name) || i18n.s(`UpsertCompetitionAwardOverlay:${key}_place_award`)}
          </Text>
          {isDisabled && (
            <Text size={16} weight={700} align="center" color={Colors.RED}>
              {i18n.s('common:disabled')}
            </Text>
          )}
          {isUserAdmin && !isDisabled && !award?.name && !award?.description && (
            <Text size={12} weight={500} align="center" color={Colors.BLUE}>
              {i18n.s('common:customize')}
            </Text>
          )}
        </View>
      </>
    );
    // The description stays outside the touchable, so pressing a link in it does not also open the
    // editor.
    return (
      <View style={!isFirst && styles.shared}>
        {isUserAdmin ? <Touchable onPress={edit}>{trophy}</Touchable> : trophy}
        {!isDisabled && award?.description ? (
          <View style={styles.words}>
            <Hyperlink size={12} align="center" text={award.description} />
          </View>
        ) : null}
      </View>
    );
  },
);

/**
 * The lower cups share a box as high as the second cup, 98, and stand at its bottom. The third, 78
 * high, thus starts 20 lower but has the same base line.
 */
const styles = StyleSheet.create({
  shared: { flex: 1 },
  cup: { height: scale(CUP_SIZES[1]), justifyContent: 'flex-end' },
  frame: { alignSelf: 'center', marginTop: scale(-14), padding: scale(4), borderRadius: scale(44) },
  words: {
    alignSelf: 'center',
    maxWidth: '100%',
    paddingVertical: scale(4),
    paddingHorizontal: scale(8),
    borderRadius: scale(12),
    backgroundColor: Colors.WHITE,
  },
});
