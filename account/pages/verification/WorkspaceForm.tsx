import { Text, TextInput } from '@mantine/core';
import { useCallback, useState } from 'react';
import { PORTAL_PAGES, toShellHandoffUrl } from '../../../common/handoff';
import { isSignupProduct, provisionCrmWorkspace, provisionErpWorkspace } from '../../api/signUp';
import { useAuth } from '../../frame/AuthProvider';
import { useTexts } from '../../frame/i18n';
import { SubmitForm } from '../../shared/SubmitForm';
import { useRestoredPage } from '../../shared/useRestoredPage';

type Field = 'business_name' | 'full_name' | 'phone' | 'address' | 'country';

const PROVISION = { erp: provisionErpWorkspace, crm: provisionCrmWorkspace };

/** Opens the workspace of the product that the account was opened for, and takes the person into it. */
export function WorkspaceForm({ product }: { product: string }) {
  const t = useTexts();
  const { suggestions } = useAuth();
  const [visit, setVisit] = useState(0);
  useRestoredPage(useCallback(() => setVisit((count) => count + 1), []));
  const title = isSignupProduct(product) ? t(`signup.${product}Title`) : '';

  async function submit(typed: Record<Field, string>) {
    const [business_name, full_name] = [typed.business_name.trim(), typed.full_name.trim()];
    if (!business_name || !full_name) throw new Error('Company name and full name are required.');
    if (!isSignupProduct(product)) throw new Error('No product selected.');
    const { redirect_url } = await PROVISION[product]({
      full_name,
      business_name,
      phone: typed.phone.trim() || undefined,
      address: typed.address.trim() || undefined,
      country: typed.country.trim() || undefined,
    });
    window.location.assign(toShellHandoffUrl(redirect_url, PORTAL_PAGES[product]));
    // The form stays busy until the page has gone: a second press would open a second workspace.
    return new Promise<never>(() => undefined);
  }

  return (
    <>
      <Text size="sm">{title} needs a few details to create your workspace.</Text>
      <SubmitForm
        key={visit}
        submitLabel={`Continue to ${title}`}
        submitProps={{ variant: 'filled', fullWidth: true }}
        onSubmit={submit}
      >
        <TextInput
          label="Company name"
          description="Creates your company / workspace account"
          placeholder="Your company"
          name="business_name"
          autoComplete="organization"
          defaultValue={suggestions?.business_name}
          required
          autoFocus
        />
        <TextInput
          label="Full name"
          description="Admin user for this account"
          placeholder="Your name"
          name="full_name"
          autoComplete="name"
          defaultValue={suggestions?.full_name}
          required
        />
        <TextInput
          label="Mobile number"
          placeholder="01XXXXXXXXX"
          name="phone"
          type="tel"
          autoComplete="tel"
          defaultValue={suggestions?.phone}
        />
        <TextInput
          label="Address"
          placeholder="Business address"
          name="address"
          autoComplete="street-address"
        />
        <TextInput label="Country" placeholder="Bangladesh" name="country" autoComplete="country-name" />
      </SubmitForm>
    </>
  );
}
