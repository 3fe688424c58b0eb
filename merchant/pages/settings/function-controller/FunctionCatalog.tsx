import { Accordion, Alert, Badge, Button, Group, Select, Text, TextInput } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import IconSearch from '@tabler/icons-react/icons/IconSearch';
import { useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { useDialogFor } from '../../../../common/office/useDialogFor';
import { type FunctionCatalogItem, functionStatusChange } from '../../../api/settings/functionController';
import type { FunctionStatus } from '../../../frame/session';
import { ConfirmStatus } from './ConfirmStatus';
import { FunctionTable } from './FunctionTable';
import {
  type FunctionCategory,
  type FunctionFilter,
  filterFunctions,
  groupFunctions,
} from './functionGroups';

export function FunctionCatalog({ items }: { items: readonly FunctionCatalogItem[] }) {
  const { t, i18n } = useTranslation();
  const [filter, setFilter] = useState<FunctionFilter>({ search: '', category: null, descending: false });
  /** Groups that the user has expanded. A search expands all groups, without changing this. */
  const [opened, setOpened] = useState<string[]>([]);
  const confirmDialog = useDialogFor<{ item: FunctionCatalogItem; status: FunctionStatus }>();
  const change = useChange(functionStatusChange, {
    onDone({ feature_key, status }) {
      notifications.show({
        color: 'teal',
        title: t('functionController.updated'),
        message: `${feature_key} → ${status}`,
      });
      confirmDialog.onClose();
    },
  });
  const shown = useMemo(() => filterFunctions(items, filter, i18n.language), [items, filter, i18n.language]);
  const groups = useMemo(() => groupFunctions(shown), [shown]);
  const isFiltered = filter.search.trim() !== '' || filter.category !== null;
  const codes = groups.map(({ code }) => code);

  /** The accordion passes all expanded groups. Only the one that was clicked changes in the user's own list. */
  function toggle(now: string[]) {
    const before = isFiltered ? codes : opened;
    const pressed = codes.find((code) => before.includes(code) !== now.includes(code));
    if (!pressed) return;
    setOpened(opened.includes(pressed) ? opened.filter((code) => code !== pressed) : [...opened, pressed]);
  }

  return (
    <>
      <Group>
        <TextInput
          flex={1}
          miw={220}
          aria-label={t('functionController.searchPlaceholder')}
          placeholder={t('functionController.searchPlaceholder')}
          leftSection={<IconSearch size={16} stroke={1.6} />}
          value={filter.search}
          onChange={(event) => setFilter({ ...filter, search: event.currentTarget.value })}
        />
        <Select
          clearable
          aria-label={t('functionController.typePlaceholder')}
          placeholder={t('functionController.typePlaceholder')}
          data={[
            { value: 'nav', label: t('functionController.categoryNav') },
            { value: 'feature', label: t('functionController.categoryFeature') },
          ]}
          value={filter.category}
          onChange={(value) => setFilter({ ...filter, category: value as FunctionCategory | null })}
        />
      </Group>
      <Group justify="space-between">
        <Text component="bdi" size="sm" c="dimmed">
          {t('functionController.resultCount', { count: shown.length, total: items.length })}
        </Text>
        <Button
          size="compact-sm"
          variant="subtle"
          onClick={() => setFilter({ ...filter, descending: !filter.descending })}
        >
          {t(filter.descending ? 'functionController.sortDesc' : 'functionController.sortAsc')}
        </Button>
      </Group>
      {groups.length === 0 ? (
        <Alert color="gray">{t('functionController.noMatches')}</Alert>
      ) : (
        <Accordion multiple variant="contained" value={isFiltered ? codes : opened} onChange={toggle}>
          {groups.map(({ code, functions }) => (
            <Accordion.Item key={code} value={code}>
              <Accordion.Control>
                <Group justify="space-between" pe="sm">
                  <Badge>{t(`functionController.moduleLabels.${code}`, { defaultValue: code })}</Badge>
                  <Text component="bdi" size="sm" c="dimmed">
                    {t('functionController.groupCount', { count: functions.length })}
                  </Text>
                </Group>
              </Accordion.Control>
              <Accordion.Panel>
                <FunctionTable
                  items={functions}
                  isBusy={change.isPending}
                  onChoose={(item, status) => confirmDialog.open({ item, status })}
                />
              </Accordion.Panel>
            </Accordion.Item>
          ))}
        </Accordion>
      )}
      {confirmDialog.opened && (
        <ConfirmStatus {...confirmDialog.row} change={change} onClose={confirmDialog.onClose} />
      )}
    </>
  );
}
