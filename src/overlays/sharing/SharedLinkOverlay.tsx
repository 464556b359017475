import { Loader } from '~/common/loading';
import { BaseOverlay } from '~/components/base';
import { LoaderPage, LoadingPage } from '~/components/loading';
import { NavigationPushTypes } from '~/stores/navigation';

/** Says why the club, player or schedule of a shared link can't be opened, and gives way to their page once it can. */
export default class SharedLinkOverlay extends BaseOverlay<{ form: string; slug: string; query?: string }> {
  private readonly page = new Loader({
    load: async () => {
      const { app, navigation } = this.stores.services;
      const { form, slug, query } = this.route.data;
      const response = await app.url.findNamed(form as 'club' | 'player' | 'schedule', slug);
      if (response.model)
        await navigation.postFrom(
          this,
          `${response.model}?${query ?? ''}`,
          null,
          NavigationPushTypes.REPLACE,
        );
      return response;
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
