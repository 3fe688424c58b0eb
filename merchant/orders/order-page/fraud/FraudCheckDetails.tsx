/*
 * Lays out a single fraud check that the caller passes in; it fetches and changes nothing. From
 * top to bottom it goes from a warning about the discount, through the decision with its score and
 * source, to the tags and the manual review, and ends with the rules that fired and the log of
 * decisions. Values that may be absent are shown as a dash or left out, so an incomplete check
 * still renders.
 */
import { Alert, Badge, Group, SimpleGrid, Stack, Table, Text, Title } from '@mantine/core';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import {
  breachesDiscountThreshold,
  type FiredRule,
  type FraudCheck,
  fraudDecisionColor,
  fraudEffectColor,
} from '../../../api/confirmations';
import { formatBnDateTime } from '../../../api/dates';
import { FraudTags } from './FraudTags';

/** What a check found, what it follows from, and who decided. */
export function FraudCheckDetails({ check }: { check: FraudCheck }) {
  const { t } = useTranslation();
  // The default covers a check that comes without rules_fired, as FiredRules reads the length of
  // the list. The score below falls back with ?? and not ||, so a score of 0 is printed as 0 and
  // not as a dash.
  const { decision, score, provider, checked_at, signals, reviewed_by, rules_fired = [] } = check;
  // Used for the badge at the top and for the one under manual review. Both show the same
  // decision, so they have to share the colour.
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

/**
 * Aligning to the start keeps a badge at its own width; a Stack would otherwise stretch it across
 * the column.
 */
const Block = ({ title, children }: { title: string; children: ReactNode }) => (
  <Stack gap={6} align="flex-start">
    <Text size="sm" fw={600}>
      {title}
    </Text>
    {children}
  </Stack>
);

/**
 * Unlike the decision log, the table stays when there are no rules, with a line under its head
 * that says so. The rule's code is the React key, so codes have to be unique within one check. The
 * scroll area takes a tabIndex so that it can be scrolled from the keyboard.
 */
function FiredRules({ rules }: { rules: readonly FiredRule[] }) {
  // An effect without a translation is shown as its raw code through defaultValue. The cast to
  // 'common.error' merely satisfies the typed keys; the key looked up at run time is still the one
  // built from the effect.
  const { t } = useTranslation();
  return (
    <div>
      <Title order={3} size="sm">
        {t('confirmations.rulesFired')}
      </Title>
      <Table.ScrollContainer minWidth={640} type="native" tabIndex={0}>
        <Table striped layout="fixed" fz="xs" horizontalSpacing={6}>
          <Table.Thead>
            <Table.Tr>
              <Table.Th w={180}>{t('confirmations.ruleCode')}</Table.Th>
              <Table.Th>{t('confirmations.ruleReason')}</Table.Th>
              <Table.Th w={140}>{t('confirmations.ruleEffect')}</Table.Th>
            </Table.Tr>
          </Table.Thead>
          <Table.Tbody>
            {rules.map(({ code, reason, effect }) => (
              <Table.Tr key={code} style={{ overflowWrap: 'anywhere' }}>
                <Table.Td fw={600}>{code}</Table.Td>
                <Table.Td>{reason}</Table.Td>
                <Table.Td>
                  {effect ? (
                    <Badge
                      size="sm"
                      h="auto"
                      color={fraudEffectColor(effect)}
                      styles={{ label: { whiteSpace: 'normal' } }}
                    >
                      {t(`confirmations.effects.${effect}` as 'common.error', { defaultValue: effect })}
                    </Badge>
                  ) : (
                    <Text span inherit c="dimmed">
                      —
                    </Text>
                  )}
                </Table.Td>
              </Table.Tr>
            ))}
          </Table.Tbody>
        </Table>
      </Table.ScrollContainer>
      {rules.length === 0 && (
        <Text size="sm" c="dimmed">
          {t('confirmations.noRules')}
        </Text>
      )}
    </div>
  );
}

/**
 * Writes one line per entry, leaving out the parts it lacks. An entry with code "manual", reason
 * "ok", effect "allow" and reviewer 7 reads "manual: ok → allow (u7)"; without effect and reviewer
 * it is "manual: ok".
 */
function DecisionLog({ log }: { log: NonNullable<FraudCheck['signals']['decision_log']> }) {
  const { t } = useTranslation();
  // An empty log drops the heading too.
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
