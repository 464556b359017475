/*
 * Shows the signed-in user's posts under a header whose button leads to choosing a channel for a
 * new post. The list does its own loading. The screen holds only a ref to it, through which
 * becoming active asks the mounted list to catch up.
 */
import { createRef } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseScreen } from '~/components/base';
import { CommonContentEmptyView, ContentPostList } from '~/components/content';
import { Colors, ScreenHeader, Text, Touchable } from '~/components/ui';

/** The community tab: the signed-in user's feed. */
export default class FeedScreen extends BaseScreen {
  private readonly list = createRef<ContentPostList>();

  /**
   * The ref is null until the list is mounted, and an activation before that does nothing.
   */
  override async onActive(): Promise<void> {
    await this.list.current?.loadOnReturn();
  }

  /**
   * `void` drops the result of the navigation call, so the press handler returns nothing.
   */
  private readonly writePost = () =>
    void this.stores.services.navigation.post('/overlays/select-content-channel');

  override template() {
    return (
      <View style={styles.page}>
        <ScreenHeader
          title={i18n.s('common:community')}
          titleComponent={
            <Touchable onPress={this.writePost} style={styles.write}>
              <Text size={14} weight={700} color={Colors.BLUE}>
                {i18n.s('content:write_post')}
              </Text>
            </Touchable>
          }
        />
        <ContentPostList
          ref={this.list}
          userId={this.stores.states.user.userId}
          alwaysShowChannelInfo
          ListEmptyComponent={<CommonContentEmptyView text={i18n.s('content:no_discussion')} />}
        />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
  write: { marginLeft: 'auto', paddingHorizontal: 8 },
});
