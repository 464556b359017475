import { ContentChannelType, ContentType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { CommonContentEmptyView, ContentPostList } from '~/components/content';
import { Colors, IconButton, scale } from '~/components/ui';
import type { CompetitionPaneProps } from '../CompetitionPage';

export const CompetitionForumComponent = observer(({ page, competition }: CompetitionPaneProps) => (
  <View style={styles.pane}>
    <ContentPostList
      type={ContentChannelType.Competition}
      competitionId={competition.id}
      ListEmptyComponent={<CommonContentEmptyView text={i18n.s('content:no_discussion')} />}
    />
    <IconButton
      icon="ico-write"
      size={24}
      color={Colors.WHITE}
      label={i18n.s('CompetitionDetailOverlay:write_post')}
      onPress={() =>
        page.writePost(competition.isUserAdmin ? ContentType.Announcement : ContentType.Question)
      }
      style={styles.write}
    />
  </View>
));

const styles = StyleSheet.create({
  pane: { flex: 1 },
  write: {
    position: 'absolute',
    right: scale(16),
    bottom: scale(24),
    width: scale(56),
    height: scale(56),
    borderRadius: scale(28),
    backgroundColor: Colors.BLUE,
  },
});
