/*
 * Lists up to three cards that lead to adding sports, finding a club and finding a game. Whether
 * the user has sports decides both the number of cards and which button stands out. The layout of
 * a card is shared, and each card passes in its own buttons.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { Button, Card, SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';

/**
 * Returns a press handler instead of navigating at once. The handlers below are made once, when
 * the module loads, so they stay the same between renders.
 */
const open = (uri: string, data?: object) => () => void stores.services.navigation.post(uri, data);
const onAddSports = open('/overlays/manage-sports/account');
const onFindClubs = open('/screens/discover/clubs');
const onEnterClubCode = open('/overlays/onboard/club-code', { no_skip: true });
const onFindGames = open('/screens/discover/meets');

/** Suggested first steps for a user without activities. The first remaining step is blue. */
export const SuggestedHome = observer(() => {
  // With sports, the first card goes and the club button turns from outlined to solid blue.
  // Without them, that button stays outlined, so that it doesn't compete with the first card's.
  const hasSports = stores.states.user.sports.length > 0;
  return (
    <View style={styles.page}>
      {!hasSports && (
        <Suggestion
          icon="ico-victory"
          color={Colors.YELLOW}
          title={i18n.s('common:add_sports.question')}
          text={i18n.s('common:add_sports.description')}
        >
          <Button size="sm" label={i18n.s('common:add_sports')} onPress={onAddSports} />
        </Suggestion>
      )}
      <Suggestion
        icon="ico-home"
        color={Colors.GREEN}
        title={i18n.s('HomeScreenBanners:join_club.title')}
        text={i18n.s('HomeScreenBanners:join_club.description')}
      >
        <Button
          size="sm"
          type={hasSports ? 'blue' : 'blue-stroke'}
          label={i18n.s('common:find_groups')}
          onPress={onFindClubs}
        />
        <Touchable role="link" style={styles.link} onPress={onEnterClubCode}>
          <Text size={13} weight={700} color={Colors.BLUE}>
            {i18n.s('groups:enter_club_code')}
          </Text>
        </Touchable>
      </Suggestion>
      <Suggestion
        icon="ico-calendar"
        color={Colors.PALEBLUE}
        title={i18n.s('common:join_game')}
        text={i18n.s('common:join_game.description')}
      >
        <Button size="sm" type="blue-stroke" label={i18n.s('common:find_game')} onPress={onFindGames} />
      </Suggestion>
    </View>
  );
});

interface SuggestionProps {
  icon: IconName;
  /**
   * The background of the disc behind the icon, not the colour of the icon itself.
   */
  color: string;
  title: string;
  text: string;
  /**
   * The card's actions, placed in a row below the text.
   */
  children: ReactNode;
}

/**
 * The disc has a fixed size and the words take the remaining width, so long texts wrap beside the
 * icon and not under it.
 */
const Suggestion = ({ icon, color, title, text, children }: SuggestionProps) => (
  <Card style={styles.card}>
    <View style={[styles.disc, { backgroundColor: color }]}>
      <SvgIcon name={icon} size={22} />
    </View>
    <View style={styles.words}>
      <Text type="section" role="heading">
        {title}
      </Text>
      <Text type="body" size={13} color={Colors.DARKGRAY}>
        {text}
      </Text>
      <View style={styles.actions}>{children}</View>
    </View>
  </Card>
);

/**
 * The actions wrap, since a translated button and link may not fit side by side; `rowGap` then
 * separates the lines. The link's minimum height gives its small text a larger area to press.
 */
const styles = StyleSheet.create({
  page: { gap: verticalScale(12), padding: scale(12), paddingTop: verticalScale(14) },
  card: { flexDirection: 'row', gap: scale(12), padding: scale(14) },
  disc: {
    width: scale(44),
    height: scale(44),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(22),
  },
  words: { flex: 1 },
  actions: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: scale(16),
    rowGap: scale(6),
    marginTop: verticalScale(10),
  },
  link: { minHeight: scale(38), justifyContent: 'center' },
});
