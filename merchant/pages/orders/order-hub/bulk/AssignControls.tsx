import { Button, TextInput } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { parseRecordId } from '../../../../shared/parseRecordId';
import { AgentPicker } from './AgentPicker';
import classes from './bulk.module.css';
import type { BulkActions } from './useBulkActions';

/** Assigns the selected orders to a user. The list of names and the id field show the same value. */
export function AssignControls({ bulk, size }: { bulk: BulkActions; size?: 'xs' }) {
  const { t } = useTranslation();
  const [userId, setUserId] = useState('');

  function assign(event: FormEvent) {
    event.preventDefault();
    const id = parseRecordId(userId);
    if (id > 0 && Number.isInteger(id)) bulk.assign(id);
    else bulk.setError(t('opsQueue.invalidAgentId'));
  }

  return (
    <form className={classes.assign} onSubmit={assign}>
      <AgentPicker
        size={size}
        value={parseRecordId(userId) > 0 ? String(parseRecordId(userId)) : null}
        onChange={(id) => setUserId(id ?? '')}
        disabled={bulk.busy}
      />
      <TextInput
        size={size}
        className={classes['user-id']}
        aria-label={t('opsQueue.agentUserId')}
        placeholder={t('opsQueue.agentUserId')}
        inputMode="numeric"
        value={userId}
        onChange={(event) => setUserId(event.currentTarget.value)}
      />
      <Button type="submit" size={size} disabled={bulk.busy} loading={bulk.running === 'assign'}>
        {t('opsQueue.assignAgent')}
      </Button>
    </form>
  );
}
