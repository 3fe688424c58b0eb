import { Badge, Button, Group, Stack, Table, Text, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { breachesDiscountThreshold, type FraudCheck, fraudDecisionColor } from '../api/confirmations';
import { ShowIfPermitted } from '../frame/Gates';
import { Ltr } from '../shared/Ltr';

interface FraudReviewRowProps {
  check: FraudCheck;
  reason: string;
  onReasonChange: (reason: string) => void;
  isApproving: boolean;
  isRejecting: boolean;
  onApprove: () => void;
  onReject: () => void;
}

export function FraudReviewRow({ check, reason, onReasonChange, ...props }: FraudReviewRowProps) {
  const { t } = useTranslation();
  const { order_id, score, fraud_tag, signals, decision, rules_fired = [] } = check;
  return (
    <Table.Tr style={{ verticalAlign: 'top' }}>
      <Table.Td>
        <Button component={Link} size="xs" to={`/orders/${order_id}`}>
          <Ltr>#{order_id}</Ltr>
        </Button>
      </Table.Td>
      <Table.Td>{score ?? '—'}</Table.Td>
      <Table.Td>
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
      </Table.Td>
      <Table.Td>
        <Group gap={4}>
          <Badge color={fraudDecisionColor(decision)}>{decision}</Badge>
          {breachesDiscountThreshold(check) && (
            <Badge variant="filled" color="red">
              {t('confirmations.thresholdBreach')}
            </Badge>
          )}
        </Group>
      </Table.Td>
      <Table.Td>
        {rules_fired.length === 0 && (
          <Text span inherit c="dimmed">
            —
          </Text>
        )}
        {rules_fired.map((rule) => (
          <Text key={rule.code} size="xs" dir="auto">
            <b>{rule.code}</b>: {rule.reason}
          </Text>
        ))}
      </Table.Td>
      <Table.Td>
        {decision === 'needs_review' && (
          <ShowIfPermitted code="feature.fraud_review">
            <Stack gap={6}>
              <TextInput
                size="xs"
                dir="auto"
                aria-label={t('confirmations.reviewReason')}
                placeholder={t('confirmations.reviewReason')}
                value={reason}
                onChange={(event) => onReasonChange(event.currentTarget.value)}
              />
              <Group gap={6} wrap="nowrap">
                <Button
                  size="xs"
                  variant="light"
                  color="teal"
                  loading={props.isApproving}
                  onClick={props.onApprove}
                >
                  {t('confirmations.approve')}
                </Button>
                <Button
                  size="xs"
                  variant="light"
                  color="red"
                  loading={props.isRejecting}
                  onClick={props.onReject}
                >
                  {t('confirmations.reject')}
                </Button>
              </Group>
            </Stack>
          </ShowIfPermitted>
        )}
      </Table.Td>
    </Table.Tr>
  );
}
