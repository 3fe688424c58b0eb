import { Button, Stack, Text, TextInput } from '@mantine/core';
import IconPhone from '@tabler/icons-react/icons/IconPhone';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { useChange } from '../../../common/office/calls/useChange';
import { ignoreHeldEnter } from '../../../common/office/form/ignoreHeldEnter';
import { PageCard } from '../../../common/office/PageCard';
import type { DialerCall } from '../../api/inbox/dialer';
import { ivrChanges } from '../../api/inbox/ivr';
import { parseRecordId } from '../../shared/parseRecordId';

interface StartCallFormProps {
  /** Highlights the button while there is no current call. */
  isMain: boolean;
  onStarted(call: DialerCall): void;
}

export function StartCallForm({ isMain, onStarted }: StartCallFormProps) {
  const { t } = useTranslation();
  const [order, setOrder] = useState('');
  const start = useChange(ivrChanges.start, { onDone: onStarted });
  const isNumber = order.trim() !== '' && !Number.isNaN(parseRecordId(order));
  return (
    <PageCard title={t('ivr.originate')}>
      <form
        onKeyDown={ignoreHeldEnter}
        onSubmit={(event) => {
          event.preventDefault();
          if (isNumber) start.press(parseRecordId(order));
        }}
      >
        <Stack gap="sm">
          <Text size="sm" c="dimmed">
            {t('ivr.originateHint')}
          </Text>
          <TextInput
            dir="ltr"
            inputMode="numeric"
            label={t('ivr.orderId')}
            value={order}
            onChange={(event) => setOrder(event.currentTarget.value)}
          />
          <Button
            type="submit"
            variant={isMain ? 'filled' : 'default'}
            leftSection={<IconPhone size={16} stroke={1.6} />}
            disabled={!isNumber}
            loading={start.isPending}
          >
            {t('ivr.startCall')}
          </Button>
          <FailureAlert error={start.error} />
        </Stack>
      </form>
    </PageCard>
  );
}
