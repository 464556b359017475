import { ContentType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { TeamAvatar } from '~/components/competitions/TeamAvatar';
import { Button, Colors, Image, Images, LinkButton, scale } from '~/components/ui';
import { CelebrationCard, PictureDisc } from '../../CelebrationCard';
import type { CompetitionPaneProps } from '../CompetitionPage';
import { CompetitionEndedPopupType, endedPopupType } from './endedPopupType';

const PODIUM = {
  'first-place': {
    trophy: Images.competitionTrophy,
    ring: Colors.YELLOW,
    message: 'CompetitionDetailEndedModalComponent:completed_competition_first_place',
  },
  'second-place': {
    trophy: Images.silverTrophy,
    ring: '#C9CED8',
    message: 'CompetitionDetailEndedModalComponent:completed_competition_second_place',
  },
  'third-place': {
    trophy: Images.bronzeTrophy,
    ring: '#F1AC87',
    message: 'CompetitionDetailEndedModalComponent:completed_competition_third_place',
  },
};

export const CompetitionDetailEndedModalComponent = observer(
  ({ page, competition }: CompetitionPaneProps) => {
    const type = endedPopupType(competition);
    if (!type) return null;
    const shared = {
      // Its buttons lead to this page's tabs, so it waits while another page is on top.
      visible: page.popup === 'ended' && page.tabs.isOnShow(page.tabs.active),
      title: i18n.s('CompetitionDetailEndedModalComponent:congratulations'),
      onClose: page.closePopup,
    };
    const seeResults = () => {
      page.closePopup();
      page.goTo('results');
    };
    const congratulate = () => {
      page.closePopup();
      page.writePost(ContentType.Announcement);
    };

    if (type === CompetitionEndedPopupType.Admin)
      return (
        <CelebrationCard
          {...shared}
          badge={<PictureDisc picture={Images.trophy()} color={Colors.BLUE} />}
          message={i18n.s('CompetitionDetailEndedModalComponent:completed_competition_admin')}
        >
          <Button
            label={i18n.s('activity:cta.post_congratulations')}
            fullWidth={false}
            onPress={congratulate}
          />
          <LinkButton
            size={14}
            label={i18n.s('activity:cta.see_results')}
            onPress={seeResults}
            style={styles.link}
          />
        </CelebrationCard>
      );

    const { trophy, ring, message } = PODIUM[type];
    const badge = (
      <View style={[styles.ring, { backgroundColor: ring }]}>
        <TeamAvatar competition={competition} team={competition.userTeam} size={110} />
        <Image source={trophy()} resizeMode="contain" loadingDisabled containStyles={styles.trophy} />
      </View>
    );
    return (
      <CelebrationCard {...shared} badge={badge} message={i18n.s(message)}>
        <Button label={i18n.s('activity:cta.see_standings')} fullWidth={false} onPress={seeResults} />
      </CelebrationCard>
    );
  },
);

const styles = StyleSheet.create({
  link: { alignItems: 'center' },
  ring: { padding: scale(5), borderRadius: scale(60) },
  trophy: { position: 'absolute', right: scale(-8), bottom: 0, width: scale(50), height: scale(50) },
});
