import { Stack, Switch, TextInput, Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { useNavigate, useParams } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { PageCard } from '../../../../common/office/PageCard';
import {
  type Funnel,
  type FunnelValues,
  funnelChanges,
  funnelQueries,
  funnelValues,
} from '../../../api/stock/funnels';
import { type Product, productQueries } from '../../../api/stock/products';
import { CatalogueSelect } from '../../../shared/catalogue/CatalogueSelect';

export default function FunnelFormPage() {
  const { t } = useTranslation();
  const { id } = useParams();
  const products = useQuery(productQueries.list());
  return (
    <Stack className="crm-form">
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

const NEW_FUNNEL: FunnelValues = {
  slug: '',
  name_bn: '',
  product_id: null,
  config: {},
  active: true,
  headline: '',
  cta: '',
};

function FunnelForm({ products, funnel }: { products: Product[]; funnel?: Funnel }) {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const record = funnel ? funnelValues(funnel) : NEW_FUNNEL;
  const form = useRecordForm({
    record,
    change: funnelChanges.save,
    input(_, values) {
      const edited = { ...values, slug: values.slug.trim(), name_bn: values.name_bn.trim() };
      return funnel ? { id: funnel.id, opened: record, edited } : { edited };
    },
    onSaved: () => void navigate('/funnels'),
  });

  return (
    <PageCard>
      <FormFrame form={form} isLong cancel="/funnels" saveText={t('funnels.save')}>
        <TextInput withAsterisk dir="auto" label={t('funnels.nameBn')} {...form.field('name_bn')} />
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
          dir="auto"
          label={t('funnels.headline')}
          description={t('funnels.headlineHint')}
          {...form.field('headline')}
        />
        <TextInput
          dir="auto"
          label={t('funnels.cta')}
          description={t('funnels.ctaHint')}
          {...form.field('cta')}
        />
      </FormFrame>
    </PageCard>
  );
}
