import { Group, Radio, Text, Title } from '@mantine/core';
import type { UseQueryResult } from '@tanstack/react-query';
import { useId } from 'react';
import type { Choice } from '../../../../common/office/choices/findChoices';
import { SearchMultiSelect } from '../../../../common/office/choices/SearchMultiSelect';
import { getChoices } from '../../../../common/office/form/getChoices';
import { useTranslation } from '../../../frame/useTranslation';

export interface LimitValue {
  isRestricted: boolean;
  ids: string[];
}

interface LimitProps<Row> {
  title: string;
  hint: string;
  label: string;
  /** Shown when nothing matches the search. */
  emptyText: string;
  query: UseQueryResult<Row[]>;
  choicesOf(rows: readonly Row[]): Choice<string>[];
  value: LimitValue;
  onChange(value: LimitValue): void;
}

export function Limit<Row>(props: LimitProps<Row>) {
  const { title, hint, label, emptyText, query, choicesOf, value, onChange } = props;
  const { t } = useTranslation();
  const titleId = useId();
  const choices = getChoices(query);
  return (
    <section>
      <Title order={3} size="h4" mb="xs" id={titleId}>
        {title}
      </Title>
      <Radio.Group
        aria-labelledby={titleId}
        value={value.isRestricted ? 'restricted' : 'unrestricted'}
        onChange={(mode) => onChange({ ...value, isRestricted: mode === 'restricted' })}
      >
        <Group>
          <Radio value="unrestricted" label={t('session.accessDrawer.unrestrictedOption')} />
          <Radio value="restricted" label={t('session.accessDrawer.selectedOnlyOption')} />
        </Group>
      </Radio.Group>
      {value.isRestricted && (
        <SearchMultiSelect
          mt="sm"
          label={label}
          nothingFoundMessage={emptyText}
          data={choicesOf(choices.all)}
          value={value.ids}
          onChange={(ids) => onChange({ ...value, ids })}
          {...choices.field}
        />
      )}
      <Text size="xs" c="dimmed" mt="xs">
        {hint}
      </Text>
    </section>
  );
}
