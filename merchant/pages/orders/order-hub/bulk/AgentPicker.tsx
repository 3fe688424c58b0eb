import { Group, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { SearchSelect, type SearchSelectProps } from '../../../../../common/office/choices/SearchSelect';
import { userDirectoryQuery } from '../../../../api/orders/orderHub';

type AgentPickerProps = Pick<SearchSelectProps<string>, 'disabled' | 'size' | 'w' | 'value' | 'onChange'>;

/** Selects a staff member. Inactive ones are listed, but disabled. */
export function AgentPicker({ disabled, ...select }: AgentPickerProps) {
  const { t } = useTranslation();
  const { data, isPending, isError } = useQuery({
    ...userDirectoryQuery(),
    staleTime: 60_000,
  });
  return (
    <SearchSelect
      {...select}
      clearable
      miw={160}
      aria-label={t('opsQueue.pickAgent')}
      // Without an error message below the field, as the bar has only one line. The open list shows it instead.
      inputWrapperOrder={['input']}
      placeholder={t('opsQueue.pickAgent')}
      disabled={disabled || isPending}
      error={isError}
      nothingFoundMessage={t(isError ? 'common.error' : 'opsQueue.noAgentsFound')}
      comboboxProps={{ width: 280, position: 'bottom-start' }}
      data={(data?.items ?? []).map(({ id, full_name, active }) => ({
        value: String(id),
        label: full_name || `#${id}`,
        disabled: !active,
      }))}
      renderOption={({ option }) => (
        <Group justify="space-between" wrap="nowrap" w="100%">
          <Text size="sm" dir="auto" truncate>
            {option.label}
          </Text>
          <Text size="sm" c="dimmed" dir="ltr">
            #{option.value}
          </Text>
        </Group>
      )}
    />
  );
}
