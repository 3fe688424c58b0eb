import { Stack, Switch, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { PushOptInPanel } from '../../../common/notices/PushOptInPanel';
import { useChange } from '../../../common/office/calls/useChange';
import { ProductVisibilityCard } from '../../../common/office/ProductVisibilityCard';
import { accountChanges, accountQueries, type LinkSuggestions } from '../../api/administration/account';
import { readClaims, useSession } from '../../frame/session';
import { useTranslation } from '../../frame/useTranslation';
import { showBackButton, useBackButton } from '../header/backButton';
import { deletionAlerts } from './deletionAlerts';

export function AdvancedSection() {
  const { t } = useTranslation();
  const hasAccount = useSession(({ token }) => Boolean(readClaims(token).brimvale_account_id));
  const links = useQuery({ ...accountQueries.linkSuggestions(), enabled: hasAccount });
  const hide = useChange(accountChanges.setProductHidden);
  return (
    <Stack>
      <Text c="dimmed">{t('settings.advanced.description')}</Text>
      <Switch
        label={t('common.user.settingsBackButton')}
        description={t('common.user.settingsBackButtonDescription')}
        checked={useBackButton()}
        onChange={(event) => showBackButton(event.currentTarget.checked)}
      />
      <PushOptInPanel
        alerts={deletionAlerts}
        goodColor="brand"
        texts={{
          title: t('settings.push.title'),
          hint: t('settings.push.hint'),
          enable: t('settings.push.enable'),
          disable: t('settings.push.disable'),
          disabled: t('settings.push.disabled'),
          disableFailed: t('settings.push.error'),
          outcome: {
            subscribed: t('settings.push.enabled'),
            denied: t('settings.push.denied'),
            unsupported: t('settings.push.unsupported'),
            account_auth_required: t('settings.push.accountRequired'),
            error: t('settings.push.error'),
          },
        }}
      />
      <ProductVisibilityCard
        isPending={hasAccount && links.isPending}
        products={links.data && offeredProducts(links.data)}
        change={hide}
      />
    </Stack>
  );
}

function offeredProducts({ customer, modules = [], hidden_products = [] }: LinkSuggestions) {
  const availableModules = modules.filter(({ linked, suggestion }) => linked || suggestion);
  return [
    { code: 'crm', name: 'Brimvale CRM' },
    ...(customer?.linked || customer?.suggestion ? [{ code: 'customer', name: 'Brimvale Consumer' }] : []),
    ...availableModules.map(({ code, display_name }) => ({ code: `module:${code}`, name: display_name })),
  ].map((product) => ({ ...product, isHidden: hidden_products.includes(product.code) }));
}
