import { Card, Skeleton, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { Ltr } from '../../../../../common/office/Ltr';
import { PageCard } from '../../../../../common/office/PageCard';
import { formatterOf } from '../../../../../common/office/values/dates';
import { orderQueries } from '../../../../api/orders/orders';
import { ShowIfPermitted } from '../../../../frame/Gates';
import { EmployeeNoteForm } from '../../../../shared/orders/EmployeeNoteForm';

/** Internal notes about an order, which can't be edited or deleted. */
export function EmployeeNotesPanel({ orderId }: { orderId: number }) {
  const { t } = useTranslation();
  return (
    <PageCard title={t('orders.employeeNotes')}>
      <Stack gap="sm">
        <ShowIfPermitted code="action.order.edit">
          <EmployeeNoteForm orderId={orderId} />
        </ShowIfPermitted>
        <NoteList orderId={orderId} />
      </Stack>
    </PageCard>
  );
}

function NoteList({ orderId }: { orderId: number }) {
  const { t, i18n } = useTranslation();
  const notes = useQuery(orderQueries.employeeNotes(orderId));
  const formatTime = formatterOf(i18n.language === 'bn' ? 'bn-BD' : 'en-US');
  return (
    <Loaded query={notes} skeleton={<Skeleton height={50} />}>
      {(data) =>
        data.length === 0 ? (
          <Text c="dimmed">{t('orders.noEmployeeNotes')}</Text>
        ) : (
          data.map((note) => (
            <Card key={note.id} radius="md" padding="sm">
              <Text dir="auto" w="fit-content" style={{ whiteSpace: 'pre-wrap', overflowWrap: 'anywhere' }}>
                {note.note}
              </Text>
              <Text size="xs" c="dimmed">
                <Ltr>#{note.created_by_user_id}</Ltr> · {formatTime(note.created_at)}
              </Text>
            </Card>
          ))
        )
      }
    </Loaded>
  );
}
