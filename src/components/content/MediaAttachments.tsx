import { ContentAttachmentType } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, Media, scale, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { Content } from '~/stores/content';

const MOST_TILES = 3;

export const photoIdsOf = ({ attachments }: Content): string[] =>
  attachments
    .filter(({ typeId }) => typeId === ContentAttachmentType.Media)
    .map(({ reference }) => reference);

interface Props {
  ids: readonly string[];
  /** The share of the row that the tiles take together, in percent. */
  baseSize?: number;
}

/** The photos of a post or comment: up to three tiles, the last with the count of the rest. */
export function MediaAttachments({ ids, baseSize = 100 }: Props) {
  const shown = ids.slice(0, MOST_TILES);
  if (!shown.length) return null;
  const isSingle = shown.length === 1;
  const hidden = ids.length - shown.length;
  const tile = {
    width: `${baseSize / shown.length - (isSingle ? 0 : 1)}%`,
    aspectRatio: isSingle ? 1.35 : 1,
  } as const;
  return (
    <View style={styles.row}>
      {shown.map((id, index) => {
        const more = hidden > 0 && index === MOST_TILES - 1 ? `+${hidden}` : '';
        return (
          <Touchable
            key={id}
            aria-label={`${i18n.s('common:image')} ${index + 1} ${more}`.trim()}
            onPress={() =>
              stores.services.navigation.post('/overlays/media-light-box', { ids, initial_id: id })
            }
            style={[styles.tile, tile]}
          >
            <Media id={id} size="md" resizeMode="cover" style={styles.photo} />
            {more ? (
              <View style={[styles.photo, styles.veil]}>
                <Text size={18} weight={700} color={Colors.WHITE}>
                  {more}
                </Text>
              </View>
            ) : null}
          </Touchable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  tile: { overflow: 'hidden', borderRadius: scale(8) },
  photo: { position: 'absolute', width: '100%', height: '100%' },
  veil: { alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(17,17,17,0.5)' },
});
