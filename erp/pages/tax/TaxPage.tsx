import { Stack } from '@mantine/core';
import { PageHead } from '../../../common/office/PageHead';
import { useTranslation } from '../../frame/useTranslation';
import { PageTabs } from '../../shared/PageTabs';
import { CertificatesTab } from './certificates/CertificatesTab';
import { TaxCodesTab } from './codes/TaxCodesTab';
import { TaxDocumentsTab } from './documents/TaxDocumentsTab';
import { FiscalPositionsTab } from './fiscal-positions/FiscalPositionsTab';
import { VatReturnsTab } from './returns/VatReturnsTab';
import { NotFilingBanner } from './shared/NotFilingBanner';
import { useTaxView } from './shared/useTaxView';

const TABS = {
  codes: TaxCodesTab,
  fiscal: FiscalPositionsTab,
  documents: TaxDocumentsTab,
  returns: VatReturnsTab,
  wht: CertificatesTab,
};

/** VAT and withholding tax: codes, documents, the monthly worksheet and certificates. */
export default function TaxPage() {
  const { t } = useTranslation();
  const { view, go } = useTaxView();
  return (
    <Stack>
      <PageHead title={t('tax.page.title')} note={t('tax.page.description')} />
      <NotFilingBanner />
      <PageTabs
        tabs={TABS}
        value={view.tab}
        onChange={(tab) => go({ tab })}
        label={(name) => t(`tax.tabs.${name}`)}
      />
    </Stack>
  );
}
