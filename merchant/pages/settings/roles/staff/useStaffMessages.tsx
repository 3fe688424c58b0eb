import { Alert } from '@mantine/core';
import IconCheck from '@tabler/icons-react/icons/IconCheck';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/FailureAlert';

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
}

/** What the last actions brought; shown above the list, whatever dialog they came from. */
export function useStaffMessages() {
  const { t } = useTranslation();
  const [{ error, success, bulk }, setMessages] = useState<Messages>({
    error: null,
    success: null,
    bulk: null,
  });
  const tell = (messages: Partial<Messages>) => setMessages((now) => ({ ...now, ...messages }));
  return {
    tell,
    fail: (failure: unknown) => tell({ error: failure }),
    alerts: (
      <>
        <FailureAlert title={t('common.error')} error={error} />
        {[success, bulk].map(
          (text) =>
            text && (
              <Alert key={text} color="teal" role="status" icon={<IconCheck size={20} stroke={1.6} />}>
                {text}
              </Alert>
            ),
        )}
      </>
    ),
  };
}
