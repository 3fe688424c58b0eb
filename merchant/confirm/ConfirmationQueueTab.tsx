import { Alert, Badge, Button, Table, Text } from '@mantine/core';
import IconPhone from '@tabler/icons-react/icons/IconPhone';
import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Link, useNavigate } from 'react-router';
import {
  type ConfirmQueueItem,
  claimNextConfirmItem,
  confirmationKeys,
  importanceColor,
  listConfirmQueueItems,
  releaseQueueItem,
} from '../api/confirmations';
import { formatBnDateTime } from '../api/dates';
import { errorText } from '../frame/errorText';
import { ShowIfPermitted } from '../frame/Gates';
import { Ltr } from '../shared/Ltr';
import { WorkTable } from './WorkTable';

/** Tells the order's page which call it was opened for. */
const callState = ({ id }: ConfirmQueueItem) => ({ confirmQueueItemId: id });

export function ConfirmationQueueTab() {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const queryClient = useQueryClient();
  const [failure, setFailure] = useState<string | null>(null);
  const queue = useQuery({ queryKey: confirmationKeys.queue(), queryFn: listConfirmQueueItems });
  const outcome = {
    async onSuccess() {
      await queryClient.invalidateQueries({ queryKey: confirmationKeys.queue() });
      setFailure(null);
    },
    onError: (error: unknown) => setFailure(errorText(error)),
  };
  const claim = useMutation({ mutationFn: claimNextConfirmItem, ...outcome });
  const complete = useMutation({
    mutationFn: (id: number) => releaseQueueItem(id, { complete: true, outcome: 'call_completed' }),
    ...outcome,
  });

  const claimNext = () =>
    claim.mutate(undefined, {
      onSuccess({ item }) {
        if (item) navigate(`/orders/${item.entity_id}`, { state: callState(item) });
      },
    });

  return (
    <WorkTable
      query={queue}
      emptyText={t('confirmations.queueEmpty')}
      minWidth={960}
      columns={[
        t('confirmations.importance'),
        t('confirmations.order'),
        t('confirmations.phone'),
        t('confirmations.status'),
        t('confirmations.assignee'),
        t('confirmations.source'),
        t('confirmations.enqueuedAt'),
        t('common.actions'),
      ]}
      above={
        <>
          {failure && <Alert color="red">{failure}</Alert>}
          <ShowIfPermitted code="feature.confirm_order">
            <Button
              variant="filled"
              style={{ alignSelf: 'start' }}
              leftSection={<IconPhone size={16} stroke={1.6} />}
              loading={claim.isPending}
              onClick={claimNext}
            >
              {t('confirmations.claimNext')}
            </Button>
          </ShowIfPermitted>
          {claim.data?.item === null && <Alert color="blue">{t('confirmations.queueEmptyClaim')}</Alert>}
        </>
      }
      row={(item) => (
        <Table.Tr key={item.id}>
          <Table.Td>
            <Badge color={importanceColor(item.importance)}>{item.importance}</Badge>
          </Table.Td>
          <Table.Td>
            <Button component={Link} size="xs" to={`/orders/${item.entity_id}`} state={callState(item)}>
              <Ltr>{item.order?.invoice_no || `#${item.entity_id}`}</Ltr>
            </Button>
          </Table.Td>
          <Table.Td>
            <Ltr>{item.order?.ship_phone || '—'}</Ltr>
          </Table.Td>
          <Table.Td>{item.status}</Table.Td>
          <Table.Td>
            {item.assignee_user_id === null ? (
              <Text span inherit c="dimmed">
                —
              </Text>
            ) : (
              <Badge variant="outline" color="blue">
                #{item.assignee_user_id}
              </Badge>
            )}
          </Table.Td>
          <Table.Td>{item.source || '—'}</Table.Td>
          <Table.Td>{formatBnDateTime(item.enqueued_at)}</Table.Td>
          <Table.Td>
            <ShowIfPermitted code="feature.confirm_order">
              <Button
                size="xs"
                variant="light"
                color="teal"
                loading={complete.isPending && complete.variables === item.id}
                onClick={() => complete.mutate(item.id)}
              >
                {t('confirmations.completeCall')}
              </Button>
            </ShowIfPermitted>
          </Table.Td>
        </Table.Tr>
      )}
    />
  );
}
