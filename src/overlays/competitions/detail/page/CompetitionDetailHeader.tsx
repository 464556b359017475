import { CompetitionPrivacy } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { statusLine } from '~/components/competitions/status';
import { BackButton, Colors, IconButton, scale, SvgIcon, Text, TopSpace } from '~/components/ui';
import { PageAnnouncement } from '~/components/ui/text/announce';
import type { CompetitionPaneProps } from '../CompetitionPage';
import { showCompetitionMenu } from './showCompetitionMenu';

export const CompetitionDetailHeader = observer(
  ({ page, competition, onBack }: CompetitionPaneProps & { onBack: () => void }) => {
    const status = statusLine(competition);
    return (
      <View>
        <PageAnnouncement title={competition.name} />
        <TopSpace extraSpace={4} />
        <View style={styles.row}>
          <BackButton onPress={onBack} />
          <View style={styles.middle}>
            {status && (
              <View role="status" style={styles.line}>
                <View style={[styles.dot, { backgroundColor: status.color }]} />
                <Text size={11} align="center" style={styles.shrinks}>
                  {status.text}
                </Text>
              </View>
            )}
            <View style={styles.line}>
              <Text
                type="header"
                size={16}
                align="center"
                numberOfLines={2}
                role="heading"
                style={styles.shrinks}
              >
                {competition.name}
              </Text>
              {competition.privacy === CompetitionPrivacy.Private && (
                <View accessible role="img" aria-label={i18n.s('common:private')}>
                  <SvgIcon name="ico-lock" size={13} color={Colors.BLUE} />
                </View>
              )}
            </View>
          </View>
          <IconButton
            icon="ico-menu"
            label={i18n.s('CompetitionDetailOverlay:menu')}
            onPress={() => showCompetitionMenu(competition, page.openJoinModal)}
          />
        </View>
      </View>
    );
  },
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: scale(6) },
  middle: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: scale(5) },
  dot: { width: scale(6), height: scale(6), borderRadius: scale(3) },
  shrinks: { flexShrink: 1 },
});
