import { Badge, Button, Group, Modal, Radio, ScrollArea, Stack, Text, TextInput } from '@mantine/core';
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useToday } from '../../../../../common/values/useToday';
import classes from './bulk.module.css';
import { moveParams } from './moveParams';
import type { BulkActions } from './useBulkActions';
import type { BulkSelection, MoveOptions } from './useMoveOptions';

interface UpdateStatusDialogProps {
  bulk: BulkActions;
  selection: BulkSelection;
  options: MoveOptions;
}

/** Selects the target column for the selected orders, and for a hold also the follow-up date. */
export default function UpdateStatusDialog({ bulk, selection, options }: UpdateStatusDialogProps) {
  const { t } = useTranslation();
  const { targets, subbuckets } = options;
  const [choice, setChoice] = useState<{ column: string; subbucket?: string }>();
  const [holdDate, setHoldDate] = useState('');
  const holdField = useRef<HTMLInputElement>(null);
  const today = useToday();
  const count = selection.orderIds.length;
  const { progress, busy } = bulk;
  const isEnded = progress?.state === 'FAILURE' || progress?.state === 'REVOKED';

  function choose(next: { column: string; subbucket?: string }) {
    setChoice(next);
    if (next.column !== 'hold') setHoldDate('');
  }

  function apply() {
    // The browser reports past and invalid dates.
    if (holdField.current?.reportValidity() === false) return;
    if (choice) bulk.move(moveParams(selection.workflow, { ...choice, holdDate }));
    else bulk.setError(t('orders.bulkMovePickColumn'));
  }

  return (
    <Modal
      opened
      onClose={bulk.closeDialog}
      closeOnEscape={!busy}
      closeOnClickOutside={!busy}
      closeButtonProps={{ disabled: busy }}
      title={t('orders.bulkUpdateStatus', { count })}
      size="auto"
      classNames={{ content: classes.resizable, body: classes['resizable-body'] }}
    >
      <Radio.Group
        label={t('orders.bulkMoveTarget')}
        className={classes.choices}
        value={choice ? (choice.subbucket ?? choice.column) : null}
      >
        <ScrollArea.Autosize mah={360} mt="xs">
          <Stack gap="xs">
            {targets.map(({ key, label }) => (
              <Radio
                key={key}
                data-autofocus
                value={key}
                label={label}
                disabled={busy}
                onChange={() => choose({ column: key })}
              />
            ))}
            {subbuckets.length > 0 && (
              <Text size="sm" fw={600} mt="xs">
                {t('orders.incompleteSubstatusesTitle')}
              </Text>
            )}
            {subbuckets.map(({ code, label }) => (
              <Radio
                key={code}
                value={code}
                disabled={busy}
                onChange={() => choose({ column: 'incomplete', subbucket: code })}
                label={
                  <>
                    {label} <Badge size="sm">{t('orders.subStatusBadge')}</Badge>
                  </>
                }
              />
            ))}
            {targets.length + subbuckets.length === 0 && (
              <Text c="dimmed">{t('orders.bulkMoveNoTargets')}</Text>
            )}
          </Stack>
        </ScrollArea.Autosize>
      </Radio.Group>
      {choice?.column === 'hold' && (
        <TextInput
          ref={holdField}
          type="date"
          min={today}
          label={t('orders.holdDateLabel')}
          disabled={busy}
          value={holdDate}
          onChange={(event) => setHoldDate(event.currentTarget.value)}
        />
      )}
      {bulk.running === 'move' && !isEnded && (
        <Text role="status" size="sm" c="dimmed">
          {t('orders.bulkMoveProgress', {
            done: progress?.state === 'PROGRESS' ? progress.done : 0,
            total: progress?.total || count,
          })}
        </Text>
      )}
      {bulk.error && (
        <Text role="alert" size="sm" c="var(--mantine-color-red-text)">
          {bulk.error}
        </Text>
      )}
      <Group justify="flex-end">
        <Button disabled={busy} onClick={bulk.closeDialog}>
          {t('orders.cancel')}
        </Button>
        <Button variant="filled" loading={bulk.running === 'move'} onClick={apply}>
          {t('orders.bulkMoveApply')}
        </Button>
      </Group>
    </Modal>
  );
}
