import { Alert, Anchor, Divider, Group, Text } from '@mantine/core';
import IconAlertCircle from '@tabler/icons-react/icons/IconAlertCircle';
import IconCircleCheck from '@tabler/icons-react/icons/IconCircleCheck';
import type { ReactNode } from 'react';
import { Link } from 'react-router';
import type { CashCountResult } from '../../api/books/cash';
import { useTranslation } from '../../frame/useTranslation';
import { cashAlertLabel } from '../../shared/cashAlertLabel';
import { maxDecimals } from '../../shared/figures/decimals';
import { MoneyText } from '../../shared/MoneyText';

/** Centred, as a notification about the count appears above the page and moves the result down. */
const reveal = (result: HTMLElement | null) => result?.scrollIntoView({ block: 'center' });

interface CountResultProps {
  result: CashCountResult;
  /** Path to the account's ledger, for finding the cause of a difference. */
  ledger: string;
}

/** Shows whether the counted amount matches the books. */
export function CountResult({ result: { difference, cash_count, alert }, ledger }: CountResultProps) {
  const { t } = useTranslation();
  const { book_amount, counted_amount } = cash_count;

  if (Number(difference) === 0) {
    return (
      <Alert
        ref={reveal}
        maw={520}
        color="teal"
        icon={<IconCircleCheck size={20} stroke={1.6} />}
        title={t('cash.result.reconciledTitle')}
      >
        {t('cash.result.bookBalance')} <MoneyText value={book_amount} /> {t('cash.result.equals')}{' '}
        {t('cash.result.count')} <MoneyText value={counted_amount} suffix="BDT" />
      </Alert>
    );
  }

  const decimals = maxDecimals([counted_amount, book_amount, difference], (amount) => amount);
  return (
    <Alert
      ref={reveal}
      maw={520}
      color={Number(difference) < 0 ? 'red' : 'orange'}
      icon={<IconAlertCircle size={20} stroke={1.6} />}
      title={alert ? cashAlertLabel(alert.kind) : t('cash.result.mismatchTitle')}
    >
      <Line label={t('cash.result.count')}>
        <MoneyText value={counted_amount} decimals={decimals} />
      </Line>
      <Line label={t('cash.result.book')}>
        <Anchor component={Link} to={ledger} inherit>
          <MoneyText value={book_amount} decimals={decimals} />
        </Anchor>
      </Line>
      <Divider my={6} color="var(--bv-text-primary)" />
      <Line label={<b>{t('cash.result.difference')}</b>}>
        <Text component="span" fz={20} fw={700}>
          <MoneyText value={difference} suffix="BDT" showSign />
        </Text>
      </Line>
      {alert && (
        <Text size="xs" mt="xs">
          {t('cash.result.alertText')}
        </Text>
      )}
    </Alert>
  );
}

const Line = ({ label, children }: { label: ReactNode; children: ReactNode }) => (
  <Group justify="space-between" align="baseline" wrap="nowrap">
    <span>{label}</span>
    <span>{children}</span>
  </Group>
);
