import { Stack } from '@mantine/core';
import { PageHead } from '../../../common/office/PageHead';
import { useTranslation } from '../../frame/useTranslation';
import { CashCountCard } from './CashCountCard';
import { FoldedNote } from './FoldedNote';
import { OpenLoans } from './OpenLoans';

/** The money that is really there, and what was borrowed when it was not. */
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
