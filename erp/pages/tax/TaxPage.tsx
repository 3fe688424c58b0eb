import { Stack, Tabs } from '@mantine/core';
import { PageHead } from '../../../common/office/PageHead';
import { useTranslation } from '../../frame/useTranslation';
import { CertificatesTab } from './certificates/CertificatesTab';
import { TaxCodesTab } from './codes/TaxCodesTab';
import { TaxDocumentsTab } from './documents/TaxDocumentsTab';
import { FiscalPositionsTab } from './fiscal-positions/FiscalPositionsTab';
import { VatReturnsTab } from './returns/VatReturnsTab';
import { NotFilingBanner } from './shared/NotFilingBanner';

const TABS = [
  ['codes', TaxCodesTab],
  ['fiscal', FiscalPositionsTab],
  ['documents', TaxDocumentsTab],
  ['returns', VatReturnsTab],
  ['wht', CertificatesTab],
] as const;

/** VAT and what is withheld: rates, documents, the month's worksheet and certificates. */
export default function TaxPage() {
  const { t } = useTranslation();
  return (
    <Stack>
      <PageHead title={t('tax.page.title')} note={t('tax.page.description')} />
      <NotFilingBanner />
      <Tabs defaultValue="codes" keepMounted={false}>
        <Tabs.List>
          {TABS.map(([name]) => (
            <Tabs.Tab key={name} value={name}>
              {t(`tax.tabs.${name}`)}
            </Tabs.Tab>
          ))}
        </Tabs.List>
        {TABS.map(([name, Tab]) => (
          <Tabs.Panel key={name} value={name} pt="md">
            <Tab />
          </Tabs.Panel>
        ))}
      </Tabs>
    </Stack>
  );
}
