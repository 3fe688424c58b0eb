import { Stack } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useParams } from 'react-router';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { contactQueries } from '../../../api/sales/contacts';
import { MenuGate } from '../../../frame/Gates';
import { NewOrder } from '../../../shared/orders/newOrder/NewOrder';
import { ContactNotFound } from '../shared/ContactNotFound';
import { ContactCard } from './ContactCard';

export default function ContactDetailPage() {
  const id = Number(useParams().id);
  const isId = Number.isFinite(id);
  const query = useQuery({ ...contactQueries.detail(id), enabled: isId });
  if (!isId) return <ContactNotFound />;
  return (
    <Loaded query={query}>
      {(contact) => (
        <>
          <Stack className="crm-page" mb="md">
            <ContactCard key={contact.id} contact={contact} />
          </Stack>
          <MenuGate menuKeys={['ORD.CREATE']}>
            <NewOrder key={contact.id} contactId={contact.id} />
          </MenuGate>
        </>
      )}
    </Loaded>
  );
}
