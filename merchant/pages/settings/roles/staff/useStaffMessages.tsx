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
  /** What became of a list of invitations. */
  bulk: string | null;
}

export interface StaffMessages {
  /** What is not named stays as it is. */
  tell(messages: Partial<Messages>): void;
  fail(error: unknown): void;
  /** Stands below the list: above it, it would move another row under the mouse. */
  failInRow(error: unknown): void;
}

/** What every form about staff is given. */
export interface StaffFormProps {
  roles: RoleChoices;
  messages: StaffMessages;
  onClose(): void;
}

/** What the last actions brought; shown above the list, whatever dialog they came from. */
export function useStaffMessages() {
  const { t } = useTranslation();
  const [{ error, success, bulk }, setMessages] = useState<Messages>({
    error: null,
    success: null,
    bulk: null,
  });
  const [rowError, setRowError] = useState<unknown>(null);
  const [toldCount, setToldCount] = useState(0);
  const alerts = useRef<HTMLDivElement>(null);
  // After a press far down the list they would be out of sight otherwise.
  useEffect(() => {
    if (toldCount > 0) alerts.current?.scrollIntoView({ block: 'nearest' });
  }, [toldCount]);

  function tell(messages: Partial<Messages>) {
    setMessages((now) => ({ ...now, ...messages }));
    setRowError(null);
    if (Object.values(messages).some(Boolean)) setToldCount((count) => count + 1);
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
