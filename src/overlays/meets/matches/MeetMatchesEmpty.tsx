/*
 * Fills the matches tab while a meet has no matches, with a picture, a prompt and the next step
 * open to this user. Pulling down refreshes through the loader passed in. The result is not read
 * here: the parent looks at the meet's matches and replaces this pane once there are some.
 */
import { observer } from 'mobx-react-lite';
import { RefreshControl, ScrollView, StyleSheet } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { scale, verticalScale } from '~/common/scaling';
import { Button, Image, Images, LinkButton, Text } from '~/components/ui';
import type { Meet } from '~/stores/meets';
import { openGenerator, openMatchEditor } from './links';

interface Props {
  meet: Meet;
  /**
   * Typed as unknown because only its refreshing state and its refresh call are used.
   */
  loader: Loader<unknown>;
}

/**
 * Those who can manage matches may generate them or create one by hand. Everybody else, including
 * a user who is not a participant, gets the hint to ask the host.
 */
export const MeetMatchesEmpty = observer(({ meet, loader }: Props) => (
  <ScrollView
    contentContainerStyle={styles.content}
    refreshControl={
      <RefreshControl refreshing={loader.isRefreshing} onRefresh={() => void loader.refresh()} />
    }
  >
    <Image
      source={Images.addmatch()}
      loadingDisabled
      aria-hidden
      resizeMode="contain"
      style={styles.picture}
    />
    <Text size={22} weight={800} role="heading" align="center">
      {i18n.s('MeetMatches:title')}
    </Text>
    <Text type="body" align="center" color={Colors.DARKGRAY} style={styles.prompt}>
      {i18n.s('MeetMatches:prompt')}
    </Text>
    {meet.userParticipant?.canManageMatches ? (
      <>
        <Button
          size="sm"
          label={i18n.s('MeetMatches:generate_matches')}
          onPress={() => openGenerator(meet)}
        />
        <LinkButton
          size={14}
          label={i18n.s('MeetMatches:create_custom')}
          onPress={() => openMatchEditor(meet)}
        />
      </>
    ) : (
      <Text size={14} weight={700} align="center" color={Colors.RED}>
        {i18n.s('MeetMatches:ask_host')}
      </Text>
    )}
  </ScrollView>
));

/**
 * The content grows to the full height of the scroll view, without which there would be no spare
 * room to center it in; taller content still scrolls.
 */
const styles = StyleSheet.create({
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: verticalScale(6),
    padding: scale(24),
  },
  picture: { width: scale(190), height: scale(150) },
  prompt: { marginBottom: verticalScale(10) },
});
