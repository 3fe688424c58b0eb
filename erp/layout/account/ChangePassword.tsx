import { PasswordInput, Text } from '@mantine/core';
import { useState } from 'react';
import { ApiError } from '../../../common/office/calls/ApiError';
import { useChange } from '../../../common/office/calls/useChange';
import { FormFrame } from '../../../common/office/form/FormFrame';
import { accountChanges } from '../../api/administration/account';
import { useTranslation } from '../../frame/useTranslation';

const EMPTY = { current: '', next: '', repeated: '' };

/** Changes the password of the platform account, which has to be signed in in this browser too. */
export function ChangePassword() {
  const { t } = useTranslation();
  const [typed, setTyped] = useState(EMPTY);
  const [isDone, setDone] = useState(false);
  const change = useChange(accountChanges.changePassword, {
    isForm: true,
    onDone() {
      setTyped(EMPTY);
      setDone(true);
    },
  });
  const field = (name: keyof typeof EMPTY, autoComplete: string) => ({
    required: true,
    autoComplete,
    value: typed[name],
    onChange: (event: { currentTarget: HTMLInputElement }) => {
      setDone(false);
      setTyped({ ...typed, [name]: event.currentTarget.value });
    },
  });
  const { current, next, repeated } = typed;
  const isWithoutAccount = change.error instanceof ApiError && change.error.status === 401;

  return (
    <FormFrame
      form={{
        submit: () => change.press({ current_password: current, new_password: next }),
        isPending: change.isPending,
        error: isWithoutAccount ? t('settings.security.accountRequired') : change.error,
      }}
      isIncomplete={!current || !next || next !== repeated}
    >
      <PasswordInput
        label={t('settings.security.currentPassword')}
        {...field('current', 'current-password')}
      />
      <PasswordInput label={t('settings.security.newPassword')} {...field('next', 'new-password')} />
      <PasswordInput
        label={t('settings.security.confirmPassword')}
        {...field('repeated', 'new-password')}
        error={next && repeated && next !== repeated && t('settings.security.passwordMismatch')}
      />
      {isDone && (
        <Text c="teal" role="status">
          {t('settings.security.passwordChanged')}
        </Text>
      )}
    </FormFrame>
  );
}
