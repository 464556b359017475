/*
 * Shows a card for each of the user's sports, or an empty state that invites the user to add one.
 * Both variants lead to the same route through onAddSport. As an observer of the user store, it
 * switches between them when the list gets its first entry or loses its last.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { PlayerProfileSportCard } from '~/components/players/PlayerProfileSportCard';
import { Card, EmptyState, Images } from '~/components/ui';
import stores from '~/stores';
import { SectionHeading } from './SectionHeading';

/** The signed-in user's sports. */
export const AccountSports = observer(() => {
  const { userId, sports } = stores.states.user;
  const onAddSport = () => stores.services.navigation.post('/overlays/manage-sports/account');
  // The section heading is left out here, since the empty state brings its own title and its own
  // button for adding.
  if (!sports.length)
    return (
      <Card style={styles.card}>
        <EmptyState
          picture={Images.sports()}
          title={i18n.s('common:add_sports.question')}
          text={i18n.s('common:add_sports.description')}
          action={{ label: i18n.s('common:add_sports'), onPress: onAddSport }}
        />
      </Card>
    );
  // The assertion on userId below relies on the check above: a user who has sports is taken to
  // have an id too.
  return (
    <View>
      <SectionHeading
        title={i18n.s('AccountScreen:sports')}
        link={i18n.s('AccountScreen:addSport')}
        onPress={onAddSport}
      />
      <View style={styles.cards}>
        {sports.map(({ id }) => (
          <PlayerProfileSportCard key={id} userId={userId!} sportId={id} />
        ))}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  cards: { gap: verticalScale(12), paddingHorizontal: scale(12) },
  card: {
    marginTop: verticalScale(14),
    marginHorizontal: scale(12),
  },
});
