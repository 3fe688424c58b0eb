import { Card, Group, SimpleGrid, Stack, Text } from '@mantine/core';
import type { UseQueryResult } from '@tanstack/react-query';
import { useMemo } from 'react';
import { Loaded } from '../../../common/office/calls/Loaded';
import type { Aging } from '../../api/sales/aging';
import { useTranslation } from '../../frame/useTranslation';
import { EmptyState } from '../EmptyState';
import { seriesColor } from '../figures/aging';
import { FigureTable } from '../figures/FigureTable';
import type { FigureColumn } from '../figures/figureColumn';
import { PrintedReport, PrintedTable } from '../figures/PrintedReport';
import { DayField } from '../figures/RangeField';
import { RowLink } from '../figures/RowLink';
import { MoneyText } from '../MoneyText';

type AgedParty = Aging['parties'][number];

interface AgingReportProps {
  asOf: string;
  /** Called with an empty string when the date is cleared. */
  onAsOf(day: string): void;
  report: UseQueryResult<Aging>;
  /** The balance in the ledger; null if the service doesn't return it. */
  ledgerBalance: string | null | undefined;
  texts: {
    /** The heading when printed. */
    title: string;
    asOf: string;
    failed: string;
    total: string;
    control: string;
    party: string;
    /** The label of a bucket's total. */
    bucket(name: string): string;
    emptyTitle: string;
    emptyText: string;
  };
  /** The page that a party's row links to. */
  partyPath?(partyId: number): string;
}

/** The debts of each party on a date by days overdue, next to the balance in the ledger. */
export function AgingReport({ asOf, onAsOf, report, ledgerBalance, texts, partyPath }: AgingReportProps) {
  return (
    <Stack>
      <Group>
        <DayField label={texts.asOf} isLabelShown value={asOf} onChange={onAsOf} />
      </Group>
      <Loaded query={report} failedTitle={texts.failed}>
        {({ grand_total, buckets, bucket_totals, parties }) => (
          <Stack>
            <Card padding="md">
              <Group gap="4px 24px" align="baseline">
                <Text fw={700} size="lg">
                  {texts.total} <Sum value={grand_total} />
                </Text>
                {ledgerBalance != null && (
                  <Text c="dimmed">
                    {texts.control} <Sum value={ledgerBalance} />
                  </Text>
                )}
              </Group>
            </Card>
            <SimpleGrid cols={{ base: 2, sm: 4 }} spacing="sm">
              {buckets.map((name) => (
                <Card key={name} padding="sm">
                  <Text c="dimmed">
                    <bdi>{texts.bucket(name)}</bdi>
                  </Text>
                  <Text fw={700} size="md">
                    <Sum value={bucket_totals[name] ?? '0'} />
                  </Text>
                </Card>
              ))}
            </SimpleGrid>
            <Card padding={0}>
              {parties.length > 0 ? (
                <AgedParties
                  buckets={buckets}
                  parties={parties}
                  head={texts.party}
                  partyPath={partyPath}
                  printed={{ title: texts.title, period: asOf }}
                  totals={{ ...bucket_totals, total: grand_total }}
                />
              ) : (
                <EmptyState title={texts.emptyTitle}>{texts.emptyText}</EmptyState>
              )}
            </Card>
          </Stack>
        )}
      </Loaded>
    </Stack>
  );
}

const Sum = ({ value }: { value: string }) => <MoneyText value={value} suffix="BDT" />;

interface AgedPartiesProps {
  buckets: readonly string[];
  parties: readonly AgedParty[];
  head: string;
  partyPath: AgingReportProps['partyPath'];
  printed: { title: string; period: string };
  /** The total of each bucket, and of all. */
  totals: Readonly<Record<string, string>>;
}

function AgedParties({ buckets, parties, head, partyPath, printed, totals }: AgedPartiesProps) {
  const { t } = useTranslation();
  const total = t('common.field.total');
  const columns = useMemo(
    (): FigureColumn<AgedParty>[] => [
      {
        key: 'party',
        head,
        width: 'minmax(160px, 2fr)',
        text: ({ party_name }) => party_name,
        ...(partyPath && {
          cell: ({ party_id, party_name }: AgedParty) => (
            <RowLink to={partyPath(party_id)}>{party_name}</RowLink>
          ),
        }),
        phone: [1, 'start'],
        isName: true,
      },
      ...buckets.map(
        (name): FigureColumn<AgedParty> => ({
          key: name,
          head: name,
          width: 'minmax(96px, 1fr)',
          amount: (party) => party.buckets[name] ?? '0',
          isSigned: true,
          phone: [2, 'start'],
        }),
      ),
      {
        key: 'total',
        head: total,
        width: 'minmax(112px, 1fr)',
        amount: (party) => party.total,
        cell: (party) => (
          <b>
            <MoneyText value={party.total} />
          </b>
        ),
        isSigned: true,
        phone: [1, 'end'],
      },
    ],
    [buckets, head, partyPath, total],
  );
  return (
    <>
      <FigureTable
        label={head}
        columns={columns}
        rows={parties}
        mark={(party) => seriesColor(oldestBucket(buckets, party))}
      />
      <PrintedReport {...printed}>
        <PrintedTable columns={columns} rows={parties} totals={totals} />
      </PrintedReport>
    </>
  );
}

/** Index of the party's most overdue bucket. */
const oldestBucket = (buckets: readonly string[], party: AgedParty) =>
  Math.max(
    0,
    buckets.findLastIndex((name) => Number(party.buckets[name]) > 0),
  );
