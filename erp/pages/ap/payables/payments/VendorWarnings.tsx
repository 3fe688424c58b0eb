import { Alert, Anchor } from '@mantine/core';
import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import type { ReactNode } from 'react';
import { Link } from 'react-router';
import type { PaymentMethod } from '../../../../api/purchases/paymentRuns';
import { useTranslation } from '../../../../frame/useTranslation';
import { paymentMethodLabel } from '../../shared/billLabels';
import type { VendorChecks } from './useVendorChecks';

/** Details that the selected vendors lack for this payment method, with links for adding them. */
export function VendorWarnings({ checks, method }: { checks: VendorChecks; method: PaymentMethod }) {
  const { t } = useTranslation();
  const { billWithoutTaxCode, vendorWithoutBankAccount, billWithoutWallet } = checks;
  const wallet = { method: paymentMethodLabel(method) };
  return (
    <>
      {billWithoutTaxCode && (
        <Warning title={t('ap.payments.whtCodeMissingTitle')}>
          {t('ap.payments.whtCodeMissingDescription')}{' '}
          <TextLink to={`/parties/${billWithoutTaxCode.party_id}`}>
            {t('ap.payments.whtSetForVendor', { name: billWithoutTaxCode.party_name })}
          </TextLink>
          {' · '}
          {t('ap.payments.companyDefault')}{' '}
          <TextLink to="/invoices">{t('ap.payments.invoiceSettings')}</TextLink>
        </Warning>
      )}
      {vendorWithoutBankAccount !== undefined && (
        <Warning title={t('ap.payments.bankAccountMissingTitle')}>
          {t('ap.payments.bankAccountMissingDescription')}{' '}
          <TextLink to={`/parties/${vendorWithoutBankAccount}`}>
            {t('ap.payments.bankPartyLink', { id: vendorWithoutBankAccount })}
          </TextLink>
        </Warning>
      )}
      {billWithoutWallet && (
        <Warning title={t('ap.payments.mobileNumberMissingTitle', wallet)}>
          {t('ap.payments.mobileNumberMissingDescription', wallet)}{' '}
          <TextLink to={`/parties/${billWithoutWallet.party_id}`}>
            {t('ap.payments.mobileWalletLink', { name: billWithoutWallet.party_name })}
          </TextLink>
        </Warning>
      )}
    </>
  );
}

export const Warning = ({ title, children }: { title?: string; children: ReactNode }) => (
  <Alert color="orange" title={title} icon={<IconAlertTriangle size={20} stroke={1.6} />}>
    {children}
  </Alert>
);

/** Opens in a new tab, as the selected bills would be lost. */
export const TextLink = ({ to, children }: { to: string; children: ReactNode }) => (
  <Anchor component={Link} to={to} target="_blank" inherit dir="auto">
    {children}
  </Anchor>
);
