import { Button, Group, Modal, Stack, Text, TextInput, Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { Ltr } from '../../../../../common/office/Ltr';
import { contactQueries, type PhoneSearchResult } from '../../../../api/sales/contacts';
import { PriorOrdersTable } from '../../shared/PriorOrdersTable';

interface PhoneSearchModalProps {
  opened: boolean;
  initialPhone: string;
  onClose: () => void;
}

/** Finds the contact and the orders of a phone number. */
export function PhoneSearchModal({ opened, initialPhone, onClose }: PhoneSearchModalProps) {
  const { t } = useTranslation();
  return (
    <Modal opened={opened} onClose={onClose} size="lg" title={t('opsQueue.instantSearchTitle')}>
      <PhoneSearch initialPhone={initialPhone} />
    </Modal>
  );
}

/** Reset each time the dialog opens. */
function PhoneSearch({ initialPhone }: { initialPhone: string }) {
  const { t } = useTranslation();
  const [phone, setPhone] = useState(initialPhone);
  const [searchedPhone, setSearchedPhone] = useState('');
  const { data, error, isFetching, refetch } = useQuery({
    ...contactQueries.byPhone(searchedPhone),
    enabled: searchedPhone !== '',
  });

  function search(event: FormEvent) {
    event.preventDefault();
    if (phone.trim()) setSearchedPhone(phone.trim());
  }

  return (
    <Stack>
      <Group component="form" gap="xs" align="flex-end" wrap="nowrap" onSubmit={search}>
        <TextInput
          flex={1}
          type="tel"
          label={t('orders.shipPhone')}
          value={phone}
          data-autofocus
          onChange={(event) => setPhone(event.currentTarget.value)}
        />
        <Button type="submit" variant="filled" color="teal" loading={isFetching}>
          {t('opsQueue.searchHistory')}
        </Button>
      </Group>
      {error && <FailureAlert error={error} onRetry={refetch} />}
      {data && !error && <FoundHistory result={data} />}
    </Stack>
  );
}

function FoundHistory({ result: { contact, orders = [] } }: { result: PhoneSearchResult }) {
  const { t } = useTranslation();
  return (
    <>
      {contact ? (
        <Text>
          {t('opsQueue.contactFound')}: <Ltr>#{contact.id}</Ltr> — <bdi>{contact.full_name}</bdi>
        </Text>
      ) : (
        <Text c="dimmed">{t('opsQueue.noContactForPhone')}</Text>
      )}
      <Title order={3} size="h4">
        {t('opsQueue.orderHistory', { count: orders.length })}
      </Title>
      <PriorOrdersTable orders={orders} />
    </>
  );
}
