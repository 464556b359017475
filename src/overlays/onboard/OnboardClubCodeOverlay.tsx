/*
 * Takes a club code, looks the club up as soon as the code has its full length, and then starts
 * joining it. Each change of the field runs through onSetCode, which stores the text, calls find
 * and hands the result to refuse or join. The observable fields choose what the page shows: the
 * code field, a loader during a lookup, or the success page after joining. A counter numbers the
 * changes, so that a late answer cannot act on a newer code.
 */
import { CLUB_CODE_LENGTH, isClubCode, normaliseCode } from 'contract';
import { observable, observableRef, runInAction } from 'mobx';
import { type ComponentRef, createRef } from 'react';
import { Keyboard, StyleSheet, type TextInput, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { BaseOverlay } from '~/components/base';
import { Image, Images, Text } from '~/components/ui';
import { PageAnnouncement } from '~/components/ui/text/announce';
import { systemAlert } from '~/platform/system-alert';
import { failureText } from '~/stores/base/failureText';
import type { Group } from '~/stores/groups';
import { ClubCodeSuccess } from './ClubCodeSuccess';
import { CodeField } from './CodeField';
import { StepHeader } from './StepHeader';

/** The page must finish opening before the keyboard appears. */
const ARRIVAL = 200;

/** Finds a club by the code that its members pass on. */
export default class OnboardClubCodeOverlay extends BaseOverlay<{ no_skip?: boolean }> {
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT);
  @observable accessor code = '';
  @observable accessor searching = false;
  /**
   * Set by the callback that join passes on. The success page also needs group, which is why
   * onSetCode stores the club before it calls join.
   */
  @observable accessor success = false;
  @observableRef accessor group: Group | null = null;
  private readonly codeRef = createRef<ComponentRef<typeof TextInput>>();
  /** A lookup's response is dropped if the code has changed since. */
  private newestSearch = 0;

  /**
   * The field is cleared through onSetCode and not by assigning code, so that a lookup still under
   * way is made stale too.
   */
  override async onActive() {
    void this.onSetCode('');
    // The timer is not cancelled when the page goes away, so the field may be gone when it fires;
    // the optional call then does nothing.
    setTimeout(() => this.codeRef.current?.focus(), ARRIVAL);
  }

  /**
   * Suppose the full code starts search 4 and the user then deletes a character, which is search
   * 5. When the answer to 4 arrives, 4 no longer equals newestSearch and the answer is ignored.
   */
  private readonly onSetCode = async (code: string) => {
    const search = ++this.newestSearch;
    const isWhole = code.length === CLUB_CODE_LENGTH;
    // Both fields change in one action, so observers do not see the new code with the old loader
    // state.
    runInAction(() => {
      this.code = code;
      this.searching = isWhole;
    });
    // An incomplete code ends here, but it has already raised the counter and hidden the loader.
    if (!isWhole) return;
    Keyboard.dismiss();
    const found = await this.find(code);
    // This check must come before searching is cleared: by now that flag belongs to the newer
    // call, whose lookup may still be running.
    if (search !== this.newestSearch) return;
    this.searching = false;
    // A string is an error message; a club goes on to be joined.
    if (typeof found === 'string') return this.refuse(found);
    this.group = found;
    await this.join(found);
  };

  /** The club, or an error message. */
  private async find(code: string): Promise<Group | string> {
    const unknown = i18n.s('groups:enter_club_code.invalid');
    // A malformed code gets the same message as one that no club has, and costs no request.
    if (!isClubCode(code)) return unknown;
    const { services, states } = this.stores;
    // A club already in state is used without a request. Both lookups take the normalised code, so
    // that they search for the same form.
    const held = states.groups.getByRefCode(normaliseCode(code));
    if (held) return held;
    const response = await services.groups.loadGroupByRefCode(normaliseCode(code));
    // Without a model, status 404 means that the code is unknown; other failures get their own
    // text, so that a failed request is not shown as a wrong code.
    return response.model ?? (response.status === 404 ? unknown : failureText(response));
  }

  /** Shows the club's requirements even to a user who meets them, so that they see which club they found. */
  private async join({ refCode }: Group): Promise<void> {
    // The page switches to success when this callback runs, not when the awaited call returns.
    const onSuccess = () => (this.success = true);
    await this.stores.services.groups.join({ refCode }, { alwaysShowRequirements: true }, onSuccess);
  }

  /**
   * The refused code stays in the field, and OK brings back the focus that was lost when the
   * keyboard was dismissed.
   */
  private refuse(words: string) {
    const retry = { text: 'OK', onPress: () => this.codeRef.current?.focus() };
    systemAlert(words, undefined, [retry]);
  }

  override template() {
    if (this.success && this.group) return <ClubCodeSuccess group={this.group} />;
    const { navigation } = this.stores.services;
    // Withheld from StepHeader if the route sets no_skip, and the header then draws no skip
    // button.
    const onSkip = () => navigation.post('/overlays/community-center/select/onboard');
    return (
      <View style={styles.page}>
        <PageAnnouncement title={i18n.s('groups:enter_club_code')} />
        <StepHeader onBack={this.close} onSkip={this.route.data.no_skip ? undefined : onSkip} />
        <View style={styles.words}>
          <Text type="screenTitle" align="center" role="heading">
            {i18n.s('groups:enter_club_code')}
          </Text>
          <Text type="body" align="center" color={Colors.DARKGRAY} style={styles.help}>
            {i18n.s('groups:enter_club_code.help')}
          </Text>
        </View>
        <CodeField
          ref={this.codeRef}
          label={i18n.s('groups:enter_club_code')}
          length={CLUB_CODE_LENGTH}
          value={this.code}
          onChange={this.onSetCode}
        />
        {this.searching && (
          <Image source={Images.loaderBlue()} loadingDisabled containStyles={styles.loader} />
        )}
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  words: {
    gap: verticalScale(2),
    paddingTop: verticalScale(36),
    paddingBottom: verticalScale(20),
    paddingHorizontal: scale(16),
  },
  help: { paddingHorizontal: scale(56) },
  loader: { alignSelf: 'center', width: scale(40), height: scale(40), marginTop: verticalScale(32) },
});
