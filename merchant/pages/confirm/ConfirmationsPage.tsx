import { Group, Stack } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useSearchParams } from 'react-router';
import { PageHead } from '../../../common/office/PageHead';
import { PageTabs } from '../../shared/PageTabs';
import { ClaimNextCall } from './ClaimNextCall';
import { ConfirmationQueueTab } from './ConfirmationQueueTab';
import { FraudReviewTab } from './FraudReviewTab';

/** Order confirmation calls, and fraud checks that need a manual decision. */
export default function ConfirmationsPage() {
  const { t } = useTranslation();
  const [params, setParams] = useSearchParams();
  const isReview = params.get('tab') === 'review';
  return (
    <Stack className="crm-page">
      <PageHead title={t('confirmations.title')} note={t('confirmations.subtitle')} />
      <Group gap="md">
        <PageTabs
          label={t('confirmations.title')}
          names={['queue', 'review']}
          text={(name) => t(name === 'queue' ? 'confirmations.tabQueue' : 'confirmations.tabReview')}
          value={isReview ? 'review' : 'queue'}
          onChange={(name) => setParams(name === 'review' ? { tab: name } : {})}
        />
        {!isReview && <ClaimNextCall />}
      </Group>
      {isReview ? <FraudReviewTab /> : <ConfirmationQueueTab />}
    </Stack>
  );
}
