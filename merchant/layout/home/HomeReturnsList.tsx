import { Anchor, Badge, Card, Divider, Group, Stack, Text, Title } from '@mantine/core';
import IconReceiptRefund from '@tabler/icons-react/icons/IconReceiptRefund';
import { useQuery } from '@tanstack/react-query';
import { Fragment } from 'react';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Loaded } from '../../../common/office/calls/Loaded';
import { Ltr } from '../../../common/office/Ltr';
import { formatContactDate } from '../../../common/office/values/dates';
import { type OrderReturn, paymentQueries } from '../../api/orders/payments';
import { FROM_LIST } from '../../shared/BackLink';
import { ExactFigure } from '../../shared/catalogue/ExactFigure';
import { TONES } from './tones';

const HOME_RETURNS_LIMIT = 8;
const RETURN_STATUS_TONES = {
  initiated: 'slate',
  received: 'sky',
  inspected: 'amber',
  closed: 'teal',
  rejected: 'rose',
} as const;

const knownStatus = (status: string) =>
  Object.hasOwn(RETURN_STATUS_TONES, status) ? (status as keyof typeof RETURN_STATUS_TONES) : 'initiated';

/** The latest returns. */
export function HomeReturnsList() {
  const { t } = useTranslation();
  const recent = useQuery(paymentQueries.recentReturns(HOME_RETURNS_LIMIT));

  return (
    <Card component="section">
      <Group gap="xs" mb="sm">
        <IconReceiptRefund size={18} stroke={1.6} />
        <Title order={2} size="h3">
          {t('home.returnHistory')}
        </Title>
      </Group>
      <Loaded query={recent} skeleton={<Text c="dimmed">{t('home.loading')}</Text>}>
        {({ results }) => (
          <Stack gap="xs">
            {results.length === 0 && <Text c="dimmed">{t('home.returnHistoryEmpty')}</Text>}
            {results.map((entry) => (
              <Fragment key={entry.id}>
                <Divider />
                <ReturnRow entry={entry} />
              </Fragment>
            ))}
          </Stack>
        )}
      </Loaded>
    </Card>
  );
}

function ReturnRow({ entry }: { entry: OrderReturn }) {
  const { t } = useTranslation();
  const status = knownStatus(entry.status);
  const { courier_charge: charge, created_at } = entry;
  return (
    <Group justify="space-between" wrap="nowrap" gap="md">
      <Stack gap={0} miw={0}>
        <Group gap="xs" wrap="nowrap">
          <Anchor component={Link} to={`/orders/${entry.order_id}`} state={FROM_LIST} fw={600}>
            <Ltr>#{entry.order_id}</Ltr>
          </Anchor>
          <Text truncate dir="auto">
            {entry.order?.ship_name}
          </Text>
        </Group>
        <Text size="sm" c="dimmed" truncate>
          {t(`returns.reasons.${entry.reason_code as 'other'}`, { defaultValue: entry.reason_code })}
          {entry.reason_note && (
            <>
              {' — '}
              <bdi>{entry.reason_note}</bdi>
            </>
          )}
        </Text>
      </Stack>
      <Group gap="md" wrap="nowrap" flex="none">
        {charge !== '0' && charge !== '0.0000' && (
          <Text c="red">
            <Ltr>
              ৳<ExactFigure value={charge} />
            </Ltr>
          </Text>
        )}
        <Group w={78} justify="flex-end">
          <Badge color={TONES[RETURN_STATUS_TONES[status]]}>{t(`home.returnStatus.${status}`)}</Badge>
        </Group>
        {created_at && (
          <Text size="sm" c="dimmed" visibleFrom="sm" miw={80} ta="end">
            <Ltr>{formatContactDate(created_at)}</Ltr>
          </Text>
        )}
      </Group>
    </Group>
  );
}
