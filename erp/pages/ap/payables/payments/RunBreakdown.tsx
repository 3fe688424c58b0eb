import { Alert, Group, Text } from '@mantine/core';
import type { PaymentRun } from '../../../../api/purchases/paymentRuns';
import { useTranslation } from '../../../../frame/useTranslation';
import { Figure } from '../../../../shared/Figure';
import { MoneyText } from '../../../../shared/MoneyText';
import { grossOfRun, whyNothingWithheld } from './runFacts';
import { useDefaultTaxCode } from './useDefaultTaxCode';
import { TextLink, Warning } from './VendorWarnings';

/** The gross amount of a run, the tax withheld from it, and the amount paid out. */
export function RunBreakdown({ run }: { run: PaymentRun }) {
  const { t } = useTranslation();
  const { applications, on_account_amount = '0', withholding_amount = '0', withholding_status } = run;
  const reason = whyNothingWithheld(run);
  const { defaultCode } = useDefaultTaxCode(reason === 'unconfigured');
  const vendor = applications[0]?.party_id;
  const certified = applications.filter(({ withholding_certificate_id: id }) => id !== null);
  return (
    <>
      <Text fw={600}>{t('ap.paymentBreakdown.title')}</Text>
      <Group gap="12px 32px" align="start">
        <Figure
          label={t('ap.paymentBreakdown.gross')}
          value={grossOfRun(run)}
          suffix="BDT"
          note={
            Number(on_account_amount) > 0 && (
              <>
                {t('ap.paymentBreakdown.inclOnAccount')} <MoneyText value={on_account_amount} suffix="BDT" />
              </>
            )
          }
        />
        <Figure
          label={t('ap.paymentBreakdown.withholdingTax')}
          value={withholding_amount}
          suffix="BDT"
          note={t('ap.paymentBreakdown.withholdingHint')}
        />
        <Figure
          isMain
          label={t('ap.paymentBreakdown.netCashOut')}
          value={run.total_amount || '0'}
          suffix="BDT"
          note={t('ap.paymentBreakdown.bankWallet')}
        />
      </Group>
      {defaultCode === null && (
        <Warning title={t('ap.paymentBreakdown.whtNotConfiguredTitle')}>
          {t('ap.paymentBreakdown.whtNotConfiguredStart')} <code>wht_tax_code:VDS7</code>
          {t('ap.paymentBreakdown.whtNotConfiguredMiddle')} <code>vendor_wht_tax_code</code>{' '}
          {t('ap.paymentBreakdown.whtNotConfiguredEnd')}{' '}
          {vendor !== undefined && (
            <TextLink to={`/parties/${vendor}`}>{t('ap.paymentBreakdown.setWhtOnParty')}</TextLink>
          )}
          {' · '}
          <TextLink to="/tax">{t('ap.paymentBreakdown.taxCodesLink')}</TextLink>
        </Warning>
      )}
      {(reason === 'zero' || defaultCode) && (
        <Alert color="brand">{withholding_status.message || t('ap.paymentBreakdown.whtZeroMessage')}</Alert>
      )}
      {certified.length > 0 && (
        <div>
          <Text fw={600}>{t('ap.paymentBreakdown.certificates')}</Text>
          {certified.map(({ bill_id, withholding_certificate_id, withholding_amount: withheld }) => (
            <Text key={bill_id}>
              {t('ap.paymentBreakdown.billCertificateRef', {
                billId: bill_id,
                certId: withholding_certificate_id,
              })}
              <MoneyText value={withheld ?? '0'} suffix="BDT" /> —{' '}
              <TextLink to="/tax">{t('ap.paymentBreakdown.taxMushakLink')}</TextLink>
            </Text>
          ))}
        </div>
      )}
    </>
  );
}
