import { Anchor, Badge, Group, Select, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Ltr } from '../../../common/office/Ltr';
import {
  breachesDiscountThreshold,
  confirmationQueries,
  FRAUD_DECISIONS,
  type FraudCheck,
  fraudDecisionColor,
} from '../../api/orders/confirmations';
import { FROM_LIST } from '../../shared/BackLink';
import { FraudReviewForm } from '../../shared/orders/confirming/FraudReviewForm';
import { WorkTable } from './WorkTable';

export function FraudReviewTab() {
  const { t } = useTranslation();
  const [filter, setFilter] = useState<string>('needs_review');
  const checks = useQuery(confirmationQueries.review(filter));
  /** The typed reasons, by the id of the fraud check. */
  const [reasons, setReasons] = useState<Readonly<Record<number, string>>>({});
  /** Error of the last decision. */
  const [failure, setFailure] = useState<unknown>(null);

  return (
    <WorkTable
      query={checks}
      emptyText={t('confirmations.reviewEmpty')}
      minWidth={1080}
      above={
        <Select
          w={200}
          aria-label={t('confirmations.decision')}
          data={FRAUD_DECISIONS.map((value) => ({ value, label: t(`confirmations.effects.${value}`) }))}
          value={filter}
          onChange={(value) => setFilter(value ?? 'needs_review')}
        />
      }
      failure={failure}
      columns={[
        {
          head: t('confirmations.order'),
          phone: [1, 'start'],
          cell: ({ order_id }) => (
            <Anchor component={Link} fw={600} to={`/orders/${order_id}`} state={FROM_LIST}>
              <Ltr>#{order_id}</Ltr>
            </Anchor>
          ),
        },
        { head: t('confirmations.score'), phone: [1, 'end', 'named'], cell: ({ score }) => score ?? '—' },
        {
          head: t('confirmations.systemTag'),
          phone: [3, 'start'],
          cell: (check) => <SystemTags check={check} />,
        },
        {
          head: t('confirmations.decision'),
          phone: [2, 'start'],
          cell: (check) => <Decision check={check} />,
        },
        {
          head: t('confirmations.rulesFired'),
          phone: [4, 'start'],
          cell: (check) => <FiredRules check={check} />,
        },
        {
          head: t('common.actions'),
          phone: [5, 'start'],
          cell: ({ id, order_id, decision }) =>
            decision === 'needs_review' && (
              <FraudReviewForm
                compact
                checkId={id}
                orderId={order_id}
                reason={reasons[id] ?? ''}
                onReasonChange={(reason) => setReasons((now) => ({ ...now, [id]: reason }))}
                onFailure={setFailure}
              />
            ),
        },
      ]}
    />
  );
}

interface CheckProps {
  check: FraudCheck;
}

function SystemTags({ check: { fraud_tag, signals } }: CheckProps) {
  const { t } = useTranslation();
  return (
    <Group gap={4}>
      {fraud_tag && <Badge>{fraud_tag}</Badge>}
      {signals.customer_fraud && (
        <Badge variant="outline" color="orange">
          {t('confirmations.customerFraud')}
        </Badge>
      )}
      {signals.courier_fraud && (
        <Badge variant="outline" color="violet">
          {t('confirmations.courierFraud')}
        </Badge>
      )}
    </Group>
  );
}

function Decision({ check }: CheckProps) {
  const { t } = useTranslation();
  return (
    <Group gap={4}>
      <Badge color={fraudDecisionColor(check.decision)}>{check.decision}</Badge>
      {breachesDiscountThreshold(check) && (
        <Badge variant="filled" color="red">
          {t('confirmations.thresholdBreach')}
        </Badge>
      )}
    </Group>
  );
}

function FiredRules({ check: { rules_fired: rules = [] } }: CheckProps) {
  if (rules.length === 0) {
    return (
      <Text span inherit c="dimmed">
        —
      </Text>
    );
  }
  return rules.map(({ code, reason }) => (
    <Text key={code} size="xs" dir="auto">
      <b>{code}</b>: {reason}
    </Text>
  ));
}
