import { Combobox, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { failureText } from '../../../common/failures/failureText';
import { Ltr } from '../../../common/office/Ltr';
import type { Order } from '../../api/orders/orders';
import classes from './HeaderSearch.module.css';
import { PhoneSearchOrdersTable } from './PhoneSearchOrdersTable';
import type { HeaderSearchResult } from './useHeaderSearch';

const NAME_LENGTH = 20;
const shortName = (name: string) =>
  name.length > NAME_LENGTH ? `${name.slice(0, NAME_LENGTH).trimEnd()}…` : name;

export function HeaderSearchResults({ result }: { result: HeaderSearchResult }) {
  const { t } = useTranslation();
  const { byPhone, error, orders, customer } = result;
  return (
    <>
      {error && (
        <Text c="red" size="sm" p="xs" role="alert">
          {failureText(error)}
        </Text>
      )}
      {byPhone && customer && (
        <div className={classes.list}>
          <Text size="sm" c={customer.contact ? undefined : 'dimmed'}>
            {customer.contact ? (
              <>
                {t('opsQueue.contactFound')}: <Ltr>#{customer.contact.id}</Ltr> —{' '}
                <bdi>{customer.contact.full_name}</bdi>
              </>
            ) : (
              t('opsQueue.noContactForPhone')
            )}
          </Text>
          <PhoneSearchOrdersTable orders={customer.orders ?? []} />
        </div>
      )}
      {!byPhone && orders && (
        <Combobox.Options className={classes.list} aria-label={t('header.search')}>
          {orders.map((order) => (
            <OrderOption key={order.id} order={order} />
          ))}
          {orders.length === 0 && <Combobox.Empty>{t('header.noResults')}</Combobox.Empty>}
        </Combobox.Options>
      )}
    </>
  );
}

function OrderOption({ order: { id, invoice_no, ship_name } }: { order: Order }) {
  const number = `#${invoice_no || id}`;
  const name = shortName(ship_name);
  return (
    <Combobox.Option value={String(id)} title={`${number} · ${name}`} className={classes.option}>
      <Ltr>{number}</Ltr> · <bdi>{name}</bdi>
    </Combobox.Option>
  );
}
