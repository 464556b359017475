import { CompetitionParticipantStatus as Status } from 'contract';
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { RadioGroup } from '~/components/forms';
import { giveUpRole } from '~/components/players/giveUpRole';
import { positionName } from '~/components/sports/sportNames';
import type { IconName } from '~/components/ui';
import { OptionBlock, SwitchOption } from '../OptionRow';
import type { PersonAction } from '../rules/permissions';
import { text } from '../texts';
import type { PersonSectionProps } from './personOptions';

type Switch = [
  action: PersonAction,
  icon: IconName,
  label: string,
  isOn: boolean,
  toggle: () => Promise<boolean>,
];

/** A person's staff roles, captaincy, marks and position. */
export const PersonSwitches = observer(({ sheets, competition, person, offered }: PersonSectionProps) => {
  const { participant, member } = person;
  const { actions } = sheets;
  const { sport } = competition;
  const { isAdmin, isReferee, isEligible, isPaid } = participant;
  const isCaptain = member?.isCaptain ?? false;

  // Making somebody staff also approves them.
  const toggleStaff = (flag: 'isAdmin' | 'isReferee') => () =>
    actions.updateParticipant(
      participant,
      { [flag]: !participant[flag], status: Status.Approved },
      participant[flag] ? undefined : text('set_staff'),
    );
  const toggleMark = (flag: 'isEligible' | 'isPaid') => () =>
    actions.updateParticipant(participant, { [flag]: !participant[flag] });
  const toggleCaptain = () => actions.updateMember(member!, { isCaptain: !isCaptain });
  const choosePosition = (id: number) =>
    sheets.change(() => actions.updateMember(member!, { positionId: member!.positionId === id ? null : id }));

  const press = (action: PersonAction, toggle: () => Promise<boolean>) => {
    const submit = () => sheets.change(toggle);
    if (action === 'admin' && isAdmin) giveUpRole(participant.referenceId, submit, sheets.onCloseModal);
    else void submit();
  };

  const switches: Switch[] = [
    ['admin', 'ico-admin', i18n.s('common:admin'), isAdmin, toggleStaff('isAdmin')],
    ['referee', 'ico-ref', i18n.s('common:referee'), isReferee, toggleStaff('isReferee')],
    ['captaincy', 'ico-captain-stroke', text('captain'), isCaptain, toggleCaptain],
    ['paid', 'ico-card', i18n.s('common:paid'), isPaid, toggleMark('isPaid')],
    ['eligible', 'ico-check-circle', text('eligible'), isEligible, toggleMark('isEligible')],
  ];
  return (
    <>
      {switches
        .filter(([action]) => offered.includes(action))
        .map(([action, icon, label, isOn, toggle]) => (
          <SwitchOption
            key={action}
            icon={icon}
            text={label}
            isOn={isOn}
            action={() => press(action, toggle)}
          />
        ))}
      {offered.includes('position') && sport && (
        <OptionBlock>
          <RadioGroup
            heading="groupLabel"
            label={text('position')}
            options={sport.positions.map((each) => ({ value: each.id, label: positionName(sport, each) }))}
            value={member?.positionId}
            onChange={choosePosition}
          />
        </OptionBlock>
      )}
    </>
  );
});
