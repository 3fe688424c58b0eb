import { ActionIcon } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconChevronDown from '@tabler/icons-react/icons/IconChevronDown';
import IconChevronUp from '@tabler/icons-react/icons/IconChevronUp';
import { useQuery } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { PageCard } from '../../../common/office/PageCard';
import { isBdMobile } from '../../../common/office/values/phones';
import { customerIntelligenceQuery } from '../../api/orders/customerIntelligence';
import { CustomerIntelligenceDetails } from './intelligence/CustomerIntelligenceDetails';
import { RefreshCouriersButton } from './intelligence/RefreshCouriersButton';
import { readIntelligence } from './intelligence/readIntelligence';

interface CustomerIntelligenceCardProps {
  /** As typed. The card is only shown for Bangladeshi mobile numbers. */
  phone: string;
  /** Shown below the customer's figures. */
  footer?: ReactNode;
}

/** Shows how risky it is to send a parcel to this phone number. */
export function CustomerIntelligenceCard({ phone: typedPhone, footer }: CustomerIntelligenceCardProps) {
  const { t } = useTranslation();
  const [expanded, { toggle }] = useDisclosure(true);
  const phone = typedPhone.trim();
  const isMobile = isBdMobile(phone);
  const { data, error, refetch } = useQuery({ ...customerIntelligenceQuery(phone), enabled: isMobile });
  if (!isMobile) return null;

  const Chevron = expanded ? IconChevronUp : IconChevronDown;
  return (
    <PageCard
      title={t('customerIntelligence.title')}
      end={
        <>
          {expanded && data && readIntelligence(data).hasCouriers && <RefreshCouriersButton phone={phone} />}
          <ActionIcon
            size={30}
            aria-label={expanded ? t('common.collapse') : t('common.expand')}
            aria-expanded={expanded}
            onClick={toggle}
          >
            <Chevron size={18} stroke={1.6} />
          </ActionIcon>
        </>
      }
    >
      <FailureAlert error={error} onRetry={() => void refetch()} />
      {expanded && !error && <CustomerIntelligenceDetails record={data} footer={footer} />}
    </PageCard>
  );
}
