import { Button, Group, Stack, Text, Title } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useSearchParams } from 'react-router';
import { ClaimNextCall } from './ClaimNextCall';
import { ConfirmationQueueTab } from './ConfirmationQueueTab';
import { FraudReviewTab } from './FraudReviewTab';

/** Calls that confirm an order, and fraud checks that a person has to decide. */
export default function ConfirmationsPage() {
  const { t } = useTranslation();
  const [params, setParams] = useSearchParams();
  const isReview = params.get('tab') === 'review';
  const tab = (chosen: boolean) =>
    ({ 'aria-pressed': chosen, variant: chosen ? 'light' : 'default' }) as const;
  return (
    <Stack className="crm-page">
      <div>
        <Title order={1}>{t('confirmations.title')}</Title>
        <Text c="dimmed">{t('confirmations.subtitle')}</Text>
      </div>
      <Group gap="xs">
        <Button {...tab(!isReview)} onClick={() => setParams({})}>
          {t('confirmations.tabQueue')}
        </Button>
        <Button {...tab(isReview)} onClick={() => setParams({ tab: 'review' })}>
          {t('confirmations.tabReview')}
        </Button>
        {!isReview && <ClaimNextCall />}
      </Group>
      {isReview ? <FraudReviewTab /> : <ConfirmationQueueTab />}
    </Stack>
  );
}
