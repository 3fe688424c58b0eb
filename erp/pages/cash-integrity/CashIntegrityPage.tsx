import { Stack } from '@mantine/core';
import { PageHead } from '../../../common/office/PageHead';
import { useTranslation } from '../../frame/useTranslation';
import { CashCountCard } from './CashCountCard';
import { FoldedNote } from './FoldedNote';
import { OpenLoans } from './OpenLoans';

/** Cash counts, and the loans that covered a shortfall. */
export default function CashIntegrityPage() {
  const { t } = useTranslation();
  return (
    <Stack className="erp-page">
      <PageHead title={t('cash.page.title')} note={<FoldedNote>{t('cash.page.description')}</FoldedNote>} />
      <CashCountCard />
      <OpenLoans />
    </Stack>
  );
}
