import { Alert, Chip, Group, Table, Text, TextInput } from '@mantine/core';
import { useFocusReturn } from '@mantine/hooks';
import IconSearch from '@tabler/icons-react/icons/IconSearch';
import IconToggleRight from '@tabler/icons-react/icons/IconToggleRight';
import { useCallback, useMemo, useState } from 'react';
import { type FunctionCatalogItem, fetchFunctionCatalog } from '../../../api/functionCatalog';
import type { ReleaseStatus } from '../../../frame/accountRecord';
import { useTexts } from '../../../frame/i18n';
import { LoadState } from '../../../shared/LoadState';
import { useLoaded } from '../../../shared/useLoaded';
import { StaffPage } from '../shared/StaffPage';
import { StaffTable } from '../shared/StaffTable';
import { ConfirmRelease, type PendingRelease } from './ConfirmRelease';
import { FunctionRow } from './FunctionRow';
import { filterFunctions, moduleChoices } from './functionFilters';

export default function FunctionControllerPage() {
  const t = useTexts();
  const catalog = useLoaded(fetchFunctionCatalog);
  const [search, setSearch] = useState('');
  const [module, setModule] = useState<string | null>(null);
  const [pending, setPending] = useState<PendingRelease | null>(null);
  // The dialog is only mounted when it opens, too late to remember the focused element itself.
  useFocusReturn({ opened: pending !== null });
  const items = catalog.data ?? [];
  const shown = useMemo(
    () => filterFunctions(catalog.data ?? [], { search, module }),
    [catalog.data, search, module],
  );

  // A stable callback, so that the memoized rows only render when their item changes.
  const choose = useCallback(
    (item: FunctionCatalogItem, status: ReleaseStatus) =>
      status !== item.status && setPending({ item, status }),
    [],
  );

  function replace(changed: FunctionCatalogItem) {
    catalog.put((known) => known?.map((one) => (one.feature_key === changed.feature_key ? changed : one)));
    setPending(null);
  }

  return (
    <StaffPage
      icon={IconToggleRight}
      color="brimViolet"
      title={t('functionController.title')}
      subtitle={t('functionController.subtitle')}
      back={t('functionController.backToAccount')}
      testId="function-controller-page"
    >
      <Alert color="brimViolet" title={t('functionController.policyTitle')}>
        {t('functionController.policyBody')}
      </Alert>
      <TextInput
        type="search"
        maw={420}
        aria-label={t('functionController.search')}
        placeholder={t('functionController.search')}
        leftSection={<IconSearch size={18} stroke={1.6} />}
        value={search}
        onChange={(event) => setSearch(event.currentTarget.value)}
        data-testid="function-controller-search"
      />
      <Group gap="xs" data-testid="function-controller-module">
        <Chip
          color="brimCyan"
          checked={module === null}
          onChange={() => setModule(null)}
          data-testid="function-filter-all"
        >
          {t('functionController.filterAll')}
        </Chip>
        {moduleChoices(items).map(({ code, label }) => (
          <Chip
            key={code}
            color="brimCyan"
            checked={module === code}
            onChange={(checked) => setModule(checked ? code : null)}
            data-testid={`function-filter-${code}`}
          >
            {label}
          </Chip>
        ))}
      </Group>
      {catalog.data === undefined || catalog.error !== null ? (
        <LoadState
          of={catalog}
          loadingText={t('functionController.loading')}
          failureTitle={t('functionController.loadFailed')}
          testId="function-controller"
        />
      ) : items.length === 0 ? (
        <Alert color="yellow" title={t('functionController.emptyCatalogTitle')}>
          {t('functionController.emptyCatalogBody')}
        </Alert>
      ) : (
        <StaffTable
          columns={[
            t('functionController.colName'),
            t('functionController.colKey'),
            t('functionController.colModule'),
            t('functionController.colStatus'),
            t('functionController.colVersion'),
            t('functionController.colUpdated'),
          ]}
        >
          {shown.map((item) => (
            <FunctionRow key={item.feature_key} item={item} onChoose={choose} />
          ))}
          {shown.length === 0 && (
            <Table.Tr>
              <Table.Td colSpan={6}>
                <Text c="dimmed">{t('functionController.emptyFilter')}</Text>
              </Table.Td>
            </Table.Tr>
          )}
        </StaffTable>
      )}
      {pending && <ConfirmRelease {...pending} onChanged={replace} onClose={() => setPending(null)} />}
    </StaffPage>
  );
}
