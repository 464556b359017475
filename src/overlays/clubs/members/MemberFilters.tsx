/*
 * Shows the filters of the members model as a bar of chips that scrolls sideways, exactly one of
 * them chosen. A tap only tells the model, which then changes the rows of the list around this
 * bar. Admins also get a button at the end that leads to the club's tags.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseStyles, ChoicePill, Colors, IconButton, scale, SideScroll } from '~/components/ui';
import stores from '~/stores';
import type { Group } from '~/stores/groups';
import { ClubMembers } from './ClubMembers';

/**
 * Also used by the title of the members list, which offers the same page while there are no chips.
 */
export const openClubTags = ({ id }: Group) =>
  void stores.services.navigation.post(`/overlays/groups/tags/${id}`);

/** The chips above the members: requests, invitations, all, and the club's tags. */
export const MemberFilters = observer(({ model }: { model: ClubMembers }) => {
  // The chosen chip follows the active filter and not the last tap, so "all" lights up when the
  // chosen chip disappears.
  const { filters, tagActive, group } = model;
  // A chip with a count of 0 shows its label alone, while 3 gives "label · 3". Requests stand out
  // in yellow.
  return (
    <View style={styles.bar}>
      <SideScroll
        role="radiogroup"
        aria-label={i18n.s('groups:members')}
        contentContainerStyle={styles.chips}
      >
        {filters.map(({ id, label, count }) => (
          <ChoicePill
            key={id}
            label={count ? `${label} · ${count}` : label}
            isChosen={id === tagActive}
            style={id === 'needReview' && styles.requests}
            onPress={() => model.selectFilter(id)}
          />
        ))}
      </SideScroll>
      {group.user?.isAdmin && (
        <IconButton
          icon={group.tags.length ? 'ico-more' : 'ico-plus'}
          color={Colors.BLUE}
          label={i18n.s('groups:manage_tags')}
          onPress={() => openClubTags(group)}
          style={BaseStyles.mr6}
        />
      )}
    </View>
  );
});

/**
 * The white background matters because the bar sticks to the top and the faces scroll beneath it.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', backgroundColor: Colors.WHITE },
  chips: { gap: scale(8), paddingHorizontal: scale(16), paddingVertical: scale(6) },
  requests: { borderColor: Colors.YELLOW, backgroundColor: Colors.YELLOW },
});
