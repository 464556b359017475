import i18n from '~/common/i18n';
import { CreateClubActivityOptions } from '~/components/clubs/CreateClubActivityOptions';
import { BaseStyles, Text } from '~/components/ui';
import { NavigationPushTypes } from '~/stores/navigation';
import { ClubSheet } from '~/components/clubs/ClubSheet';
import { PopupCard } from '~/components/pages';

/** Asks which kind of activity to create. The editor takes its place, so that leaving the editor leads to the club. */
export default class CreateClubActivity extends ClubSheet {
  override template() {
    const { group } = this;
    if (!group) return null;
    const title = i18n.s('groups:lets_play');
    return (
      <PopupCard label={title} onClose={this.close}>
        <Text size={18} weight={800} align="center" uppercase role="heading" style={BaseStyles.mb4}>
          {title}
        </Text>
        <CreateClubActivityOptions group={group} pushType={NavigationPushTypes.REPLACE} />
      </PopupCard>
    );
  }
}
