import { Button } from '@mantine/core';
import { Fragment, type RefObject } from 'react';
import { useTranslation } from 'react-i18next';
import { Bubble } from './Bubble';
import { DeliveryMark } from './DeliveryMark';
import type { OutgoingMessage } from './draft';
import { keepFocusProps } from './keepFocusProps';
import { Note } from './Note';
import talk from './talk.module.css';
import { useDraft } from './useDraft';

interface OutboxProps {
  conversation: string;
  messages: readonly OutgoingMessage[];
  field: RefObject<HTMLTextAreaElement | null>;
}

/** Messages that are being sent or have failed, shown below the others. */
export function Outbox({ conversation, messages, field }: OutboxProps) {
  const { t } = useTranslation();
  const { isEmpty, retry, edit } = useDraft(conversation);
  return messages.map((message) => {
    const { id, body, isNote, status } = message;
    const isFailed = status === 'failed';
    return (
      <Fragment key={id}>
        {isNote ? (
          <Note text={body} isFailed={isFailed} />
        ) : (
          <Bubble isOwn isFailed={isFailed} text={body} foot={<DeliveryMark status={status} />} />
        )}
        {isFailed && (
          <div className={talk.unsent} data-note={isNote || undefined}>
            <Button size="compact-sm" onClick={() => retry(message)} {...keepFocusProps}>
              {t('common.retry')}
            </Button>
            <Button
              size="compact-sm"
              // Disabled while the field contains text, which would be lost.
              disabled={!isEmpty}
              onClick={() => {
                edit(message);
                field.current?.focus();
              }}
            >
              {t('common.edit')}
            </Button>
          </div>
        )}
      </Fragment>
    );
  });
}
