import { PasswordInput } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ApiError } from '../../../../../../common/office/calls/ApiError';
import { useChange } from '../../../../../../common/office/calls/useChange';
import { FormFrame } from '../../../../../../common/office/form/FormFrame';
import { staffChanges } from '../../../../../api/staff/staff';
import { ActorPasswordField } from './ActorPasswordField';
import { LoginSection } from './LoginSection';

export function PasswordSection({ id }: { id: number }) {
  const { t } = useTranslation();
  return (
    <LoginSection
      title={t('hrm.setPasswordTitle')}
      text={t('hrm.setPasswordHint')}
      openText={t('hrm.setPasswordTitle')}
      form={(close, succeed) => (
        <PasswordForm id={id} onBack={close} onDone={() => succeed(t('hrm.setPasswordOk'))} />
      )}
    />
  );
}

interface Errors {
  password?: string;
  actor?: string;
  form?: unknown;
}

interface PasswordFormProps {
  id: number;
  onBack(): void;
  onDone(): void;
}

function PasswordForm({ id, onBack, onDone }: PasswordFormProps) {
  const { t } = useTranslation();
  const [typed, setTyped] = useState({ password: '', confirmed: '', actor: '' });
  const [errors, setErrors] = useState<Errors>({});
  const change = useChange(staffChanges.setPassword, {
    onDone,
    onFailure(error) {
      const { code, message } = error instanceof ApiError ? error : { code: '', message: '' };
      if (code === 'invalid_credentials') setErrors({ actor: t('hrm.adminResetActorWrong') });
      else if (code === 'weak_password' || code === 'missing_field') setErrors({ password: message });
      else setErrors({ form: error });
    },
  });

  function submit() {
    const newErrors: Errors = {
      ...(typed.password !== typed.confirmed && { password: t('hrm.passwordMismatch') }),
      ...(!typed.password && { password: t('hrm.passwordRequired') }),
      ...(!typed.actor && { actor: t('hrm.actorPasswordRequired') }),
    };
    setErrors(newErrors);
    if (Object.keys(newErrors).length > 0) return;
    change.press({ id, new_password: typed.password, actor_password: typed.actor });
  }

  const field = (name: keyof typeof typed) => ({
    value: typed[name],
    onChange({ currentTarget }: { currentTarget: HTMLInputElement }) {
      setTyped({ ...typed, [name]: currentTarget.value });
      setErrors(({ password, actor, form }) => ({
        ...(name === 'actor' && password && { password }),
        ...(name !== 'actor' && actor && { actor }),
        form,
      }));
    },
  });

  return (
    <FormFrame
      form={{ submit, isPending: change.isPending, error: errors.form }}
      cancel={onBack}
      cancelText={t('common.back')}
      isIncomplete={!typed.password || !typed.confirmed || !typed.actor}
      saveText={t('hrm.setPasswordTitle')}
    >
      <PasswordInput
        label={t('hrm.newPassword')}
        autoComplete="new-password"
        error={errors.password}
        {...field('password')}
      />
      <PasswordInput label={t('hrm.confirmPassword')} autoComplete="new-password" {...field('confirmed')} />
      <ActorPasswordField error={errors.actor} {...field('actor')} />
    </FormFrame>
  );
}
