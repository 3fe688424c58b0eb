import { Text, TextInput } from '@mantine/core';
import type { ChangeEvent } from 'react';
import { useRestoredPage } from '../../common/device/useRestoredPage';
import { ExplainedError } from '../../common/failures/failureText';
import { PORTAL_PAGES, toShellHandoffUrl } from '../../common/session/handoff';
import { usePersistedState } from '../../common/session/usePersistedState';
import { isSignupProduct, openWorkspace } from '../api/signUp';
import { useAuth } from '../frame/AuthProvider';
import { useTexts } from '../frame/i18n';
import { redirectTo } from './redirectTo';
import { SubmitForm } from './SubmitForm';
import type { SendOnce } from './useActions';
import { useVerificationRedirect } from './useVerificationRedirect';

const reload = () => window.location.reload();

/** Creates the account's first workspace in a product and opens it. */
export function WorkspaceForm({ product }: { product: string }) {
  const t = useTexts();
  const { suggestions } = useAuth();
  const verifyFirst = useVerificationRedirect();
  const [fields, setFields] = usePersistedState(`workspace ${product}`, {
    business_name: suggestions?.business_name ?? '',
    full_name: suggestions?.full_name ?? '',
    phone: suggestions?.phone ?? '',
    address: '',
    country: '',
  });
  // After a return by Back the workspace exists already.
  useRestoredPage(reload);
  const title = isSignupProduct(product) ? t(`signup.${product}Title`) : '';

  async function submit(_: unknown, once: SendOnce) {
    const [business_name, full_name] = [fields.business_name.trim(), fields.full_name.trim()];
    if (!business_name || !full_name) throw new ExplainedError(t('verification.namesNeeded'));
    if (!isSignupProduct(product)) throw new ExplainedError(t('verification.noProduct'));
    const details = {
      full_name,
      business_name,
      phone: fields.phone.trim() || undefined,
      address: fields.address.trim() || undefined,
      country: fields.country.trim() || undefined,
    };
    try {
      const { redirect_url } = await once(openWorkspace, { product, details });
      // Removes the query, so that Back leads to the product's page and not to this form.
      window.history.replaceState(window.history.state, '', window.location.pathname);
      return await redirectTo(toShellHandoffUrl(redirect_url, PORTAL_PAGES[product]));
    } catch (error) {
      verifyFirst(error);
    }
  }

  const field = (name: keyof typeof fields, autoComplete: string) => ({
    name,
    autoComplete,
    value: fields[name],
    onChange: ({ currentTarget: { value } }: ChangeEvent<HTMLInputElement>) =>
      setFields((typed) => ({ ...typed, [name]: value })),
  });
  return (
    <>
      <Text size="sm">{t('verification.workspaceIntro', { product: title })}</Text>
      <SubmitForm
        submitLabel={t('verification.continueTo', { product: title })}
        submitProps={{ variant: 'filled', fullWidth: true }}
        onSubmit={submit}
      >
        <TextInput
          {...field('business_name', 'organization')}
          label={t('signup.companyName')}
          description={t('signup.companyRequiredHint')}
          placeholder={t('verification.companyPlaceholder')}
          required
          autoFocus
        />
        <TextInput
          {...field('full_name', 'name')}
          label={t('signup.fullName')}
          description={t('signup.fullNameHint')}
          placeholder={t('verification.namePlaceholder')}
          required
        />
        <TextInput
          {...field('phone', 'tel')}
          label={t('verification.phone')}
          placeholder={t('login.personalPhonePlaceholder')}
          type="tel"
        />
        <TextInput
          {...field('address', 'street-address')}
          label={t('verification.address')}
          placeholder={t('verification.addressPlaceholder')}
        />
        <TextInput
          {...field('country', 'country-name')}
          label={t('verification.country')}
          placeholder={t('verification.countryPlaceholder')}
        />
      </SubmitForm>
    </>
  );
}
