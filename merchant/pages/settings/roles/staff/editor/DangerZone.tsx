import { Button, Group, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../../common/failures/FailureAlert';
import { useChange } from '../../../../../../common/office/calls/useChange';
import { openConfirmDialog } from '../../../../../../common/office/openConfirmDialog';
import { type StaffMember, staffChanges, staffStatus } from '../../../../../api/staff/staff';
import classes from './StaffEditor.module.css';

interface DangerZoneProps {
  member: StaffMember;
  onDone(): void;
  onFailure(error: unknown): void;
}

export function DangerZone({ member, onDone, onFailure }: DangerZoneProps) {
  const { t } = useTranslation();
  const { press, isPending, error } = useChange(staffChanges.lifecycle, { onDone, onFailure });
  const id = member.user_id;
  const status = staffStatus(member);
  const button = { variant: 'light', loading: isPending };
  const deactivate = () => press({ id, action: 'deactivate' });
  return (
    <section className={classes.section} aria-label={t('hrm.dangerZone')}>
      <div className={classes.line}>
        <Text fw={500}>{t('hrm.dangerZone')}</Text>
        {status === 'active' ? (
          <Button {...button} color="orange" onClick={deactivate}>
            {t('hrm.deactivate')}
          </Button>
        ) : (
          <Group gap="xs">
            <Button
              {...button}
              color={status === 'suspended' ? 'orange' : 'teal'}
              onClick={() => press({ id, action: 'reactivate' })}
            >
              {t('hrm.reactivate')}
            </Button>
            <Button
              {...button}
              color="red"
              onClick={() => openConfirmDialog(t('hrm.hardDeleteConfirm'), deactivate)}
            >
              {t('hrm.hardDelete')}
            </Button>
          </Group>
        )}
      </div>
      <FailureAlert error={error} />
    </section>
  );
}
