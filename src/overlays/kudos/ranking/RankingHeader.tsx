/*
 * Draws the green top of the ranking page: back button, community switch, the sport's icon with
 * the title, and a link to the explanation. Sport, title and the way back come from the page,
 * while the community name is read from the filters store. The switch only navigates. Once another
 * community is active, the store changes, which renders the name anew here and makes the page
 * reload its rankings.
 */
import type { Sport } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import {
  BackButton,
  Colors,
  scale,
  SPORT_ICON_MAP,
  SvgIcon,
  Text,
  TopSpace,
  Touchable,
  verticalScale,
} from '~/components/ui';
import stores from '~/stores';
import { DropdownButton } from '../DropdownButton';

interface Props {
  sport: Sport;
  title: string;
  onBack: () => void;
}

const switchCommunity = () => void stores.services.navigation.post('/overlays/active-community/switch');
const explain = () =>
  void stores.services.navigation.post('/overlays/help/FAQ', { slug: 'community/street_cred_explanation' });

/**
 * Has to be an observer, since the community name can change while the header is on screen and no
 * prop announces it.
 */
export const RankingHeader = observer(({ sport, title, onBack }: Props) => (
  <View style={styles.header}>
    <TopSpace extraSpace={6} color={Colors.GREEN} />
    <View style={styles.bar}>
      <BackButton onPress={onBack} />
      <DropdownButton onPress={switchCommunity}>
        <SvgIcon name="ico-map-pin" size={14} />
        <Text size={13} weight={700}>
          {stores.states.filters.shortCommunityName}
        </Text>
      </DropdownButton>
    </View>
    <View style={styles.words}>
      <View style={styles.title}>
        <SvgIcon name={SPORT_ICON_MAP[sport.key]} size={28} />
        <Text size={24} weight={800} role="heading" style={styles.name}>
          {title}
        </Text>
      </View>
      <Text type="body">{i18n.s('KudoCredLeaderboardSummaryOverlay:description')}</Text>
      <Touchable role="link" onPress={explain} style={styles.link}>
        <Text size={14} weight={700} style={styles.underlined}>
          {i18n.s('common:learn_more')}
        </Text>
      </Touchable>
    </View>
  </View>
));

/**
 * `name` takes the width beside the icon, so a long title wraps instead of running off the screen.
 * `link` hugs its text, as a stretched one would react to presses across the whole row.
 */
const styles = StyleSheet.create({
  header: { paddingBottom: verticalScale(14), backgroundColor: Colors.GREEN },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingLeft: scale(6),
    paddingRight: scale(16),
  },
  words: { gap: scale(2), paddingHorizontal: scale(16) },
  title: { flexDirection: 'row', alignItems: 'center', gap: scale(8) },
  name: { flex: 1 },
  link: { alignSelf: 'flex-start' },
  underlined: { textDecorationLine: 'underline' },
});
