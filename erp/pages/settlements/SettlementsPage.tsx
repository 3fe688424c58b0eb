import { Alert, Button, Card, Group, Stack } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { Loaded } from '../../../common/office/calls/Loaded';
import { useChange } from '../../../common/office/calls/useChange';
import { PageCard } from '../../../common/office/PageCard';
import { PageHead } from '../../../common/office/PageHead';
import { showSuccessToast } from '../../../common/office/toasts';
import { monthOf } from '../../../common/values/days';
import { useToday } from '../../../common/values/useToday';
import { readMonth } from '../../api/readDay';
import { settlementChanges, settlementQueries } from '../../api/sales/settlements';
import { useTranslation } from '../../frame/useTranslation';
import { DateField } from '../../shared/DateField';
import { EmptyState } from '../../shared/EmptyState';
import { PartySelect } from '../../shared/pickers/PartySelect';
import { OpenBalances } from './OpenBalances';
import { SettlementRunsTable } from './SettlementRunsTable';

/** Monthly settlements of personal expenses that the company has paid: calculates, posts and reverses them. */
export default function SettlementsPage() {
  const { t } = useTranslation();
  const [partyId, setPartyId] = useState<number | null>(null);
  const thisMonth = monthOf(useToday());
  const [chosenMonth, chooseMonth] = useState('');
  const month = chosenMonth || thisMonth;
  const calculate = useChange(settlementChanges.createSettlement, {
    onDone: () => showSuccessToast(t('settlement.notifications.draftCreated')),
  });

  function settleNow(party: number) {
    setPartyId(party);
    chooseMonth('');
  }

  return (
    <Stack>
      <PageHead title={t('settlement.page.title')} note={t('settlement.page.description')} />
      <OpenBalances onSettle={settleNow} />
      <Card padding="md">
        <Group
          data-ends-level
          component="form"
          className="erp-filters"
          align="flex-end"
          gap="md"
          onSubmit={(event) => {
            event.preventDefault();
            // Fixes the month, so that it doesn't change if the user submits again after midnight.
            chooseMonth(month);
            if (partyId !== null) calculate.press({ party_id: partyId, month_of: `${month}-01` });
          }}
        >
          <PartySelect
            required
            flex="1 1 240px"
            maw={400}
            label={t('common.field.party')}
            placeholder={t('settlement.filters.partyPlaceholder')}
            value={partyId}
            onChange={setPartyId}
          />
          <DateField isMonth w={220} label={t('common.field.month')} value={month} onChange={chooseMonth} />
          <Button
            type="submit"
            variant="filled"
            disabled={partyId === null || !readMonth(month)}
            loading={calculate.isPending}
          >
            {t('settlement.buttons.calculate')}
          </Button>
        </Group>
      </Card>
      <FailureAlert error={calculate.error} />
      {partyId === null ? (
        <Card>
          <EmptyState title={t('settlement.empty.noPartyTitle')}>
            {t('settlement.empty.noPartyDescription')}
          </EmptyState>
        </Card>
      ) : (
        <Runs key={partyId} partyId={partyId} month={month} />
      )}
    </Stack>
  );
}

function Runs({ partyId, month }: { partyId: number; month: string }) {
  const { t } = useTranslation();
  const runs = useQuery(settlementQueries.list(partyId));
  return (
    <Loaded query={runs} failedTitle={t('settlement.errorTitle')}>
      {(all) => (
        <Stack>
          {all.length > 0 && !all.some(({ month_of }) => month_of === `${month}-01`) && (
            <Alert color="orange">{t('settlement.noRunForMonth', { month })}</Alert>
          )}
          <PageCard>
            {all.length === 0 ? (
              <EmptyState title={t('settlement.empty.noRunsTitle')}>
                {t('settlement.empty.noRunsDescription')}
              </EmptyState>
            ) : (
              <SettlementRunsTable runs={all} month={`${month}-01`} />
            )}
          </PageCard>
        </Stack>
      )}
    </Loaded>
  );
}
