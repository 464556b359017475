/*
 * Shows a club's introduction with a button to join it, and serves as the sample page that the
 * guide has to quote word for word. When the page becomes active it loads the club, and
 * `LoaderPage` hands the result to the function that draws the form. The footer button takes its
 * props from the join action.
 */
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { BaseOverlay } from '~/components/base';
import { AsyncAction, FormFrame } from '~/components/forms';
import { LoaderPage } from '~/components/loading/LoaderPage';
import { Button, OverlayHeader, Text } from '~/components/ui';

export default class ClubIntroOverlay extends BaseOverlay<{ groupId: string }> {
  /**
   * "42" becomes 42, while text that isn't a number becomes NaN without an error.
   */
  private readonly id = Number(this.route.data.groupId); // route parameters are strings

  /**
   * Both callbacks look up the same id: `load` asks the service, and `cached` reads what the state
   * already holds.
   */
  private readonly club = new Loader({
    load: () => this.stores.services.groups.group.loadGroupById(this.id),
    cached: () => this.stores.states.groups.getByGroupId(this.id),
  });

  /**
   * The arrow function puts off the request until the action runs, so constructing the page joins
   * nothing.
   */
  private readonly join = new AsyncAction(() =>
    // If the user's level is unknown, another page asks for it and calls `close` after the success.
    this.stores.services.groups.join({ id: this.id }, {}, this.close),
  );

  override async onActive() {
    await this.club.load();
  }

  /**
   * Inside the child function `club` is the loaded club, whereas `this.club` is the loader around
   * it.
   */
  override template() {
    return (
      <LoaderPage loader={this.club} onBack={this.close}>
        {(club) => (
          <FormFrame
            header={<OverlayHeader title={club.name} showBackButton onBack={this.close} />}
            footer={<Button label={i18n.s('groups:join_club')} {...this.join.button()} />}
          >
            <Text weight={500}>{club.description}</Text>
          </FormFrame>
        )}
      </LoaderPage>
    );
  }
}
