import { Alert, Button, Stack } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { Link, useParams } from 'react-router';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageHead } from '../../../../common/office/PageHead';
import { billQueries } from '../../../api/purchases/bills';
import { useTranslation } from '../../../frame/useTranslation';
import { PartyNamesError } from '../../../shared/parties/PartyNamesError';
import { BillAttachmentsPanel } from './BillAttachmentsPanel';
import { BillCard } from './BillCard';
import { BillLines } from './BillLines';

export default function VendorBillDetailPage() {
  const { t } = useTranslation();
  const id = Number(useParams().billId);
  if (Number.isFinite(id)) return <BillById key={id} id={id} />;
  return <Alert color="red">{t('ap.detail.invalidBill')}</Alert>;
}

/** One bill with its lines, actions and attachments. */
function BillById({ id }: { id: number }) {
  const { t } = useTranslation();
  const bill = useQuery(billQueries.detail(id));
  return (
    <Stack className="erp-page">
      <PageHead title={t('ap.detail.title')} note={t('ap.detail.description')}>
        <Button component={Link} to="/ap" dir="auto">
          {t('ap.detail.backToAp')}
        </Button>
      </PageHead>
      <PartyNamesError />
      <Loaded query={bill} failedTitle={t('ap.detail.errorTitle')}>
        {(loaded) => (
          <Stack>
            <BillCard bill={loaded} />
            <BillLines lines={loaded.lines} />
            <BillAttachmentsPanel billId={id} />
          </Stack>
        )}
      </Loaded>
    </Stack>
  );
}
