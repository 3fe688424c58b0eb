import { Button, Card, Select, Skeleton, Stack, Text, Textarea } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/FailureAlert';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { useChange } from '../../../../../common/office/calls/useChange';
import { Ltr } from '../../../../../common/office/Ltr';
import { PageCard } from '../../../../../common/office/PageCard';
import { EMPLOYEE_NOTE_PRESETS } from '../../../../api/orderLabels';
import { orderChanges, orderQueries } from '../../../../api/orders';
import { ShowIfPermitted } from '../../../../frame/Gates';

/** What staff tell each other about an order; nothing of it is changed or taken back. */
export function EmployeeNotesPanel({ orderId }: { orderId: number }) {
  const { t } = useTranslation();
  return (
    <PageCard title={t('orders.employeeNotes')}>
      <Stack gap="sm">
        <ShowIfPermitted code="action.order.edit">
          <NoteForm orderId={orderId} />
        </ShowIfPermitted>
        <NoteList orderId={orderId} />
      </Stack>
    </PageCard>
  );
}

function NoteForm({ orderId }: { orderId: number }) {
  const { t } = useTranslation();
  const [preset, setPreset] = useState<string | null>(null);
  const [note, setNote] = useState('');
  const presets = EMPLOYEE_NOTE_PRESETS.map(({ value, labelKey }) => ({ value, label: t(labelKey) }));

  const { press, isPending, error } = useChange(orderChanges.addNote, {
    onDone(_, sent) {
      setPreset(null);
      // What has been typed meanwhile is the next note.
      setNote((typed) => (typed.trim() === sent.note ? '' : typed));
    },
  });

  return (
    <>
      <Select
        clearable
        label={t('orders.employeeNotePreset')}
        placeholder={t('orders.employeeNotePlaceholder')}
        data={presets}
        value={preset}
        onChange={(value, option) => {
          setPreset(value);
          if (option) setNote(option.label);
        }}
      />
      <Textarea
        autosize
        minRows={2}
        label={t('orders.employeeNote')}
        placeholder={t('orders.employeeNote')}
        value={note}
        onChange={(event) => setNote(event.currentTarget.value)}
      />
      <Button
        size="xs"
        style={{ alignSelf: 'flex-end' }}
        disabled={!note.trim()}
        loading={isPending}
        onClick={() => press({ id: orderId, note: note.trim() })}
      >
        {t('orders.addEmployeeNote')}
      </Button>
      <FailureAlert error={error} />
    </>
  );
}

function NoteList({ orderId }: { orderId: number }) {
  const { t, i18n } = useTranslation();
  const notes = useQuery(orderQueries.employeeNotes(orderId));
  const locale = i18n.language === 'bn' ? 'bn-BD' : 'en-US';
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
                <Ltr>#{note.created_by_user_id}</Ltr> · {new Date(note.created_at).toLocaleString(locale)}
              </Text>
            </Card>
          ))
        )
      }
    </Loaded>
  );
}
