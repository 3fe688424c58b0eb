import { Button, Card, Select, Title } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { ListBar } from '../../../../common/office/table/ListBar';
import { ListTable } from '../../../../common/office/table/ListTable';
import type { ListColumn } from '../../../../common/office/table/list';
import { SearchField } from '../../../../common/office/table/SearchField';
import { useColumns } from '../../../../common/office/table/useColumns';
import { useListAddress } from '../../../../common/office/table/useListAddress';
import { usePagedList } from '../../../../common/office/table/usePagedList';
import { type Contact, contactQueries } from '../../../api/contacts';
import { i18n } from '../../../frame/i18n';

const START = { q: '', customer_type: '', ordering: '-created_at', page_size: 50 };

const COLUMNS: ListColumn<Contact>[] = [
  {
    key: 'full_name',
    label: () => i18n.t('contacts.fullName'),
    width: 240,
    sort: 'full_name',
    stays: 'start',
    phone: [1, 'start'],
    cell: (contact) => <Link to={`/contacts/${contact.id}`}>{contact.full_name}</Link>,
    csv: (contact) => contact.full_name,
  },
  { key: 'primary_phone', label: () => i18n.t('contacts.phone'), width: 150, phone: [2, 'start'] },
  { key: 'district', label: () => i18n.t('contacts.district'), width: 150, phone: [2, 'end'] },
  {
    key: 'delivered_order_count',
    label: () => i18n.t('contacts.columnOrders'),
    width: 130,
    end: true,
    phone: [1, 'end'],
  },
];

export default function ContactsPage() {
  const { t } = useTranslation();
  const address = useListAddress(START);
  const columns = useColumns('contacts', COLUMNS);
  const list = usePagedList(address, ({ offset, size }) =>
    contactQueries.list({ ...address.filter, offset, limit: size }),
  );
  return (
    <Card padding={0}>
      <Title order={1} p="md" pb={0}>
        {t('nav.contacts')}
      </Title>
      <ListBar list={list} columns={columns} file="contacts.csv">
        <SearchField label={t('contacts.filterSearch')} {...address.field('q')} />
        <Select
          label={t('contacts.customerType')}
          data={[
            { value: '', label: t('contacts.customerTypeAll') },
            { value: 'regular', label: t('contacts.customerTypeRegular') },
            { value: 'vip', label: t('contacts.customerTypeVip') },
          ]}
          {...address.field('customer_type')}
        />
      </ListBar>
      <ListTable
        list={list}
        columns={columns}
        rowName={(contact) => contact.full_name}
        texts={{ empty: t('contacts.empty'), many: t('contacts.statusAll') }}
        bulk={(selection) => (
          <Button size="xs" onClick={selection.clear}>
            {t('contacts.merge')}
          </Button>
        )}
      />
    </Card>
  );
}
