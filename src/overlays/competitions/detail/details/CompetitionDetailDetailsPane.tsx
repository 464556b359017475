import { observer } from 'mobx-react-lite';
import { RefreshControl, ScrollView, StyleSheet, View } from 'react-native';
import { verticalScale } from '~/components/ui';
import type { CompetitionPaneProps } from '../CompetitionPage';
import { CompetitionDetailFooterComponent } from '../footer/CompetitionDetailFooterComponent';
import { CompetitionDetailsInformationComponent } from './CompetitionDetailsInformationComponent';
import { CompetitionDetailsMediaComponent } from './CompetitionDetailsMediaComponent';
import { AnnouncementPrompt, ClubSection, NotesSection } from './sections';

export const CompetitionDetailDetailsPane = observer(({ page, competition }: CompetitionPaneProps) => (
  <View style={styles.pane}>
    <ScrollView
      refreshControl={
        <RefreshControl refreshing={page.loader.isRefreshing} onRefresh={() => void page.loader.refresh()} />
      }
      contentContainerStyle={styles.content}
    >
      <CompetitionDetailsMediaComponent competition={competition} />
      <CompetitionDetailsInformationComponent
        competition={competition}
        onShowFormat={() => page.goTo('matches', 'format')}
      />
      <ClubSection competition={competition} />
      <NotesSection competition={competition} />
      {competition.isUserAdmin && !competition.isOver && <AnnouncementPrompt page={page} />}
    </ScrollView>
    <CompetitionDetailFooterComponent page={page} competition={competition} />
  </View>
));

const styles = StyleSheet.create({ pane: { flex: 1 }, content: { paddingBottom: verticalScale(16) } });
