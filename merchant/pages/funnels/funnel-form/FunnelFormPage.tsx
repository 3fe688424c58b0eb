import { Stack, Switch, TextInput, Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { useNavigate, useParams } from 'react-router';
import { FailureAlert } from '../../../../common/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { PageCard } from '../../../../common/office/PageCard';
import { funnelContentText, funnelPage } from '../../../api/funnelPages';
import { type Funnel, funnelChanges, funnelQueries } from '../../../api/funnels';
import { type Product, productQueries } from '../../../api/products';
import { useAuthStore } from '../../../frame/session';
import { CatalogueSelect } from '../../../shared/catalogue/CatalogueSelect';

export default function FunnelFormPage() {
  const { t } = useTranslation();
  const { id } = useParams();
  const products = useQuery(productQueries.list());
  return (
    <Stack maw={560} mx="auto">
      <Title order={1}>{t(id ? 'funnels.edit' : 'funnels.new')}</Title>
      {id ? (
        <StoredFunnel id={Number(id)} />
      ) : (
        <Loaded query={products}>{(all) => <FunnelForm products={all} />}</Loaded>
      )}
    </Stack>
  );
}

function StoredFunnel({ id }: { id: number }) {
  const { t } = useTranslation();
  const products = useQuery(productQueries.list());
  const query = useQuery({ ...funnelQueries.detail(id), enabled: Number.isFinite(id) });
  if (!Number.isFinite(id)) return <FailureAlert error={t('funnels.notFound')} />;
  return (
    <Loaded query={[products, query]}>
      {([all, funnel]) => <FunnelForm key={funnel.id} products={all} funnel={funnel} />}
    </Loaded>
  );
}

function FunnelForm({ products, funnel }: { products: Product[]; funnel?: Funnel }) {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const maySave = useAuthStore((state) => state.permissions.has('feature.product'));
  const landing = funnelPage(funnel?.pages ?? [], 'landing');
  const checkout = funnelPage(funnel?.pages ?? [], 'checkout');
  const form = useRecordForm({
    record: {
      slug: funnel?.slug ?? '',
      name_bn: funnel?.name_bn ?? '',
      product_id: funnel?.product_id ?? null,
      active: funnel?.active ?? true,
      headline: funnelContentText(landing, 'headline'),
      cta: funnelContentText(checkout, 'cta'),
    },
    change: funnelChanges.save,
    input: (_, { slug, name_bn, headline, cta, ...others }) => ({
      ...others,
      slug: slug.trim(),
      name_bn: name_bn.trim(),
      // Whatever else is set up there stays.
      config: funnel?.config ?? {},
      texts: { headline, cta },
      ...(funnel && { stored: { id: funnel.id, landing: landing?.id, checkout: checkout?.id } }),
    }),
    onSaved: () => void navigate('/funnels'),
  });

  return (
    <PageCard>
      <FormFrame form={form} isLong isIncomplete={!maySave} cancel="/funnels" saveText={t('funnels.save')}>
        <TextInput withAsterisk label={t('funnels.nameBn')} {...form.field('name_bn')} />
        <TextInput
          withAsterisk
          dir="ltr"
          autoCapitalize="none"
          label={t('funnels.slug')}
          description={t('funnels.slugHint')}
          {...form.field('slug')}
        />
        <CatalogueSelect
          label={t('funnels.product')}
          placeholder={t('funnels.productPlaceholder')}
          products={products}
          describe={({ id, name_bn, sku }) => `${name_bn} (#${id}${sku ? ` · ${sku}` : ''})`}
          value={form.values.product_id}
          onChange={(product_id) => form.set({ product_id })}
        />
        <Switch label={t('funnels.active')} {...form.field('active')} />
        <Title order={2} size="h3">
          {t('funnels.pagesTitle')}
        </Title>
        <TextInput
          label={t('funnels.headline')}
          description={t('funnels.headlineHint')}
          {...form.field('headline')}
        />
        <TextInput label={t('funnels.cta')} description={t('funnels.ctaHint')} {...form.field('cta')} />
      </FormFrame>
    </PageCard>
  );
}
