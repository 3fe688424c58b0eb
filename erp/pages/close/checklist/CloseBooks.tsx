import { Alert, Button, Group, List, Modal, Stack, Text, Tooltip } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import IconLock from '@tabler/icons-react/icons/IconLock';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { Ltr } from '../../../../common/office/Ltr';
import { showSuccessToast } from '../../../../common/office/toasts';
import { type CloseChecklist, type PeriodStatus, periodChanges } from '../../../api/books/periods';
import { useTranslation } from '../../../frame/useTranslation';
import { closeBooksBlocked, closeBooksTip, isChecklistComplete, openCloseTasks } from './closeRules';

interface CloseBooksProps {
  periodId: number;
  status: PeriodStatus | null | undefined;
  checklist: CloseChecklist;
  mayManage: boolean;
}

/** Closes the month for new postings. Asks for confirmation if there are open tasks. */
export function CloseBooks({ periodId, status, checklist, mayManage }: CloseBooksProps) {
  const { t } = useTranslation();
  const [isAsking, question] = useDisclosure();
  const isComplete = isChecklistComplete(checklist);
  const isBlocked = closeBooksBlocked(mayManage, periodId, status, true);
  const close = useChange(periodChanges.closeFiscalPeriod, {
    onDone(period) {
      question.close();
      showSuccessToast(
        t('close.checklist.notifications.booksClosed', { no: period.period_no, status: period.status }),
      );
    },
  });

  function press() {
    if (isBlocked) return;
    if (isComplete) close.press({ id: periodId });
    else question.open();
  }

  return (
    <>
      <Tooltip
        multiline
        maw={320}
        label={closeBooksTip(mayManage, periodId, status, checklist)}
        events={{ hover: true, focus: true, touch: isBlocked }}
      >
        <Button
          variant={isComplete ? 'filled' : 'outline'}
          color={isComplete ? 'red' : 'orange'}
          leftSection={<IconLock size={16} stroke={1.6} />}
          // Not `disabled`, as the button has to show the reason.
          data-disabled={isBlocked || undefined}
          aria-disabled={isBlocked || undefined}
          data-close-books
          loading={close.isPending}
          onClick={press}
        >
          {t('close.checklist.closeBooks')}
        </Button>
      </Tooltip>
      {!isAsking && <FailureAlert error={close.error} />}

      <Modal
        title={t('close.checklist.incompleteModal.title')}
        opened={isAsking}
        onClose={question.close}
        size={520}
      >
        <Stack>
          <Alert color="orange" icon={<IconAlertTriangle size={18} stroke={1.6} />}>
            {t('close.checklist.incompleteModal.warning')}
          </Alert>
          <List size="sm">
            {openCloseTasks(checklist.tasks).map((task) => (
              <List.Item key={task.id}>
                <bdi>{task.label}</bdi>{' '}
                <Text span size="xs" c="dimmed">
                  <Ltr>({task.code})</Ltr>
                </Text>
              </List.Item>
            ))}
          </List>
          <FailureAlert error={close.error} />
          <Group gap="sm" justify="end">
            <Button data-autofocus onClick={question.close}>
              {t('common.actions.close')}
            </Button>
            <Button
              variant="outline"
              color="red"
              loading={close.isPending}
              onClick={() => close.press({ id: periodId, override: true })}
            >
              {t('close.checklist.incompleteModal.overrideClose')}
            </Button>
          </Group>
        </Stack>
      </Modal>
    </>
  );
}
