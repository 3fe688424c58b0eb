import { Alert, Badge, Group, SimpleGrid, Stack, Text, Title } from '@mantine/core';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { DataTable } from '../../../../../common/office/table/DataTable';
import { formatBnDateTime } from '../../../../../common/office/values/dates';
import {
  breachesDiscountThreshold,
  type FiredRule,
  type FraudCheck,
  fraudDecisionColor,
  fraudEffectColor,
} from '../../../../api/orders/confirmations';
import { FraudTags } from './FraudTags';

/** The result of a fraud check, its reasons, and who has reviewed it. */
export function FraudCheckDetails({ check }: { check: FraudCheck }) {
  const { t } = useTranslation();
  const { decision, score, provider, checked_at, signals, reviewed_by, rules_fired = [] } = check;
  const color = fraudDecisionColor(decision);
  return (
    <Stack gap="sm">
      {breachesDiscountThreshold(check) && (
        <Alert color="red" title={t('confirmations.thresholdBreachTitle')}>
          {t('confirmations.thresholdBreachBody', {
            ratio: signals.discount_ratio ?? '—',
            threshold: signals.discount_threshold ?? '—',
          })}
        </Alert>
      )}
      <div>
        <Group gap="sm">
          <Badge size="lg" color={color}>
            {decision}
          </Badge>
          <Text>
            {t('confirmations.score')}: <b>{score ?? '—'}</b>
          </Text>
        </Group>
        <Text size="sm" c="dimmed" mt={4}>
          {provider ?? '—'}
          {checked_at && ` · ${formatBnDateTime(checked_at)}`}
        </Text>
      </div>
      <SimpleGrid cols={2} spacing="sm">
        <Block title={t('confirmations.systemTags')}>
          <FraudTags check={check} />
        </Block>
        <Block title={t('confirmations.manualReview')}>
          {reviewed_by === null ? (
            <Text size="sm" c="dimmed">
              {t('confirmations.notReviewed')}
            </Text>
          ) : (
            <>
              <Badge variant="outline" color={color}>
                {decision}
              </Badge>
              <Text size="sm" c="dimmed">
                {t('confirmations.reviewedBy', { id: reviewed_by })}
              </Text>
            </>
          )}
        </Block>
      </SimpleGrid>
      <FiredRules rules={rules_fired} />
      <DecisionLog log={signals.decision_log ?? []} />
    </Stack>
  );
}

const Block = ({ title, children }: { title: string; children: ReactNode }) => (
  <Stack gap={6} align="flex-start">
    <Text size="sm" fw={600}>
      {title}
    </Text>
    {children}
  </Stack>
);

function FiredRules({ rules }: { rules: readonly FiredRule[] }) {
  const { t } = useTranslation();
  return (
    <div>
      <Title order={3} size="sm" mb={{ base: 4, sm: 0 }}>
        {t('confirmations.rulesFired')}
      </Title>
      <DataTable
        dense
        layout="fixed"
        minWidth={640}
        style={{ overflowWrap: 'anywhere' }}
        rows={rules}
        columns={[
          {
            head: t('confirmations.ruleCode'),
            phone: [1, 'start'],
            width: 180,
            cell: ({ code }) => <b>{code}</b>,
          },
          { head: t('confirmations.ruleReason'), phone: [2, 'start'], cell: ({ reason }) => reason },
          {
            head: t('confirmations.ruleEffect'),
            phone: [1, 'end'],
            width: 140,
            cell: ({ effect }) => <RuleEffect effect={effect} />,
          },
        ]}
      />
      {rules.length === 0 && (
        <Text size="sm" c="dimmed">
          {t('confirmations.noRules')}
        </Text>
      )}
    </div>
  );
}

function RuleEffect({ effect }: Pick<FiredRule, 'effect'>) {
  const { t } = useTranslation();
  return effect ? (
    <Badge size="sm" h="auto" color={fraudEffectColor(effect)} styles={{ label: { whiteSpace: 'normal' } }}>
      {t(`confirmations.effects.${effect as 'approved'}`, { defaultValue: effect })}
    </Badge>
  ) : (
    <Text span inherit c="dimmed">
      —
    </Text>
  );
}

function DecisionLog({ log }: { log: NonNullable<FraudCheck['signals']['decision_log']> }) {
  const { t } = useTranslation();
  if (log.length === 0) return null;
  return (
    <div>
      <Title order={3} size="sm">
        {t('confirmations.decisionLog')}
      </Title>
      {log.map((entry, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the log only grows at its end
        <Text key={index} size="sm">
          <b>{entry.code}</b>: {entry.reason}
          {entry.effect && ` → ${entry.effect}`}
          {entry.reviewed_by != null && ` (u${entry.reviewed_by})`}
        </Text>
      ))}
    </div>
  );
}
