import { observable, observableRef } from 'mobx';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { AsyncAction } from '~/components/forms';
import { systemAlert } from '~/platform/system-alert';
import stores from '~/stores';
import type { WithModels } from '~/stores/base';
import type { MeetMatch } from '~/stores/meets';
import { returnToMeet } from '../links';
import type { GenerateMeetMatchesModel } from './GenerateMeetMatchesModel';

const SILENT = { silent: true };

/** Previews and saves generated matches. The meet's own matches are only ever replaced in one request. */
export class MatchGeneration {
  @observable accessor showPreview = false;
  /** Null while the preview is loading or closed. */
  @observableRef accessor preview: readonly MeetMatch[] | null = null;
  /** Shown before the matches are generated. */
  ad: { show(): Promise<unknown> } | null = null;
  private readonly model: GenerateMeetMatchesModel;
  private newestPreview = 0;
  private draft = { settings: '' };

  constructor(model: GenerateMeetMatchesModel) {
    this.model = model;
  }

  readonly generate = new AsyncAction(async () => {
    await this.ad?.show();
    const page = stores.states.navigation.top;
    const { isSuccess, models } = await this.save();
    if (!isSuccess) return systemAlert(i18n.s('MeetMatches:generate_fail'));
    if (!models?.length) return;
    await returnToMeet(this.model.meet, 'matches', page);
    stores.services.app.ui.indicate(i18n.s('MeetMatches:meet.matches.generated'));
  });

  readonly togglePreview = async (): Promise<void> => {
    if (this.generate.isBusy) return;
    const request = ++this.newestPreview;
    this.preview = null;
    this.showPreview = !this.showPreview;
    if (!this.showPreview) return;
    const { models } = await this.request(false);
    if (request !== this.newestPreview) return;
    if (models) this.preview = models;
    else {
      this.showPreview = false;
      systemAlert(i18n.s('MeetMatches:generate_fail'));
    }
  };

  /** Asks first when the numbers are uneven, unless the preview already says so. */
  readonly onGenerate = (): void => {
    const { warningText } = this.model;
    if (!warningText || this.showPreview) return void this.generate.run();
    stores.services.app.ui.prompt({
      title: i18n.s('common:warning'),
      body: warningText,
      buttons: [
        { key: 'cancel', text: i18n.s('common:cancel'), textColor: Colors.DARKGRAY },
        {
          key: 'continue',
          text: i18n.s('common:continue'),
          textColor: Colors.BLUE,
          action: () => void this.generate.run(),
        },
      ],
    });
  };

  private async request(persist: boolean): Promise<WithModels<MeetMatch>> {
    const { meet, config } = this.model;
    const { matches } = stores.services.meets;
    const unsaved = await matches.scores.sendNow(meet.id);
    if (unsaved) return unsaved;
    const settings = JSON.stringify(config);
    if (settings !== this.draft.settings) this.draft = { settings };
    const options = { ...SILENT, draft: this.draft };
    return matches.generateMatches(meet.id, config!, persist, options);
  }

  private async save() {
    const { model } = this;
    const persist = (matches: readonly MeetMatch[]) =>
      stores.services.meets.matches.persistMatches(model.meet.id, matches, model.replaced, SILENT);
    if (this.preview?.length) return persist(this.preview);
    if (!model.replaced.length) return this.request(true);
    const generated = await this.request(false);
    return generated.models?.length ? persist(generated.models) : generated;
  }
}
