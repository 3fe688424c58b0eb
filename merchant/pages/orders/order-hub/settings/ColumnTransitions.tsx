import { Badge, Checkbox, Code, Group, Loader, Stack, Text } from '@mantine/core';
import type { UseQueryResult } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { useChange } from '../../../../../common/office/calls/useChange';
import { Ltr } from '../../../../../common/office/Ltr';
import {
  incompleteSubbucketLabel,
  orderStatusLabel,
  workflowColumnLabel,
} from '../../../../api/orders/orderLabels';
import {
  columnChanges,
  type OrderStatus,
  type OrderStatusTransition,
  type TransitionMatrix,
} from '../../../../api/orders/orderWorkflows';
import { type ColumnPartProps, SettingsPart } from './SettingsPart';
import type { Subbuckets } from './useSubbuckets';

interface ColumnTransitionsProps extends ColumnPartProps {
  /** The status of the column. */
  status: string;
  matrix: UseQueryResult<TransitionMatrix>;
  /** Only for the column `incomplete`, whose subbuckets are listed, too. */
  subbuckets: Subbuckets | null;
}

/** Sets which statuses may follow the column's own. */
export function ColumnTransitions(props: ColumnTransitionsProps) {
  const { column, status, matrix, subbuckets } = props;
  const { t } = useTranslation();
  return (
    <SettingsPart
      title={t('orders.columnTransitionsTitle', { label: workflowColumnLabel(column, t) })}
      hint={t('orders.columnTransitionsHint', { code: status })}
    >
      <Loaded query={matrix}>
        {(rules) => (
          <Stack gap="xs">
            {rules.statuses
              .filter(({ code }) => code !== status)
              .map((target) => (
                <StatusTarget
                  key={target.code}
                  from={status}
                  target={target}
                  rule={rules.edges.find(
                    ({ from_code, to_code }) => from_code === status && to_code === target.code,
                  )}
                />
              ))}
            {subbuckets?.list.data?.map((subbucket) => {
              const { visibility } = subbuckets;
              const { code, active } = subbucket;
              return (
                <Target
                  key={code}
                  from={status}
                  code={code}
                  label={incompleteSubbucketLabel(subbucket, t)}
                  badge={<Badge size="sm">{t('orders.subStatusBadge')}</Badge>}
                  allowed={active}
                  busy={visibility.shown?.code === code}
                  disabled={visibility.isPending}
                  failure={visibility.failed?.code === code ? visibility.failure : null}
                  onSwitch={(enabled) => visibility.press({ code, active: enabled })}
                />
              );
            })}
          </Stack>
        )}
      </Loaded>
    </SettingsPart>
  );
}

interface StatusTargetProps {
  from: string;
  target: OrderStatus;
  /** Undefined if the transition is forbidden. */
  rule: OrderStatusTransition | undefined;
}

/** With a request of its own, as several are often switched faster than the service responds. */
function StatusTarget({ from, target, rule }: StatusTargetProps) {
  const { t } = useTranslation();
  const { code } = target;
  const { press, shown, failure } = useChange(columnChanges.allow);
  return (
    <Target
      from={from}
      code={code}
      label={orderStatusLabel(target, t)}
      allowed={shown?.enabled ?? rule !== undefined}
      busy={shown !== undefined}
      failure={failure}
      onSwitch={(enabled) => press({ from_code: from, to_code: code, enabled })}
    >
      {rule?.requires_permission && <Code fz={12}>{rule.requires_permission.split('.').at(-1)}</Code>}
    </Target>
  );
}

interface TargetProps {
  from: string;
  code: string;
  label: string;
  badge?: ReactNode;
  allowed: boolean;
  busy: boolean;
  disabled?: boolean;
  /** Error of the last change. */
  failure: string | null;
  onSwitch: (allowed: boolean) => void;
  children?: ReactNode;
}

const Target = ({ from, code, label, badge, allowed, busy, disabled, failure, ...props }: TargetProps) => (
  <Checkbox
    checked={allowed}
    disabled={busy || disabled}
    onChange={(event) => props.onSwitch(event.currentTarget.checked)}
    aria-label={`${from}→${code}`}
    label={
      <Group gap={6}>
        <bdi>{label}</bdi>
        {badge}
      </Group>
    }
    description={
      <Group component="span" gap={6}>
        <Ltr>{code}</Ltr>
        {props.children}
        {busy && <Loader component="span" size={12} />}
        {failure && (
          <Text span inherit c="red" role="alert">
            {failure}
          </Text>
        )}
      </Group>
    }
  />
);
