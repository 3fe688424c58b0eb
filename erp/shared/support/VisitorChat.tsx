import { Button, Group, Stack, Text, Textarea, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { type FormEvent, useEffect, useState } from 'react';
import { localStore } from '../../../common/device/storage';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { ApiError } from '../../../common/office/calls/ApiError';
import { Loaded } from '../../../common/office/calls/Loaded';
import { useChange } from '../../../common/office/calls/useChange';
import { supportChanges, supportQueries } from '../../api/administration/support';
import { useTranslation } from '../../frame/useTranslation';
import { Thread } from './Thread';

/** Stores the token that is a visitor's only access to the conversation. */
const SUPPORT_CHAT_TOKEN_KEY = 'brimvale_erp_support_chat_token';

const isRefused = (status: number) => status >= 400 && status < 500 && status !== 408 && status !== 429;

export function VisitorChat() {
  const { t } = useTranslation();
  const [token, setToken] = useState(() => localStore.get(SUPPORT_CHAT_TOKEN_KEY));
  const chat = useQuery({
    ...supportQueries.visitorChat(token ?? ''),
    enabled: token !== null,
  });
  // Only discards the token if the service rejects it: a network error must not cost visitors their conversation.
  const isRejected = chat.error instanceof ApiError && isRefused(chat.error.status);
  // The service may return a new token.
  const current = isRejected ? null : chat.data?.chat_token || token;
  useEffect(() => {
    if (current) localStore.set(SUPPORT_CHAT_TOKEN_KEY, current);
    else localStore.remove(SUPPORT_CHAT_TOKEN_KEY);
  }, [current]);

  if (!current) return <Start onStarted={setToken} />;
  return (
    <Loaded query={chat}>
      {(ticket) => (
        <Thread
          ticket={ticket}
          reader={{ token: current }}
          backText={t('support.liveChat.changeEmail')}
          onBack={() => setToken(null)}
        />
      )}
    </Loaded>
  );
}

function Start({ onStarted }: { onStarted(token: string): void }) {
  const { t } = useTranslation();
  const [email, setEmail] = useState('');
  const [hasEmail, setHasEmail] = useState(false);
  const [isInvalid, setIsInvalid] = useState(false);
  const [message, setMessage] = useState('');
  const start = useChange(supportChanges.startVisitorChat, {
    onDone: ({ chat_token }) => chat_token && onStarted(chat_token),
  });

  function submit(event: FormEvent) {
    event.preventDefault();
    const isEmail = /^\S+@\S+\.\S+$/.test(email.trim());
    setIsInvalid(!isEmail);
    if (!hasEmail) setHasEmail(isEmail);
    else if (message.trim()) start.press({ email: email.trim(), message: message.trim() });
  }

  return (
    <form onSubmit={submit} noValidate>
      <Stack>
        {hasEmail ? (
          <>
            <Text>{t('support.liveChat.noOpenChat')}</Text>
            <Textarea
              autoFocus
              rows={3}
              aria-label={t('support.liveChat.typeHere')}
              placeholder={t('support.liveChat.typeHere')}
              value={message}
              onChange={(event) => setMessage(event.currentTarget.value)}
            />
            <FailureAlert error={start.error} />
          </>
        ) : (
          <TextInput
            type="email"
            aria-label={t('common.field.email')}
            placeholder={t('support.public.emailPlaceholder')}
            value={email}
            onChange={(event) => {
              setEmail(event.currentTarget.value);
              setIsInvalid(false);
            }}
            error={isInvalid && t('support.validation.emailInvalid')}
          />
        )}
        <Group justify="flex-end">
          {hasEmail && <Button onClick={() => setHasEmail(false)}>{t('support.backToList')}</Button>}
          <Button type="submit" variant="filled" loading={start.isPending}>
            {t(hasEmail ? 'support.liveChat.start' : 'support.liveChat.continue')}
          </Button>
        </Group>
      </Stack>
    </form>
  );
}
