/*
 * Fills ClosedPage with a lock and the words for the kind of content that is private.
 */
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { Images } from '~/components/ui';
import { ClosedPage } from './ClosedPage';

const forParticipants = 'PrivateScreenComponent:our_participants_can_access';
/**
 * Holds translation keys and not texts, so the translation is looked up at render. The keys of
 * this object also define the allowed values of context, so a new kind of content starts with an
 * entry here.
 */
const WORDS = {
  club: {
    title: 'PrivateScreenComponent:this_club_is_private',
    text: 'PrivateScreenComponent:our_members_can_access',
  },
  meet: { title: 'PrivateScreenComponent:this_meet_is_private', text: forParticipants },
  competition: { title: 'PrivateScreenComponent:this_competition_is_private', text: forParticipants },
};

interface Props {
  context: keyof typeof WORDS;
  onBack?: () => void;
}

/** Replaces content that the user has no permission to see. */
export const PrivateScreen = observer(({ context, onBack }: Props) => (
  <ClosedPage
    picture={Images.lock()}
    pictureSize={150}
    title={i18n.s(WORDS[context].title)}
    text={i18n.s(WORDS[context].text)}
    onBack={onBack}
  />
));
