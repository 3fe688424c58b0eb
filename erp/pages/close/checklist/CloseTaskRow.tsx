import { Anchor, Group, Table, Text } from '@mantine/core';
import { Link } from 'react-router';
import { Ltr } from '../../../../common/office/Ltr';
import type { CloseTask } from '../../../api/books/periods';
import { useTranslation } from '../../../frame/useTranslation';
import { NamedButton } from '../../../shared/NamedButton';
import { RowMark } from '../../../shared/RowMark';
import { StatusBadge } from '../../../shared/StatusBadge';
import classes from './close.module.css';
import { isFinished } from './closeRules';

interface CloseTaskRowProps {
  task: CloseTask;
  /** The page for working on the task. */
  path: string | undefined;
  mayManage: boolean;
  isMarking: boolean;
  isCertifying: boolean;
  onMarkDone(): void;
  onCertify(): void;
}

const BADGES = { certified: 'completed', done: 'done', pending: 'pending' };

/** A task that is done can still be certified; a certified one has no more actions. */
export function CloseTaskRow({ task, path, mayManage, ...props }: CloseTaskRowProps) {
  const { t } = useTranslation();
  const state = task.certified_at !== null ? 'certified' : task.status === 'done' ? 'done' : 'pending';
  return (
    <Table.Tr data-open={!isFinished(task) || undefined}>
      <Table.Td className={classes.task}>
        <RowMark color={isFinished(task) ? 'teal' : 'orange'} />
        <Text fw={600}>
          {path ? (
            <Anchor component={Link} to={path} inherit>
              <bdi>{task.label}</bdi>
            </Anchor>
          ) : (
            <bdi>{task.label}</bdi>
          )}
        </Text>
        <Text size="xs" c="dimmed" ff="monospace">
          <Ltr>{task.code}</Ltr>
        </Text>
      </Table.Td>
      <Table.Td>
        <StatusBadge status={BADGES[state]} label={t(`common.option.${state}`)} />
      </Table.Td>
      <Table.Td>
        <Group gap={8} justify="end" wrap="nowrap">
          {state === 'pending' && (
            <NamedButton
              about={task.label}
              disabled={!mayManage}
              loading={props.isMarking}
              onClick={props.onMarkDone}
            >
              {t('close.checklist.actions.done')}
            </NamedButton>
          )}
          {state !== 'certified' && (
            <NamedButton
              variant="light"
              color="teal"
              about={task.label}
              disabled={!mayManage}
              loading={props.isCertifying}
              onClick={props.onCertify}
            >
              {t('close.checklist.actions.certify')}
            </NamedButton>
          )}
        </Group>
      </Table.Td>
    </Table.Tr>
  );
}
