/*
 * Turns each edit of a user name into a verdict, which the observer component at the bottom shows
 * as a coloured line. An edit enters through `look`, which answers at once for an empty or
 * malformed name and otherwise starts a timer that leads to `ask` and the server. A newer edit
 * cancels the pending timer and also makes a reply to an older name count for nothing.
 */
import { isSlug } from 'contract';
import { observable } from 'mobx';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { SvgIcon, Text } from '~/components/ui';
import stores from '~/stores';

const PAUSE_IN_TYPING = 300;

const WORDS = {
  free: 'UpdateProfileOverlay:good_to_go',
  taken: 'UpdateProfileOverlay:username_has_been_taken',
  impossible: 'UpdateProfileOverlay:username_impossible',
};

/** Asks whether a user name is still free, while it is being typed. */
export class UsernameCheck {
  /** Null while there is nothing to say: no name, the person's own one, or no answer yet. */
  @observable accessor verdict: keyof typeof WORDS | null = null;
  private typing?: ReturnType<typeof setTimeout>;
  /** Only the answer about what stands in the field counts. */
  private newest = '';

  get isRefused(): boolean {
    return this.verdict === 'taken' || this.verdict === 'impossible';
  }

  /** Why the name cannot be had. */
  get reason(): string {
    // Every verdict other than "impossible" gives the text for a taken name, so read this only
    // while `isRefused` is true.
    return i18n.s(WORDS[this.verdict === 'impossible' ? 'impossible' : 'taken']);
  }

  look(username: string): void {
    this.stop();
    this.newest = username;
    if (username && !isSlug(username)) this.say('impossible');
    else if (username) this.typing = setTimeout(() => void this.ask(username), PAUSE_IN_TYPING);
    else this.say(null);
  }

  stop(): void {
    clearTimeout(this.typing);
  }

  private async ask(username: string) {
    const { status } = await stores.services.slugs.onGetSlug(username);
    // A request cannot be called back once sent. If "anna" is typed while "ann" is being asked
    // about, the reply for "ann" ends here.
    if (username !== this.newest) return;
    if (status === 404) this.say('free');
    else this.say(username === stores.states.user.username ? null : 'taken');
  }

  private say(verdict: typeof this.verdict) {
    this.verdict = verdict;
  }
}

export const UsernameVerdict = observer(({ check }: { check: UsernameCheck }) => {
  if (!check.verdict) return null;
  const { isRefused, verdict } = check;
  return (
    <View role="status" style={styles.line}>
      <Text size={13} weight={700} color={isRefused ? Colors.RED : Colors.BLUE}>
        {i18n.s(WORDS[verdict])}
      </Text>
      {!isRefused && <SvgIcon name="ico-checkmark" size={14} color={Colors.BLUE} />}
    </View>
  );
});

/**
 * The negative top margin pulls the line up toward what stands above it.
 */
const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(5),
    marginTop: verticalScale(-10),
    marginBottom: verticalScale(10),
  },
});
