import { Group, Select } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { type Contact, contactQueries, stageChanges, stageMove } from '../../../api/sales/contacts';
import { stagesToMoveTo } from '../../../api/sales/contactVocabulary';
import { ShowIfPermitted } from '../../../frame/Gates';
import { StageBadge } from '../shared/StageBadge';

/** The contact's stage, with a menu to change it. */
export const StageFact = ({ contact: { id, sub_status } }: { contact: Contact }) => (
  <ShowIfPermitted code="action.contact.change_sub_status" fallback={<StageBadge stage={sub_status} />}>
    <MovableStage id={id} stage={sub_status} />
  </ShowIfPermitted>
);

function MovableStage({ id, stage }: { id: number; stage: Contact['sub_status'] }) {
  const { t } = useTranslation();
  const stages = useQuery(contactQueries.subStatuses());
  const { press, isPending, error } = useChange(stageChanges.move);
  const label = t('contacts.moveSubStatus');
  const targets = stagesToMoveTo(stages.data ?? []);
  function move(chosen: string | null) {
    const target = targets.find((one) => String(one.id) === chosen);
    if (target) press(stageMove(id, stage?.code, target));
  }
  return (
    <>
      <Group gap="xs">
        <StageBadge stage={stage} />
        <Select
          flex="1 1 110px"
          maw={170}
          aria-label={label}
          data={[
            { value: '', label },
            ...targets.map((one) => ({ value: String(one.id), label: one.label_bn })),
          ]}
          value=""
          // Read-only keeps the focus, unlike disabled.
          readOnly={isPending}
          onChange={move}
        />
      </Group>
      <FailureAlert error={error} />
      <FailureAlert error={stages.error} onRetry={stages.refetch} />
    </>
  );
}
