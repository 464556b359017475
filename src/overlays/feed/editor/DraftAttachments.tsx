import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { ContentAttachments } from '~/components/content/ContentAttachments';
import { FOLDED_OPTIONS } from '~/components/content/poll/Poll';
import { pollStyles } from '~/components/content/poll/pollStyles';
import {
  Colors,
  IconButton,
  Image,
  Media,
  scale,
  SideScroll,
  SvgIcon,
  Text,
  Touchable,
} from '~/components/ui';
import stores from '~/stores';
import type { PostDraft } from './PostDraft';
import { editPoll } from './toolbarActions';

interface Props {
  draft: PostDraft;
}

/** What the post will carry, below its body: the poll, the cards and the photos. */
export const DraftAttachments = observer(({ draft }: Props) => (
  <View style={styles.block}>
    <PollPreview draft={draft} />
    <ContentAttachments
      attachments={draft.attachments.reverse()}
      allowDelete
      onDeleteAttachment={draft.detach}
    />
    <PhotoStrip draft={draft} />
  </View>
));

const PollPreview = observer(({ draft }: Props) => {
  if (!draft.poll?.options.length) return null;
  const title = i18n.s('common:poll');
  return (
    <View>
      <View style={styles.heading}>
        <Text size={14} weight={700}>
          {title}
        </Text>
        <IconButton
          icon="ico-trash"
          size={18}
          color={Colors.RED}
          label={`${i18n.s('common:remove')}: ${title}`}
          onPress={() => (draft.poll = null)}
        />
      </View>
      <Touchable onPress={() => editPoll(draft)} style={pollStyles.list}>
        {draft.poll.options.slice(0, FOLDED_OPTIONS).map(({ answer }, index) => (
          <View key={index} style={pollStyles.box}>
            <View style={pollStyles.circle} />
            <Text size={14} style={pollStyles.answer}>
              {answer}
            </Text>
          </View>
        ))}
      </Touchable>
    </View>
  );
});

const PhotoStrip = observer(({ draft }: Props) => {
  const { photos, uploadedPhotos } = draft;
  if (!photos.length && !uploadedPhotos.length) return null;
  const open = (initial_id: string) => {
    const images = photos.map(({ uri }) => uri);
    const attachments = uploadedPhotos.map(({ reference }) => reference);
    void stores.services.navigation.post('/overlays/media-light-box', {
      localImagesAndAttachments: { images, attachments },
      initial_id,
    });
  };
  return (
    <SideScroll contentContainerStyle={styles.strip}>
      {photos.map((photo, index) => (
        <Photo
          key={index}
          number={index + 1}
          onPress={() => open(photo.uri)}
          onDelete={() => (draft.photos = photos.filter((other) => other !== photo))}
        >
          <Image source={photo.uri} resizeMode="cover" loadingDisabled containStyles={styles.photo} />
        </Photo>
      ))}
      {uploadedPhotos.map((photo, index) => (
        <Photo
          key={photo.reference}
          number={photos.length + index + 1}
          onPress={() => open(photo.reference)}
          onDelete={() => draft.detach(photo)}
        >
          <Media id={photo.reference} size="md" resizeMode="cover" style={styles.photo} />
        </Photo>
      ))}
    </SideScroll>
  );
});

interface PhotoProps {
  number: number;
  onPress: () => void;
  onDelete: () => void;
  children: ReactNode;
}

function Photo({ number, onPress, onDelete, children }: PhotoProps) {
  const label = `${i18n.s('common:image')} ${number}`;
  return (
    <View>
      <Touchable aria-label={label} onPress={onPress}>
        {children}
      </Touchable>
      <Touchable aria-label={`${i18n.s('common:remove')}: ${label}`} onPress={onDelete} style={styles.bin}>
        <SvgIcon name="ico-trash" size={16} color={Colors.RED} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: scale(14) },
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginRight: scale(-12),
  },
  strip: { gap: scale(8) },
  photo: { width: scale(192), height: scale(120), overflow: 'hidden', borderRadius: scale(12) },
  bin: {
    position: 'absolute',
    top: scale(8),
    right: scale(8),
    padding: scale(8),
    borderRadius: scale(16),
    backgroundColor: Colors.WHITE,
  },
});
