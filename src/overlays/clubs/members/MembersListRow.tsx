/*
 * Turns each row of the members model into its view: titles, chips, search field, group headings,
 * rows of faces or the message for an empty list. The views get the model itself and read what
 * they need from it, so each follows its own changes. What the viewer types goes back into the
 * model, which builds the rows anew.
 */
import { runInAction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import {
  BaseStyles,
  Colors,
  scale,
  SearchField,
  SectionTitle,
  SvgIcon,
  Text,
  Touchable,
} from '~/components/ui';
import { FaceRow } from '../shared/FaceTile';
import { TextLink } from '../shared/TextLink';
import { openTagMembers } from '../tags/tagExpiry';
import { ClubMembers, type MembersRow } from './ClubMembers';
import { GroupProfileMemberCardComponent } from './GroupProfileMemberCardComponent';
import { GroupProfileMembersSortingComponent } from './GroupProfileMembersSortingComponent';
import { MemberFilters, openClubTags } from './MemberFilters';

const MembersTitle = observer(({ model }: { model: ClubMembers }) => {
  const { group } = model;
  // The same condition by which the model adds the row of chips, so the two must change together.
  // With chips, "all" carries the count; without them the title does, and admins see the
  // invitation to add tags instead.
  const hasChips = model.filters.length > 1;
  const title = i18n.s('groups:members');
  return (
    <View>
      <SectionTitle title={hasChips ? title : `${title} · ${group.counts.members ?? 0}`}>
        <GroupProfileMembersSortingComponent model={model} />
      </SectionTitle>
      {!hasChips && group.user?.isAdmin && (
        <Touchable style={styles.addTags} onPress={() => openClubTags(group)}>
          <Text size={13} style={BaseStyles.flex1}>
            {i18n.s('groups:add_tags_description')}
          </Text>
          <SvgIcon name="ico-plus" size={18} color={Colors.BLUE} />
        </Touchable>
      )}
    </View>
  );
});

/**
 * Under a tag the sentence is put together from two texts with the name of the tag between them,
 * so the spaces around it must come from the texts. The link for adding members needs both a tag
 * and an admin.
 */
const NoMembers = observer(({ model: { group, tag } }: { model: ClubMembers }) => (
  <View style={styles.empty}>
    <Text type="body" color={Colors.DARKGRAY} align="center">
      {tag
        ? `${i18n.s('groups:no_members_tags')}${tag.tag}${i18n.s('groups:no_members_tags_yet')}`
        : i18n.s('groups:no_members')}
    </Text>
    {tag && group.user?.isAdmin && (
      <TextLink
        label={i18n.s('ManageTagOverlay:MoreActionSheet:title')}
        onPress={() => openTagMembers(tag)}
      />
    )}
  </View>
));

/**
 * The row type decides which fields exist: only a heading has a title, and only the rows of faces
 * that reach the default case have members.
 */
export const MembersListRow = observer(({ model, row }: { model: ClubMembers; row: MembersRow }) => {
  switch (row.type) {
    case 'adminsTitle':
      return <SectionTitle title={i18n.s('groups:admins')} />;
    case 'membersTitle':
      return <MembersTitle model={model} />;
    case 'filters':
      return <MemberFilters model={model} />;
    case 'search':
      // The keyword is observable state of the model, so it is written inside an action.
      return (
        <View style={styles.search}>
          <SearchField
            value={model.keyword}
            onChange={(text) => runInAction(() => Object.assign(model, { keyword: text }))}
          />
        </View>
      );
    case 'empty':
      return <NoMembers model={model} />;
    case 'heading':
      // The title comes from the model already translated and with its count.
      return <SectionTitle title={row.title} />;
    default: {
      // Cards get the tag only in the flat members list. Admins stand above the filter and are not
      // narrowed by it, and grouped members are shown without it too.
      const tag = row.type === 'members' && !model.groupBy ? model.tag : undefined;
      return (
        <FaceRow items={row.members}>
          {(member) => (
            <GroupProfileMemberCardComponent
              group={model.group}
              groupUser={member}
              type={row.type}
              activeGroupTag={tag}
            />
          )}
        </FaceRow>
      );
    }
  }
});

const styles = StyleSheet.create({
  addTags: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(8),
    minHeight: 44,
    marginHorizontal: scale(16),
    marginBottom: scale(4),
    paddingHorizontal: scale(12),
    borderRadius: scale(8),
    backgroundColor: Colors.PALEYELLOW,
  },
  search: { paddingHorizontal: scale(16), paddingVertical: scale(6) },
  empty: { alignItems: 'center', padding: scale(24) },
});
