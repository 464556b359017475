import { COVER_SLOTS } from 'contract';
import { observable } from 'mobx';
import { createRef } from 'react';
import i18n from '~/common/i18n';
import { BaseComponent } from '~/components/base';
import { Carousel, type CarouselHandle, Colors } from '~/components/ui';
import type { ActionSheetOption } from '~/stores/app';
import type { Competition } from '~/stores/competitions';
import { CompetitionMediaSlide } from './CompetitionMediaSlide';
import { coverIn, visibleSlots } from './covers';

interface Props {
  competition: Competition;
}

/** The cover photos, which admins add, replace and delete here. */
export class CompetitionDetailsMediaComponent extends BaseComponent<Props> {
  private readonly carousel = createRef<CarouselHandle>();
  /** Kept apart from the competition's media, which a live update may replace during the upload. */
  private readonly uploadingSlots = observable.set<number>();

  private pickCover(slot: number): void {
    const { app, competitions } = this.stores.services;
    app.ui.showMediaPicker({ maxWidth: 1024, maxHeight: 1024 }, async ([file]) => {
      if (!file) return;
      this.uploadingSlots.add(slot);
      this.carousel.current?.scrollTo(slot - 1);
      await competitions.media
        .uploadCover(this.props.competition.id, slot, file)
        .finally(() => this.uploadingSlots.delete(slot));
    });
  }

  private showMenu(slot: number): void {
    const { competition } = this.props;
    const { app, competitions } = this.stores.services;
    const remove = () => {
      const cover = coverIn(competition, slot);
      if (cover) void competitions.media.deleteCompetitionMedia(competition.id, cover.media.id);
    };
    const options: ActionSheetOption[] = [
      {
        icon: 'ico-reset',
        text: i18n.s('CoachDetailInfoComponent:upload_replace_photo'),
        action: () => this.pickCover(slot),
      },
      {
        icon: 'ico-trash',
        text: i18n.s('CoachDetailInfoComponent:delete_photo'),
        textColor: Colors.RED,
        action: remove,
      },
    ];
    const free = COVER_SLOTS.find((each) => !coverIn(competition, each) && !this.uploadingSlots.has(each));
    if (free)
      options.unshift({
        icon: 'ico-camera',
        text: i18n.s('CoachDetailInfoComponent:upload_new_photo'),
        action: () => this.pickCover(free),
      });
    app.ui.showActionSheet({ title: i18n.s('CoachDetailInfoComponent:upload_option_title'), options });
  }

  override template({ competition }: Props) {
    const { isUserAdmin } = competition;
    const slides = visibleSlots(competition).map((slot) => ({
      slot,
      mediaId: coverIn(competition, slot)?.media.id,
      isUploading: this.uploadingSlots.has(slot),
    }));
    return (
      <Carousel
        ref={this.carousel}
        items={slides}
        keyOf={({ slot }) => slot}
        hasDotsInside
        renderItem={(slide) => (
          <CompetitionMediaSlide
            {...slide}
            isAdmin={isUserAdmin}
            onAdd={() => this.pickCover(slide.slot)}
            onMenu={() => this.showMenu(slide.slot)}
          />
        )}
      />
    );
  }
}
