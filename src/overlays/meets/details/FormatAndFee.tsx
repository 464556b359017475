import { countFeeSharers, MeetFeeType, MeetStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { SPORT_ICON_MAP } from '~/common/colors';
import i18n from '~/common/i18n';
import { capitalize } from '~/common/utilities';
import { levelRange } from '~/components/sports/sportNames';
import { LinkButton } from '~/components/ui';
import type { Meet } from '~/stores/meets';
import { audienceText } from '~/components/details/audienceText';
import { Fact } from '~/components/details/Fact';
import { feeText } from '~/components/details/feeText';

export const FormatFact = observer(({ meet }: { meet: Meet }) => {
  const { sport, sportFormat } = meet;
  if (!sport) return null;
  const range = levelRange(meet.minSportLevelLabel, meet.maxSportLevelLabel);
  const level = range ? `${i18n.s('common:sport_level')} ${range}` : i18n.s('common:all_level');
  const name = i18n.s(`sports:${sport.key}`);
  const format = sportFormat && i18n.s(`sports:${sport.key}.formats.${sportFormat.key}`);
  return (
    <Fact
      icon={SPORT_ICON_MAP[sport.key]}
      text={capitalize(format ? `${name}, ${format}` : name)}
      note={[level, audienceText(meet)].filter(Boolean).join(' • ')}
      isOff={meet.status === MeetStatus.Cancelled}
    />
  );
});

interface FeeProps {
  meet: Meet;
  /** Opens the user's own payment, if there is one. */
  onMakePayment?: () => void;
}

export const FeeFact = observer(({ meet, onMakePayment }: FeeProps) => {
  const fee = feeText(meet);
  if (!fee) return null;
  const isShared = meet.feeType === MeetFeeType.TotalAutoSplit;
  return (
    <Fact
      icon="ico-card"
      text={fee}
      note={isShared ? i18n.s('common:num_players', { num: countFeeSharers(meet.participants) }) : null}
      isOff={meet.status === MeetStatus.Cancelled}
      action={
        onMakePayment && <LinkButton label={i18n.s('payment:payment')} role="link" onPress={onMakePayment} />
      }
    />
  );
});
