/*
 * Shows the members pane of a club behind a loader, with a footer that stays outside the loading
 * state. The loader gets its data through the page, and the group it fills is then read straight
 * from the store object, so the render function takes no argument from the loader. An external
 * club gets the list of followers, any other the full members list.
 */
import { DenormalizedGroupScope } from 'contract';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { View } from 'react-native';
import { Loader } from '~/common/loading';
import { LoaderPane } from '~/components/loading';
import { BaseStyles, Bone, scale, Skeleton } from '~/components/ui';
import type { ClubPaneProps } from '../ClubPage';
import { ClubUserFooter } from '../footer/ClubUserFooter';
import { useRefresh } from '../useRefresh';
import { GroupProfileMembersComponent } from './GroupProfileMembersComponent';
import { GroupUsersFollowers } from './GroupUsersFollowers';
import { loadClubMembers } from './loadClubMembers';

/**
 * Three placeholder faces, each a square with a name bar below.
 */
const skeleton = (
  <Skeleton style={[BaseStyles.flexRow, BaseStyles.p16, { gap: scale(24) }]}>
    {[0, 1, 2].map((place) => (
      <View key={place}>
        <Bone width={60} height={60} />
        <Bone width={60} height={11} style={BaseStyles.mt8} />
      </View>
    ))}
  </Skeleton>
);

/** The members, or the followers of an outside club, above the user's own footer. */
export const ClubDetailMembers = observer(({ page, group }: ClubPaneProps) => {
  // Other loads cache a few memberships, which must not be mistaken for the whole list.
  const [loader] = useState(
    () =>
      new Loader({
        // The state initialiser runs once per mount, so the loader keeps the page and group of the
        // first render.
        load: () => loadClubMembers(page),
        // The hash for the Users scope is the sign that the whole list has arrived. Without it the
        // answer is undefined, even if some users are already in the group.
        cached: () => (DenormalizedGroupScope.Users in group.hashes ? group : undefined),
      }),
  );
  // A refresh goes through the same loader as the first load, so both share one state.
  useRefresh({ page, group }, loader.load);
  return (
    <>
      <LoaderPane loader={loader} skeleton={skeleton}>
        {() =>
          group.isExternal ? (
            <GroupUsersFollowers group={group} />
          ) : (
            <GroupProfileMembersComponent group={group} />
          )
        }
      </LoaderPane>
      <ClubUserFooter group={group} place="members" />
    </>
  );
});
