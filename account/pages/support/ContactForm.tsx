import { Textarea, TextInput } from '@mantine/core';
import { useKeptState } from '../../../common/session/useKeptState';
import { sendContactMessage } from '../../api/support';
import { useAuth } from '../../frame/AuthProvider';
import { useTexts } from '../../frame/i18n';
import { SubmitForm } from '../../shared/SubmitForm';
import { withContext } from './supportContext';

interface ContactFormProps {
  /** Goes out in front of the message. */
  context: string;
  onSent(): void;
}

export function ContactForm({ context, onSent }: ContactFormProps) {
  const t = useTexts();
  const { email } = useAuth();
  const [message, setMessage] = useKeptState('support message', '');
  return (
    <SubmitForm<'name' | 'email' | 'message'>
      submitLabel={t('support.send')}
      submitProps={{ variant: 'filled', fullWidth: true }}
      onSubmit={async (typed) => {
        await sendContactMessage({ ...typed, message: withContext(typed.message, context) });
        onSent();
      }}
    >
      <TextInput label={t('support.name')} name="name" autoComplete="name" required />
      <TextInput
        label={t('common.email')}
        name="email"
        type="email"
        autoComplete="email"
        required
        defaultValue={email ?? ''}
      />
      <Textarea
        label={t('support.message')}
        description={t('support.messageHint')}
        name="message"
        value={message}
        onChange={(event) => setMessage(event.currentTarget.value)}
        required
        minRows={4}
        autosize
      />
    </SubmitForm>
  );
}
