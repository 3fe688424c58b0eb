import { Text, TextInput } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ApiError } from '../../../../../../common/office/calls/ApiError';
import { useChange } from '../../../../../../common/office/calls/useChange';
import { FormFrame } from '../../../../../../common/office/form/FormFrame';
import { type StaffMember, staffChanges } from '../../../../../api/staff/staff';
import { isEmail } from '../staffRules';
import type { StaffMessages } from '../useStaffMessages';
import { ActorPasswordField } from './ActorPasswordField';
import { LoginSection } from './LoginSection';

interface EmailSectionProps {
  member: StaffMember;
  messages: StaffMessages;
  onChanged(changes: Partial<StaffMember>): void;
}

export function EmailSection({ member, messages, onChanged }: EmailSectionProps) {
  const { t } = useTranslation();
  return (
    <LoginSection
      title={t('hrm.email')}
      text={<bdi>{member.email || '—'}</bdi>}
      openText={t('hrm.changeEmail')}
      form={(close, succeed) => (
        <EmailForm
          id={member.user_id}
          onBack={close}
          onChanged={(email) => {
            messages.tell({ error: null });
            succeed(t('hrm.emailChangeOk'));
            onChanged({ email });
          }}
        />
      )}
    />
  );
}

interface Errors {
  email?: string;
  actor?: string;
  form?: unknown;
}

interface EmailFormProps {
  id: number;
  onBack(): void;
  onChanged(email: string): void;
}

function EmailForm({ id, onBack, onChanged }: EmailFormProps) {
  const { t } = useTranslation();
  const [email, setEmail] = useState('');
  const [password, setPassword] = useState('');
  const [errors, setErrors] = useState<Errors>({});
  const change = useChange(staffChanges.changeEmail, {
    onDone: (answer) => onChanged(answer.email),
    onFailure(error) {
      const code = error instanceof ApiError ? error.code : '';
      if (code === 'invalid_credentials') setErrors({ actor: t('hrm.adminResetActorWrong') });
      else if (code === 'invalid_email') setErrors({ email: t('hrm.invalidEmail') });
      else if (code === 'email_taken') setErrors({ email: t('hrm.emailTaken') });
      else setErrors({ form: error });
    },
  });

  function submit() {
    const newErrors: Errors = {
      ...(!isEmail(email) && { email: t(email.trim() ? 'hrm.invalidEmail' : 'hrm.emailRequired') }),
      ...(!password && { actor: t('hrm.actorPasswordRequired') }),
    };
    setErrors(newErrors);
    if (Object.keys(newErrors).length > 0) return;
    change.press({ id, new_email: email.trim(), actor_password: password });
  }

  return (
    <FormFrame
      form={{ submit, isPending: change.isPending, error: errors.form }}
      cancel={onBack}
      cancelText={t('common.back')}
      isIncomplete={!email.trim() || !password}
      saveText={t('hrm.changeEmail')}
    >
      <Text size="sm">{t('hrm.emailChangeHint')}</Text>
      <TextInput
        type="email"
        dir="ltr"
        label={t('hrm.newEmail')}
        autoComplete="off"
        error={errors.email}
        value={email}
        onChange={({ currentTarget }) => {
          setEmail(currentTarget.value);
          setErrors(({ email: _, ...others }) => others);
        }}
      />
      <ActorPasswordField
        error={errors.actor}
        value={password}
        onChange={({ currentTarget }) => {
          setPassword(currentTarget.value);
          setErrors(({ actor: _, ...others }) => others);
        }}
      />
    </FormFrame>
  );
}
