import { Button, Group, Modal, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import type { PressableChange } from '../../../../common/office/calls/useChange';
import { upsellQueries } from '../../../api/sales/upsellStatus';
import classes from './PickTargetDialog.module.css';

interface PickTargetDialogProps {
  opened: boolean;
  onClose: () => void;
  title: string;
  /** The current bucket of the contacts, whose rules define the allowed targets. */
  bucket: string;
  /** Returns the name of a target, or undefined if it isn't offered here. */
  nameOf: (code: string) => string | undefined;
  emptyText: string;
  submitText: string;
  change: Pick<PressableChange<never>, 'isPending' | 'error'>;
  onPick: (code: string) => void;
}

/** Selects the target for the selected contacts, from those that the bucket's rules allow. */
export function PickTargetDialog({ opened, onClose, title, ...form }: PickTargetDialogProps) {
  return (
    <Modal opened={opened} onClose={onClose} title={title} size={440}>
      <Targets onClose={onClose} {...form} />
    </Modal>
  );
}

function Targets(props: Omit<PickTargetDialogProps, 'opened' | 'title'>) {
  const { bucket, nameOf, emptyText, submitText, change, onPick, onClose } = props;
  const { t } = useTranslation();
  const rules = useQuery(upsellQueries.transitions(bucket));
  const [picked, setPicked] = useState<string | null>(null);

  function submit(event: FormEvent) {
    event.preventDefault();
    if (picked) onPick(picked);
  }

  return (
    <form onSubmit={submit}>
      <Stack>
        <Loaded query={rules}>
          {(data) => {
            const targets = data.flatMap(({ active, to_status_code: code }) => {
              const name = active ? nameOf(code) : undefined;
              return name ? [{ code, name }] : [];
            });
            if (targets.length === 0) return <Text c="dimmed">{emptyText}</Text>;
            return (
              <fieldset className={classes.targets}>
                {targets.map(({ code, name }) => (
                  <label key={code} className={classes.target}>
                    <input
                      data-autofocus
                      type="radio"
                      name="target"
                      checked={picked === code}
                      onChange={() => setPicked(code)}
                    />
                    <span dir="auto">{name}</span>
                  </label>
                ))}
              </fieldset>
            );
          }}
        </Loaded>
        <FailureAlert error={change.error} />
        <Group justify="flex-end" gap="sm">
          <Button onClick={onClose}>{t('common.cancel')}</Button>
          <Button type="submit" variant="filled" disabled={!picked} loading={change.isPending}>
            {submitText}
          </Button>
        </Group>
      </Stack>
    </form>
  );
}
