/*
 * Lists the signed-in user's communities in a card, under a heading whose link leads to the page
 * for adding one. The list and the active community come from the stores, and the component
 * observes both, so a change made on another page draws the rows again. A press only posts a
 * route; nothing here changes a membership.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { withoutCountry } from '~/components/communities/communityNames';
import { Card, SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import { SectionHeading } from './SectionHeading';

/** The signed-in user's communities. */
export const AccountCommunities = observer(() => {
  const { filters, user } = stores.states;
  const { navigation } = stores.services;
  return (
    <View>
      <SectionHeading
        title={i18n.s('AccountScreen:communityCenter')}
        link={i18n.s('AccountScreen:add')}
        onPress={() => navigation.post('/overlays/community-center/select/add')}
      />
      <Card style={styles.card}>
        {user.communities.map(({ id, name }, place) => {
          // The active row gets a blue name and blue icons, plus the word for active. If no id
          // matches, all rows stay black.
          const isActive = id === filters.activeCommunityId;
          const color = isActive ? Colors.BLUE : Colors.BLACK;
          return (
            <Touchable
              key={id}
              style={[styles.row, place > 0 && styles.next]}
              onPress={() => navigation.post(`/overlays/communities/${id}`)}
            >
              <SvgIcon name="ico-home" size={20} color={color} />
              <Text type="item" color={color} style={styles.name}>
                {withoutCountry(name)}
              </Text>
              {isActive && (
                <Text size={13} weight={700} color={color}>
                  {i18n.s('AccountScreen:active')}
                </Text>
              )}
              <SvgIcon name="ico-arrow-right" size={15} color={color} />
            </Touchable>
          );
        })}
      </Card>
    </View>
  );
});

/**
 * The divider is the top border of each row but the first, so three communities get two lines and
 * none at the card's edge.
 */
const styles = StyleSheet.create({
  card: {
    marginHorizontal: scale(12),
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    minHeight: scale(52),
    paddingHorizontal: scale(14),
  },
  next: { borderTopWidth: 1, borderTopColor: Colors.WHITEGRAY },
  name: { flex: 1 },
});
