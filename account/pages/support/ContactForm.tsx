import { Textarea, TextInput } from '@mantine/core';
import type { ChangeEvent } from 'react';
import { usePersistedState } from '../../../common/session/usePersistedState';
import { sendContactMessage } from '../../api/support';
import { useAuth } from '../../frame/AuthProvider';
import { useTexts } from '../../frame/i18n';
import { SubmitForm } from '../../shared/SubmitForm';
import { withContext } from './supportContext';

interface ContactFormProps {
  /** Sent in front of the message. */
  context: string;
  onSent(): void;
}

export function ContactForm({ context, onSent }: ContactFormProps) {
  const t = useTexts();
  const { email } = useAuth();
  const [typed, setTyped] = usePersistedState('message to support', {
    name: '',
    email: email ?? '',
    message: '',
  });
  const field = (name: keyof typeof typed) => ({
    name,
    value: typed[name],
    onChange: ({ currentTarget: { value } }: ChangeEvent<HTMLInputElement | HTMLTextAreaElement>) =>
      setTyped((now) => ({ ...now, [name]: value })),
  });
  return (
    <SubmitForm
      submitLabel={t('support.send')}
      submitProps={{ variant: 'filled', fullWidth: true }}
      onSubmit={async () => {
        await sendContactMessage({ ...typed, message: withContext(typed.message, context) });
        onSent();
      }}
    >
      <TextInput {...field('name')} label={t('support.name')} autoComplete="name" required />
      <TextInput {...field('email')} label={t('common.email')} type="email" autoComplete="email" required />
      <Textarea
        {...field('message')}
        label={t('support.message')}
        description={t('support.messageHint')}
        required
        minRows={4}
        autosize
      />
    </SubmitForm>
  );
}
