import { Alert, Stack } from '@mantine/core';
import IconCheck from '@tabler/icons-react/icons/IconCheck';
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import type { RoleChoices } from '../roleNames';
import classes from './Staff.module.css';

interface Messages {
  error: unknown;
  success: string | null;
  /** Result of a bulk invitation. */
  bulk: string | null;
}

export interface StaffMessages {
  /** Messages that are not passed stay as they are. */
  tell(messages: Partial<Messages>): void;
  fail(error: unknown): void;
  /** Shown below the list: above it, another row would move under the pointer. */
  failInRow(error: unknown): void;
}

/** Common props of all forms for staff. */
export interface StaffFormProps {
  roles: RoleChoices;
  messages: StaffMessages;
  onClose(): void;
}

/** Messages about the last actions. They are shown above the list, whichever dialog they are from. */
export function useStaffMessages() {
  const { t } = useTranslation();
  const [{ error, success, bulk }, setMessages] = useState<Messages>({
    error: null,
    success: null,
    bulk: null,
  });
  const [rowError, setRowError] = useState<unknown>(null);
  const [messageCount, setMessageCount] = useState(0);
  const alerts = useRef<HTMLDivElement>(null);
  // Scrolls to the messages, as the clicked button may be far down the list.
  useEffect(() => {
    if (messageCount > 0) alerts.current?.scrollIntoView({ block: 'nearest' });
  }, [messageCount]);

  function tell(messages: Partial<Messages>) {
    setMessages((now) => ({ ...now, ...messages }));
    setRowError(null);
    if (Object.values(messages).some(Boolean)) setMessageCount((count) => count + 1);
  }
  return {
    tell,
    fail: (failure: unknown) => tell({ error: failure }),
    failInRow: setRowError,
    rowFailure: <FailureAlert title={t('common.error')} error={rowError} />,
    alerts: Boolean(error || success || bulk) && (
      <Stack ref={alerts} className={classes.told}>
        <FailureAlert title={t('common.error')} error={error} />
        {[success, bulk].map(
          (text) =>
            text && (
              <Alert key={text} color="teal" role="status" icon={<IconCheck size={20} stroke={1.6} />}>
                {text}
              </Alert>
            ),
        )}
      </Stack>
    ),
  };
}
