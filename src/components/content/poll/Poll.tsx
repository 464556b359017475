import { actionBound, observable } from 'mobx';
import { View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseComponent } from '~/components/base';
import { Colors, Text, Touchable } from '~/components/ui';
import type { Content, ContentPoll, ContentPollOption } from '~/stores/content';
import { AddOptionButton, NewOptionField } from './NewOption';
import { OptionEntry } from './OptionEntry';
import { PollOptionRow } from './PollOptionRow';
import { pollStyles } from './pollStyles';

interface Props {
  content: Content;
  poll: ContentPoll;
}

export const FOLDED_OPTIONS = 3;

/** The poll of a post. Every vote, addition and removal goes to the server at once. */
export class Poll extends BaseComponent<Props> {
  @observable private accessor isShowAll = false;
  /** Ends with the first vote, so that options do not change places with every further one. */
  @observable private accessor shouldSortByVotes = true;

  private readonly entry = new OptionEntry({
    poll: () => this.props.poll,
    add: async (answer) =>
      (await this.stores.services.content.addPollOption(this.props.content, answer)).isSuccess,
  });

  @actionBound private vote(option: ContentPollOption): void {
    const { content, poll } = this.props;
    // The option may move into the collapsed part when the sorting ends.
    if (poll.options.indexOf(option) >= FOLDED_OPTIONS) this.isShowAll = true;
    this.shouldSortByVotes = false;
    poll.toggleVote(option);
    const answers = Object.fromEntries(poll.options.map(({ answer, isSelected }) => [answer, isSelected]));
    void this.stores.services.content.pollContent(content, answers);
  }

  private readonly remove = (option: ContentPollOption): void => {
    const { app, content } = this.stores.services;
    const onConfirm = () => {
      this.props.poll.removeOption(option);
      void content.pollContent(this.props.content, {}, [option.answer]);
    };
    if (!option.userIds.length) return onConfirm();
    app.ui.confirm({ body: i18n.s('content:votes.prompt'), yes: i18n.s('common:remove'), onConfirm });
  };

  @actionBound private startAdding(): void {
    this.isShowAll = this.entry.isOpen = true;
  }

  override template({ poll }: Props) {
    const options = [...poll.options];
    if (this.shouldSortByVotes) options.sort((a, b) => b.userIds.length - a.userIds.length);
    const listed = this.isShowAll ? options : options.slice(0, FOLDED_OPTIONS);
    const hidden = options.length - listed.length;
    const voters = poll.totalVoteCount;
    return (
      <View style={pollStyles.list}>
        {listed.map((option) => (
          <PollOptionRow
            key={option.answer}
            option={option}
            voters={voters}
            onVote={this.vote}
            onRemove={this.remove}
          />
        ))}
        <NewOptionField entry={this.entry} />
        {hidden > 0 && (
          <Touchable onPress={() => (this.isShowAll = true)} style={pollStyles.link}>
            <Text size={13} weight={700} color={Colors.BLUE}>
              {i18n.s('common:see_all')} ({hidden})
            </Text>
          </Touchable>
        )}
        {poll.allowNewOptions && !hidden && !this.entry.isOpen && (
          <AddOptionButton onPress={this.startAdding} />
        )}
      </View>
    );
  }
}
