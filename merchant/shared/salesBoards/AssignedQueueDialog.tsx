import { Badge, Button, Group, Modal, Text } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconFileSpreadsheet from '@tabler/icons-react/icons/IconFileSpreadsheet';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import IconUsersGroup from '@tabler/icons-react/icons/IconUsersGroup';
import { Fragment, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { useChange } from '../../../common/office/calls/useChange';
import {
  DATA_QUEUE_LIMIT,
  DATA_QUEUES_PER_PAGE,
  type DataQueue,
  dataQueueChanges,
} from '../../api/sales/dataQueues';
import type { BoardModule } from '../../api/sales/statusDefinitions';
import classes from './AssignedQueueDialog.module.css';
import { DataQueueAssignmentDrawer } from './DataQueueAssignmentDrawer';
import { employeeOptions } from './dataQueueRules';
import { QueueAssignee } from './QueueAssignee';
import { type DataQueues, useBoardPermissions, useSalesEmployees } from './useSalesBoard';

interface AssignedQueueDialogProps {
  module: BoardModule;
  opened: boolean;
  onClose: () => void;
  queues: DataQueues;
  counts: Readonly<Record<string, number>> | undefined;
  onImport: () => void;
  /** Shows the contacts of a queue. */
  onOpenQueue?: (code: string) => void;
}

/** The data queues, page by page. New ones can be created, and assigned to employees. */
export function AssignedQueueDialog({ opened, onClose, ...props }: AssignedQueueDialogProps) {
  const { t } = useTranslation();
  const [page, setPage] = useState(1);
  return (
    <Modal opened={opened} onClose={onClose} title={t('upsellStatus.assignedQueue')} size={680}>
      <Queues page={page} setPage={setPage} {...props} />
    </Modal>
  );
}

const pagesFor = (queueCount: number) => Math.max(1, Math.ceil(queueCount / DATA_QUEUES_PER_PAGE));

interface QueuesProps extends Omit<AssignedQueueDialogProps, 'opened' | 'onClose'> {
  page: number;
  setPage: (page: number) => void;
}

function Queues(props: QueuesProps) {
  const { module, queues, counts, onImport, onOpenQueue, page, setPage } = props;
  const { t } = useTranslation();
  const { canAssign, canManage } = useBoardPermissions(module);
  const employees = useSalesEmployees(module);
  const [drawerOpened, drawer] = useDisclosure();
  const create = useChange(dataQueueChanges.create);
  const { all, holders } = queues;
  const options = employeeOptions(employees.data ?? [], holders);
  const mayAssign = canAssign || canManage;
  const pageCount = pagesFor(all.length);
  const first = (page - 1) * DATA_QUEUES_PER_PAGE;

  function createQueue() {
    // Goes to the page that will contain the new queue.
    setPage(pagesFor(all.length + 1));
    create.press();
  }

  return (
    <>
      <div className={classes.buttons}>
        {canManage && (
          <Button
            leftSection={<IconPlus size={16} stroke={1.6} />}
            disabled={queues.isLoading || all.length >= DATA_QUEUE_LIMIT}
            loading={create.isPending}
            // A double click must only create one queue, even if the first response is fast.
            onClick={(event) => event.detail < 2 && createQueue()}
          >
            {t('upsellStatus.createDataQueue')}
          </Button>
        )}
        {mayAssign && (
          <Button leftSection={<IconUsersGroup size={16} stroke={1.6} />} onClick={drawer.open}>
            {t('upsellStatus.assignQueue')}
          </Button>
        )}
        <Button leftSection={<IconFileSpreadsheet size={16} stroke={1.6} />} onClick={onImport}>
          {t('upsellStatus.importExport')}
        </Button>
      </div>
      <FailureAlert error={create.error} />
      <FailureAlert error={queues.error} onRetry={queues.retry} />
      <FailureAlert error={employees.data ? null : employees.error} onRetry={employees.refetch} />
      <div className={classes.queues} data-alone={!mayAssign || undefined}>
        {all.slice(first, first + DATA_QUEUES_PER_PAGE).map((queue) => (
          <Fragment key={queue.code}>
            <QueueBox queue={queue} count={counts?.[queue.code] ?? 0} onOpen={onOpenQueue} />
            {mayAssign && (
              <QueueAssignee queue={queue} holder={holders.get(queue.code)} employees={options} />
            )}
          </Fragment>
        ))}
      </div>
      {pageCount > 1 && (
        <Group justify="center" gap="sm">
          <Button disabled={page === 1} onClick={() => setPage(page - 1)}>
            Previous
          </Button>
          <Text size="sm" className="crm-numbers">
            Page {page} / {pageCount}
          </Text>
          <Button disabled={page >= pageCount} onClick={() => setPage(page + 1)}>
            Next
          </Button>
        </Group>
      )}
      <DataQueueAssignmentDrawer
        opened={drawerOpened}
        onClose={drawer.close}
        queues={queues}
        employees={options}
      />
    </>
  );
}

interface QueueBoxProps {
  queue: DataQueue;
  count: number;
  onOpen: ((code: string) => void) | undefined;
}

function QueueBox({ queue, count, onOpen }: QueueBoxProps) {
  const content = (
    <>
      <span dir="auto">
        {queue.label}
        {queue.sub_label && <small dir="auto">{queue.sub_label}</small>}
      </span>
      <Badge color="gray" radius="xl">
        {count}
      </Badge>
    </>
  );
  return onOpen ? (
    <button type="button" className={classes.queue} onClick={() => onOpen(queue.code)}>
      {content}
    </button>
  ) : (
    <div className={classes.queue}>{content}</div>
  );
}
