/*
 * Edits a club's name, link, level and description in one form, with a separate path for the
 * community. Typing in the link field filters the text, puts it in the form and starts a check
 * whose verdict is shown below the field and can block the button. Saving sends the form's
 * changes; a refused link goes back into the same verdict, and success closes the page.
 */
import { isSlug, MAX_LENGTH } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Form, RadioGroup } from '~/components/forms';
import { SlugCheck } from '~/components/forms/SlugCheck';
import { SlugVerdict } from '~/components/forms/SlugVerdict';
import {
  BaseStyles,
  Colors,
  scale,
  SvgIcon,
  Text,
  TextField,
  Touchable,
  verticalScale,
} from '~/components/ui';
import { failureText } from '~/stores/base/failureText';
import type { Group } from '~/stores/groups';
import { ClubAdminOverlay } from '../ClubAdminOverlay';
import { levelOptions } from '../options';
import { SettingsPane, UpdateButton } from './SettingsPane';
import { SlugField } from './SlugField';

const SLUG_TEXTS = {
  free: 'GroupSettings:slug_good_to_go',
  taken: 'GroupSettings:slug_already_taken',
  impossible: 'UpdateProfileOverlay:username_impossible',
};

/** Edits what others see of the club. The community is saved as soon as it is chosen, the rest by the button. */
export default class ClubSettingsProfile extends ClubAdminOverlay {
  /**
   * Read once, so it stays the link the page was opened with. The check, the form's start value
   * and the test for a removed link all compare against it, and the fields below need it set
   * first.
   */
  private readonly savedSlug = this.club?.slug ?? '';
  /**
   * The second function tells a club found under the link from this one, so that its own link need
   * not count as taken.
   */
  private readonly check = new SlugCheck(
    () => this.savedSlug,
    ({ group_id }) => group_id === this.groupId,
  );

  private readonly form = new Form({
    initial: {
      name: this.club?.name ?? '',
      slug: this.savedSlug,
      description: this.club?.description ?? '',
      sportLevelId: this.club?.sportLevelId ?? null,
    },
    // Failures are reported by `onFailure` below.
    save: (_, changes) => this.stores.services.groups.updateSettings(this.groupId, changes, { silent: true }),
    onFailure: (response) => {
      // A 409 is a conflict: the link may have been free when checked and gone by the time of the
      // save. It is shown at the field, where it can be changed, and not as a general error.
      if (response.status === 409) this.check.verdict = 'taken';
      else this.stores.services.app.ui.indicateError(failureText(response));
    },
    onSuccess: () => this.close(),
  });

  /**
   * Ends the check together with the overlay, so none goes on for a page that is gone.
   */
  override async destroy() {
    this.check.stop();
  }

  /** Drops what would change the meaning of the club's link, such as "?" and "/". */
  private readonly onChangeSlug = (text: string) => {
    // `Array.from` splits by whole characters, so an emoji is tested once and not as two halves.
    // 'my/club?' becomes 'myclub'.
    const slug = Array.from(text).filter(isSlug).join('');
    this.form.set({ slug });
    // Gets the filtered text, the same as the form, so the verdict is about what would be saved.
    this.check.check(slug);
  };

  /**
   * The picker gets the current community to mark and `save` to call with the new one. The form
   * takes no part, so a choice made here holds even if the page is then left without pressing the
   * button.
   */
  private changeCommunity({ communityId: selectedCommunityId }: Group) {
    const { app, groups, navigation } = this.stores.services;
    const save = async (communityId: number) => {
      const { isSuccess } = await groups.updateCommunityId(this.groupId, communityId);
      if (isSuccess) app.ui.indicate(i18n.s('groups:community_updated'));
    };
    return navigation.post('/overlays/community-center/select/update-group', { selectedCommunityId }, save);
  }

  protected override renderClub(club: Group) {
    const { form, check } = this;
    const { name, slug } = form.values;
    // A club that never had a link may stay without one, but an existing link can't be removed:
    // clearing 'tigers' blocks the save, while an empty field that began empty does not.
    const lacksSlug = !slug && this.savedSlug !== '';
    // A name of spaces alone counts as missing. The button also waits while a check is pending, so
    // a link can't be saved before its verdict.
    const isBlocked = !name.trim() || lacksSlug || check.isPending || check.isRefused;
    return (
      <SettingsPane
        title={i18n.s('GroupSettings:panes.profile')}
        onBack={this.close}
        footer={<UpdateButton form={form} isBlocked={isBlocked} />}
      >
        <View style={styles.field}>
          <Text size={13} weight={700}>
            {i18n.s('common:community')}
          </Text>
          <Touchable onPress={() => this.changeCommunity(club)} style={styles.community}>
            <SvgIcon name="ico-home" size={18} color={Colors.BLUE} />
            <Text size={14} style={BaseStyles.flex1}>
              {club.community?.name}
            </Text>
            <SvgIcon name="ico-arrow-right" size={14} color={Colors.MEDIUMGRAY} />
          </Touchable>
        </View>
        <RadioGroup
          label={i18n.s('common:sport_level')}
          options={levelOptions(club.sport)}
          {...form.field('sportLevelId')}
        />
        <TextField
          label={i18n.s('GroupSettings:club_name')}
          placeholder={i18n.s('GroupSettings:enter_club_name')}
          maxLength={MAX_LENGTH.clubName}
          {...form.text('name')}
          hasError={!name.trim()}
        />
        <SlugField value={slug} hasError={lacksSlug || check.isRefused} onChangeText={this.onChangeSlug} />
        <SlugVerdict check={check} texts={SLUG_TEXTS} />
        <TextField
          multiline
          label={i18n.s('common:description')}
          placeholder={i18n.s('GroupSettings:enter_club_description')}
          maxLength={MAX_LENGTH.text}
          {...form.text('description')}
          style={styles.description}
        />
      </SettingsPane>
    );
  }
}

const styles = StyleSheet.create({
  field: { gap: verticalScale(6), marginBottom: verticalScale(14) },
  community: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(8),
    padding: scale(12),
    borderWidth: scale(1.5),
    borderRadius: scale(8),
    borderColor: Colors.DARKGRAY,
  },
  description: { minHeight: scale(140) },
});
