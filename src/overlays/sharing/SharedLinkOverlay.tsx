import { noReply } from '~/common/http';
import { Loader } from '~/common/loading';
import { BaseOverlay } from '~/components/base';
import { LoaderPage, LoadingPage } from '~/components/loading';
import { NavigationPushTypes } from '~/stores/navigation';

/** Says why the club, player or schedule of a shared link can't be opened, and gives way to their page once it can. */
export default class SharedLinkOverlay extends BaseOverlay<{ form: string; slug: string; query?: string }> {
  private readonly page = new Loader({
    load: async () => {
      const { services, states } = this.stores;
      const { form, slug, query } = this.route.data;
      const response = await services.app.url.findNamed(form as 'club' | 'player' | 'schedule', slug);
      const isOnTop = () => states.navigation.top === this;
      if (!response.model || !isOnTop()) return response;
      // Not `postFrom`, which also closes this page if the code of the other one can't be loaded.
      const uri = `${response.model}?${query ?? ''}`;
      await services.navigation.post(uri, null, undefined, NavigationPushTypes.REPLACE);
      return isOnTop() ? noReply() : response;
    },
  });

  override async onActive() {
    await this.page.load();
  }

  override template() {
    return (
      <LoaderPage loader={this.page} onBack={this.close}>
        {() => <LoadingPage onBack={this.close} />}
      </LoaderPage>
    );
  }
}
