import { Box, Button, Card, Group, Stack } from '@mantine/core';
import IconCoins from '@tabler/icons-react/icons/IconCoins';
import { useQuery } from '@tanstack/react-query';
import { type FormEvent, useState } from 'react';
import { Loaded } from '../../../common/office/calls/Loaded';
import { focusInvalidField } from '../../../common/office/form/useFieldValidity';
import { PageHead } from '../../../common/office/PageHead';
import { useDialogFor } from '../../../common/office/useDialogFor';
import { collectingQueries } from '../../api/sales/collecting';
import { useTranslation } from '../../frame/useTranslation';
import { EmptyState } from '../../shared/EmptyState';
import { MainActions } from '../../shared/MainActions';
import { LikelyCustomers } from '../../shared/parties/LikelyCustomers';
import { CustomerSelect } from '../../shared/pickers/CustomerSelect';
import classes from './ArLedger.module.css';
import { Ledger } from './Ledger';
import { NoteDialog } from './NoteDialog';
import { ReceiptDialog } from './ReceiptDialog';

/** The ledger of one customer, with buttons for adding receipts and notes. */
export default function ArLedgerPage() {
  const { t } = useTranslation();
  const [partyId, setPartyId] = useState<number | null>(null);
  const receipt = useDialogFor<number>();
  const note = useDialogFor<{ partyId: number; docType: 'standard' | 'credit_note' }>();
  const hasNoParty = partyId === null;

  function add(event: FormEvent<HTMLFormElement>) {
    event.preventDefault();
    if (focusInvalidField(event)) return;
    const { submitter } = event.nativeEvent as SubmitEvent;
    const { value: docType } = submitter as HTMLButtonElement;
    if (partyId === null) return;
    if (docType === 'standard' || docType === 'credit_note') note.open({ partyId, docType });
    else receipt.open(partyId);
  }

  return (
    <Stack className="erp-page">
      <PageHead title={t('arledger.page.title')} note={t('arledger.page.description')} />
      <Card data-ends-level component="form" noValidate padding="md" className={classes.bar} onSubmit={add}>
        <CustomerSelect
          label={t('common.field.customer')}
          className={classes.customer}
          value={partyId}
          onChange={setPartyId}
        />
        <div className={classes.actions}>
          <MainActions>
            <Button
              type="submit"
              variant="filled"
              leftSection={<IconCoins size={16} stroke={1.6} />}
              disabled={hasNoParty}
            >
              {t('arledger.actions.recordReceipt')}
            </Button>
          </MainActions>
          <Group gap="sm" className={classes.notes}>
            <Button type="submit" value="standard" disabled={hasNoParty}>
              {t('arledger.actions.debitNote')}
            </Button>
            <Button type="submit" value="credit_note" disabled={hasNoParty}>
              {t('arledger.actions.creditNote')}
            </Button>
          </Group>
        </div>
      </Card>
      <Card padding={0}>
        {hasNoParty ? (
          <EmptyState title={t('arledger.emptySelectParty')}>
            {t('arledger.selectPartyDescription')}
            <Box mt="md">
              <LikelyCustomers justify="center" onChoose={setPartyId} />
            </Box>
          </EmptyState>
        ) : (
          <PartyLedger partyId={partyId} />
        )}
      </Card>
      {receipt.row !== undefined && (
        <ReceiptDialog {...receipt} key={`receipt ${receipt.key}`} partyId={receipt.row} />
      )}
      {note.row && <NoteDialog {...note} key={`note ${note.key}`} {...note.row} />}
    </Stack>
  );
}

function PartyLedger({ partyId }: { partyId: number }) {
  const { t } = useTranslation();
  const statement = useQuery(collectingQueries.statement(partyId));
  return (
    <Loaded query={statement} failedTitle={t('arledger.errorTitle')}>
      {(loaded) => <Ledger partyId={partyId} statement={loaded} />}
    </Loaded>
  );
}
