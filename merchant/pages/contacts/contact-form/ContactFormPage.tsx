import { Alert, Button, Select, Stack, Textarea, TextInput, Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Link, useLocation, useNavigate, useParams } from 'react-router';
import { ApiError } from '../../../../common/office/calls/ApiError';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { PageCard } from '../../../../common/office/PageCard';
import { type Contact, contactChanges, contactQueries, existingContactId } from '../../../api/sales/contacts';
import { CUSTOMER_TYPE_OPTIONS } from '../../../api/sales/contactVocabulary';
import { AddressPicker } from '../../../shared/address/AddressPicker';
import { BackLink } from '../../../shared/BackLink';
import { ContactNotFound } from '../shared/ContactNotFound';
import type { FROM_CONTACT } from '../shared/fromContact';
import { contactAddressLabels } from './contactAddressLabels';
import { fromFormValues, toFormValues, toNewContact } from './contactForm';

export default function ContactFormPage() {
  const { t } = useTranslation();
  const { id } = useParams();
  return (
    <Stack className="crm-form">
      <Title order={1}>{t(id ? 'contacts.edit' : 'contacts.new')}</Title>
      {id ? <StoredContact id={Number(id)} /> : <ContactForm />}
    </Stack>
  );
}

function StoredContact({ id }: { id: number }) {
  const isId = Number.isFinite(id);
  const query = useQuery({ ...contactQueries.detail(id), enabled: isId });
  if (!isId) return <ContactNotFound />;
  return <Loaded query={query}>{(contact) => <ContactForm key={contact.id} contact={contact} />}</Loaded>;
}

function ContactForm({ contact }: { contact?: Contact }) {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const { state } = useLocation();
  const record = toFormValues(contact);
  const form = useRecordForm({
    record,
    change: contactChanges.save,
    input: (_, typed) =>
      contact
        ? { id: contact.id, opened: fromFormValues(record), edited: fromFormValues(typed) }
        : { edited: toNewContact(typed) },
    // Back on the contact's page leads to where the form was opened, not to the form.
    onSaved: ({ id }) =>
      (state as Partial<typeof FROM_CONTACT> | null)?.isFromContact
        ? void navigate(-1)
        : void navigate(`/contacts/${id}`, { replace: true, state }),
  });
  const isDuplicate = form.error instanceof ApiError && form.error.code === 'duplicate_contact';

  return (
    <PageCard>
      <FormFrame
        form={{ ...form, error: isDuplicate ? null : form.error }}
        other={
          <Button component={BackLink} to={contact ? `/contacts/${contact.id}` : '/contacts'}>
            {t('contacts.cancel')}
          </Button>
        }
      >
        <TextInput required autoComplete="off" label={t('contacts.fullName')} {...form.field('full_name')} />
        <TextInput
          type="tel"
          autoComplete="off"
          label={t('contacts.phone')}
          {...form.field('primary_phone')}
        />
        <TextInput
          type="email"
          autoComplete="off"
          label={t('contacts.email')}
          {...form.field('primary_email')}
        />
        <AddressPicker
          value={form.values.area}
          onChange={(area) => form.set({ area })}
          labels={contactAddressLabels(t)}
        />
        <Textarea
          autosize
          label={t('contacts.address')}
          description={t('contacts.addressDescription')}
          placeholder={t('contacts.addressPlaceholder')}
          {...form.field('address')}
        />
        <Select
          allowDeselect={false}
          label={t('contacts.customerType')}
          data={CUSTOMER_TYPE_OPTIONS.filter(({ value }) => value).map(({ value, labelKey }) => ({
            value,
            label: t(labelKey),
          }))}
          {...form.field('customer_type')}
        />
        <TextInput label={t('contacts.tags')} {...form.field('tags')} />
        {!contact && <TextInput label={t('contacts.roles')} {...form.field('roles')} />}
        {isDuplicate && <DuplicateAlert id={existingContactId(form.error)} />}
      </FormFrame>
    </PageCard>
  );
}

const scrollToAlert = (alert: HTMLElement | null) => alert?.scrollIntoView({ block: 'nearest' });

/** The phone number belongs to an existing contact. */
function DuplicateAlert({ id }: { id: number | null }) {
  const { t } = useTranslation();
  return (
    <Alert color="red" ref={scrollToAlert}>
      {t('contacts.duplicate', { id: id ?? '?' })}
      {id && (
        <Button component={Link} to={`/contacts/${id}`} size="xs" ms="sm">
          #{id}
        </Button>
      )}
    </Alert>
  );
}
