import { Button, Card, NativeSelect } from '@mantine/core';
import IconArrowBackUp from '@tabler/icons-react/icons/IconArrowBackUp';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { getChoices } from '../../../../common/office/form/getChoices';
import { SearchField } from '../../../../common/office/table/SearchField';
import type { ListAddress } from '../../../../common/office/table/useListAddress';
import { contactQueries } from '../../../api/sales/contacts';
import {
  CONTACT_MOTHER_STATUSES,
  CONTACT_SORT_OPTIONS,
  CONTACTS_FILTER_DEBOUNCE_MS,
  CUSTOMER_TYPE_OPTIONS,
} from '../../../api/sales/contactVocabulary';
import type { TextKey } from '../../../frame/textKey';
import classes from './ContactFilterPanel.module.css';
import { CONTACTS_START, type ContactView } from './contactFilter';

const DATES = [
  ['created_at_gte', 'contacts.filterCreatedFrom'],
  ['created_at_lte', 'contacts.filterCreatedTo'],
  ['updated_at_gte', 'contacts.filterUpdatedFrom'],
  ['updated_at_lte', 'contacts.filterUpdatedTo'],
] as const;

type TextFilter = Exclude<keyof ContactView, 'page_size'>;

export function ContactFilterPanel({ address }: { address: ListAddress<ContactView> }) {
  const { t } = useTranslation();
  const statuses = getChoices(useQuery(contactQueries.subStatuses()));
  const { view, set } = address;

  const typed = (name: TextFilter, label: TextKey) => ({
    label: t(label),
    leftSection: null,
    pause: CONTACTS_FILTER_DEBOUNCE_MS,
    ...address.field(name),
  });
  const chosen = (name: TextFilter, label: TextKey) => ({
    label: t(label),
    value: view[name],
    onChange: (event: React.ChangeEvent<HTMLSelectElement>) => set({ [name]: event.currentTarget.value }),
  });
  const named = (options: readonly { value: string; labelKey: TextKey }[]) =>
    options.map(({ value, labelKey }) => ({ value, label: t(labelKey) }));

  return (
    <Card padding="md" mb="sm" className={classes.panel}>
      <SearchField
        placeholder={t('contacts.filterSearchPlaceholder')}
        {...typed('q', 'contacts.filterSearch')}
      />
      <SearchField {...typed('phone', 'contacts.phone')} />
      <SearchField {...typed('district', 'contacts.district')} />
      <NativeSelect
        data={named(CUSTOMER_TYPE_OPTIONS)}
        {...chosen('customer_type', 'contacts.customerType')}
      />
      <NativeSelect
        data={[
          { value: '', label: t('contacts.allSubStatuses') },
          ...CONTACT_MOTHER_STATUSES.map(({ code, labelKey }) => ({ value: code, label: t(labelKey) })),
          ...statuses.all.map(({ code, label_bn }) => ({ value: code, label: label_bn })),
        ]}
        {...chosen('sub_status_code', 'contacts.subStatus')}
      />
      <SearchField {...typed('tags_contains', 'contacts.filterTag')} />
      {DATES.map(([name, label]) => (
        <SearchField key={name} type="date" {...typed(name, label)} />
      ))}
      <NativeSelect data={named(CONTACT_SORT_OPTIONS)} {...chosen('ordering', 'contacts.filterSortBy')} />
      <Button
        leftSection={<IconArrowBackUp size={16} stroke={1.6} />}
        // Keeps the stage that is selected in the strip above the table.
        onClick={() => set({ ...CONTACTS_START, sub_status: view.sub_status, page_size: view.page_size })}
      >
        {t('contacts.filterClear')}
      </Button>
    </Card>
  );
}
