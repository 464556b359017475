import { ContentChannelType, ContentType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { CommonContentEmptyView, ContentPostList } from '~/components/content';
import { FloatingButton, scale } from '~/components/ui';
import type { CompetitionPaneProps } from '../CompetitionPage';

export const CompetitionForumComponent = observer(({ page, competition }: CompetitionPaneProps) => (
  <View style={styles.pane}>
    <ContentPostList
      type={ContentChannelType.Competition}
      competitionId={competition.id}
      ListEmptyComponent={<CommonContentEmptyView text={i18n.s('content:no_discussion')} />}
    />
    <FloatingButton
      icon="ico-write"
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
  write: { bottom: scale(24) },
});
