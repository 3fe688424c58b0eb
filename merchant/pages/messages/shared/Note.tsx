import { Badge } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import talk from './talk.module.css';

/** An internal note in a conversation with a customer. */
export function Note({ text, isFailed = false }: { text: string | null | undefined; isFailed?: boolean }) {
  const { t } = useTranslation();
  return (
    <div className={talk.note} data-failed={isFailed || undefined}>
      <Badge color="yellow" flex="none">
        {t('inbox.internalNote')}
      </Badge>
      <span dir="auto" className={talk.text}>
        {text || '—'}
      </span>
    </div>
  );
}
