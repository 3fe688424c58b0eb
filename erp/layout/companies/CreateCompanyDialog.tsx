import { Button, Group, Modal, Stack, TextInput } from '@mantine/core';
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { type FormEvent, useState } from 'react';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { useChange } from '../../../common/office/calls/useChange';
import { SearchSelect } from '../../../common/office/choices/SearchSelect';
import { getChoices } from '../../../common/office/form/getChoices';
import { showSuccessToast } from '../../../common/office/toasts';
import { companyChanges, companyQueries } from '../../api/administration/companies';
import { currencyQueries } from '../../api/books/currencies';
import { useTranslation } from '../../frame/useTranslation';
import { listTimeZones } from '../../shared/companies/listTimeZones';
import { useSwitchCompany } from './useSwitchCompany';

const START = { name: '', base_currency: 'BDT', timezone: 'Asia/Dhaka' };

/** Keeps the input when it is closed and opened again. */
export function CreateCompanyDialog({ opened, onClose }: { opened: boolean; onClose(): void }) {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const switchTo = useSwitchCompany();
  const [company, setCompany] = useState(START);
  const currencies = useQuery({ ...currencyQueries.all(), enabled: opened });
  const create = useChange(companyChanges.createCompany, {
    isForm: true,
    onDone(created) {
      showSuccessToast(`${t('common.newCompanyCreated')}: ${created.name}`);
      setCompany(START);
      onClose();
      // Only companies in the cached list can be opened, and refetching it may take a while.
      queryClient.setQueryData(companyQueries.active().queryKey, (companies = []) =>
        companies.some(({ id }) => id === created.id) ? companies : [...companies, created],
      );
      switchTo(created.id);
    },
  });
  const change = (field: keyof typeof START) => (value: string | null) =>
    value !== null && setCompany({ ...company, [field]: value });

  function submit(event: FormEvent) {
    event.preventDefault();
    const name = company.name.trim();
    if (name) create.press({ ...company, name });
  }

  return (
    <Modal opened={opened} onClose={onClose} title={t('common.createCompany')} size={440}>
      <form onSubmit={submit}>
        <Stack>
          <TextInput
            data-autofocus
            required
            label={t('common.companyName')}
            value={company.name}
            onChange={(event) => change('name')(event.currentTarget.value)}
          />
          <SearchSelect
            label={t('common.baseCurrency')}
            data={(currencies.data ?? [{ code: 'BDT', name: 'Bangladeshi taka' }]).map(({ code, name }) => ({
              value: code,
              label: `${code} — ${name}`,
            }))}
            value={company.base_currency}
            onChange={change('base_currency')}
            {...getChoices(currencies).field}
          />
          <SearchSelect
            label={t('common.timezone')}
            data={opened ? listTimeZones() : []}
            value={company.timezone}
            onChange={change('timezone')}
          />
          <FailureAlert error={create.error} />
          <Group justify="flex-end">
            <Button onClick={onClose}>{t('common.actions.cancel')}</Button>
            <Button type="submit" variant="filled" loading={create.isPending}>
              {t('common.actions.create')}
            </Button>
          </Group>
        </Stack>
      </form>
    </Modal>
  );
}
