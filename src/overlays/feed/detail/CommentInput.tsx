import { MAX_LENGTH } from 'contract';
import { observer } from 'mobx-react-lite';
import { ActivityIndicator, Platform, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { fieldFontScale, safeBottomSpace } from '~/common/scaling';
import { formWithDraft } from '~/components/forms';
import { Colors, IconButton, Image, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import { BottomSheetTextInput } from '~/components/ui/sheets';
import { face } from '~/components/ui/text/typeface';
import stores from '~/stores';
import { GrowingInput } from '../GrowingInput';
import type { CommentDraft } from './CommentDraft';

/** The sheet keeps its own input above the keyboard of a phone. */
const Input = Platform.OS === 'web' ? undefined : BottomSheetTextInput;
const PHOTO = { quality: 0.8, maxWidth: 480, maxHeight: 480, selectionLimit: 1 };

interface Props {
  draft: CommentDraft;
  onPosted: () => void;
}

/** The reply box below the comments, or who can comment if this user can't. */
export const CommentInput = observer((props: Props) => {
  const feed = props.draft.post.sourceChannel;
  if (!feed || feed.isAbleToComment) return <ReplyBox {...props} />;
  return (
    <View style={[styles.row, styles.closed]}>
      <Text type="note" align="center">
        {i18n.s(`content:comment.${feed.isMuted ? 'muted' : 'members_only'}`, { name: feed.title })}
      </Text>
    </View>
  );
});

/** A text, and at most one photo. */
const ReplyBox = observer(({ draft, onPosted }: Props) => {
  const { app, navigation } = stores.services;
  const pickPhoto = () =>
    app.ui.showMediaPicker(
      { title: i18n.s('CoachDetailInfoComponent:upload_photo_title'), ...PHOTO },
      (photos) => (draft.photos = photos),
    );
  const send = async () => {
    await draft.send.run();
    onPosted();
  };
  return (
    <View {...(!draft.isEmpty && formWithDraft)} style={styles.row}>
      <IconButton
        icon="ico-adding-image"
        label={i18n.s('common:image')}
        color={Colors.DARKGRAY}
        onPress={pickPhoto}
      />
      <View style={styles.column}>
        {draft.photos.map(({ uri }) => (
          <View key={uri} style={styles.photo}>
            <Touchable
              aria-label={`${i18n.s('common:image')} 1`}
              onPress={() =>
                navigation.post('/overlays/media-light-box', { localImages: [uri], initial_id: uri })
              }
            >
              <Image source={uri} loadingDisabled containStyles={[styles.photo, styles.rounded]} />
            </Touchable>
            <Touchable
              aria-label={i18n.s('common:remove')}
              onPress={() => (draft.photos = [])}
              style={styles.remove}
            >
              <SvgIcon name="ico-cancel" size={10} />
            </Touchable>
          </View>
        ))}
        <View style={styles.field}>
          <GrowingInput
            Input={Input}
            value={draft.text}
            maxLength={MAX_LENGTH.text}
            onChangeText={(text) => (draft.text = text)}
            placeholder={`${i18n.s('common:write_reply')}…`}
            maxHeight={scale(110)}
            style={styles.text}
          />
        </View>
      </View>
      <View style={styles.send}>
        {draft.send.isBusy && <ActivityIndicator color={Colors.BLUE} aria-label={i18n.s('kit:loading')} />}
        {!draft.send.isBusy && !draft.isEmpty && (
          <IconButton
            icon="ico-send-fill"
            size={24}
            label={i18n.s('common:send')}
            color={Colors.BLUE}
            onPress={send}
          />
        )}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    paddingTop: scale(10),
    paddingBottom: scale(10) + safeBottomSpace,
    paddingHorizontal: scale(6),
    borderTopWidth: 1,
    borderTopColor: Colors.WHITEGRAY,
  },
  closed: { justifyContent: 'center', paddingHorizontal: scale(16) },
  column: { flex: 1, gap: scale(8) },
  photo: { width: scale(70), height: scale(70) },
  rounded: { overflow: 'hidden', borderRadius: scale(8) },
  remove: {
    position: 'absolute',
    top: scale(-5),
    right: scale(-5),
    padding: scale(4),
    borderRadius: scale(9),
    backgroundColor: Colors.LIGHTERGRAY,
  },
  field: { borderWidth: scale(1.2), borderRadius: scale(14), borderColor: Colors.LIGHTGRAY },
  text: {
    paddingVertical: scale(10),
    paddingHorizontal: scale(12),
    fontFamily: face(500),
    fontSize: fieldFontScale(14),
    lineHeight: fieldFontScale(14) * 1.43,
  },
  send: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
