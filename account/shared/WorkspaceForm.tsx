import { Text, TextInput } from '@mantine/core';
import { useRef } from 'react';
import { ExplainedError } from '../../common/failureText';
import { PORTAL_PAGES, toShellHandoffUrl } from '../../common/handoff';
import { isRefusal } from '../../common/sendOnce';
import {
  isSignupProduct,
  provisionCrmWorkspace,
  provisionErpWorkspace,
  type SignupProduct,
} from '../api/signUp';
import { useAuth } from '../frame/AuthProvider';
import { getLinkSuggestions } from '../frame/accountRecord';
import { useTexts } from '../frame/i18n';
import { leaveFor } from './leaveFor';
import { openProduct } from './products/openProduct';
import { SubmitForm } from './SubmitForm';
import { useRestoredPage } from './useRestoredPage';
import { useVerifyFirst } from './useVerifyFirst';

type Field = 'business_name' | 'full_name' | 'phone' | 'address' | 'country';

const PROVISION = { erp: provisionErpWorkspace, crm: provisionCrmWorkspace };

/** The workspace that was opened although its answer got lost; a second one would stand beside it. */
async function openExisting(product: SignupProduct): Promise<void> {
  const { erp, crm } = await getLinkSuggestions();
  const workspace = crm.links?.[0];
  if (product === 'erp' && erp.linked) await openProduct('erp');
  if (product === 'crm' && workspace) await openProduct({ crm: workspace.tenant_id });
}

/** Opens the person's first workspace in a product, and takes them into it. */
export function WorkspaceForm({ product }: { product: string }) {
  const t = useTexts();
  const { suggestions, refresh } = useAuth();
  const verifyFirst = useVerifyFirst();
  const unanswered = useRef(false);
  // Whoever comes back may have a workspace by now.
  useRestoredPage(refresh);
  const title = isSignupProduct(product) ? t(`signup.${product}Title`) : '';

  async function submit(typed: Record<Field, string>) {
    const [business_name, full_name] = [typed.business_name.trim(), typed.full_name.trim()];
    if (!business_name || !full_name) throw new ExplainedError('Company name and full name are required.');
    if (!isSignupProduct(product)) throw new ExplainedError('No product selected.');
    try {
      if (unanswered.current) await openExisting(product);
      const { redirect_url } = await PROVISION[product]({
        full_name,
        business_name,
        phone: typed.phone.trim() || undefined,
        address: typed.address.trim() || undefined,
        country: typed.country.trim() || undefined,
      });
      return await leaveFor(toShellHandoffUrl(redirect_url, PORTAL_PAGES[product]));
    } catch (error) {
      unanswered.current ||= !isRefusal(error);
      verifyFirst(error);
    }
  }

  return (
    <>
      <Text size="sm">{title} needs a few details to create your workspace.</Text>
      <SubmitForm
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
