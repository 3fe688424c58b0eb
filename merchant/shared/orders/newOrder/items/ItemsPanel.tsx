import { Alert, Button, Stack } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useCallback, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { PageCard } from '../../../../../common/office/PageCard';
import { encodeProductOptionValue } from '../../../../api/stock/products';
import { useAuthStore } from '../../../../frame/session';
import { newOrderLine } from '../../newOrderLine';
import { useCatalogue } from '../../products/useProducts';
import { changeLine } from '../draft/orderDraft';
import { useOrderDraft, useOrderDraftStore } from '../draft/useOrderDraft';
import { ItemLine } from './ItemLine';
import { QuickProductModal } from './QuickProductModal';

const PRODUCT_ROLES = ['founder', 'owner', 'admin'];

/** The order's products. */
export function ItemsPanel() {
  const { t } = useTranslation();
  const store = useOrderDraftStore();
  const lines = useOrderDraft((draft) => draft.lines);
  const catalogue = useCatalogue();
  const canCreate = useAuthStore(
    ({ permissions, claims }) =>
      permissions.has('feature.product') || PRODUCT_ROLES.includes(claims?.role ?? ''),
  );
  const [missingProduct, setMissingProduct] = useState<{ line: string; name: string } | null>(null);
  const addButton = useRef<HTMLButtonElement>(null);

  const offerNewProduct = useCallback((line: string, name: string) => setMissingProduct({ line, name }), []);
  const removeLine = useCallback(
    (key: string) => {
      store.setState((draft) => ({ lines: draft.lines.filter((line) => line.key !== key) }));
      // The focus would be lost with the removed line.
      addButton.current?.focus();
    },
    [store],
  );

  return (
    <PageCard title={t('orders.items')}>
      <Stack gap="sm" align="stretch">
        <FailureAlert
          title={t('orders.productsLoadError')}
          error={catalogue.error}
          onRetry={catalogue.retry}
        />
        {catalogue.isLoaded && catalogue.products.length === 0 && (
          <Alert color="yellow">{t('orders.noProducts')}</Alert>
        )}
        {lines.map((line, index) => (
          <ItemLine
            key={line.key}
            line={line}
            catalogue={catalogue}
            isFirst={index === 0}
            isOnly={lines.length === 1}
            onCreateProduct={canCreate && catalogue.isLoaded ? offerNewProduct : undefined}
            onRemove={removeLine}
          />
        ))}
        <Button
          ref={addButton}
          size="xs"
          style={{ alignSelf: 'flex-start' }}
          leftSection={<IconPlus size={16} stroke={1.6} />}
          onClick={() => store.setState((draft) => ({ lines: [...draft.lines, newOrderLine()] }))}
        >
          {t('orders.addItem')}
        </Button>
      </Stack>
      <QuickProductModal
        opened={missingProduct !== null}
        initialName={missingProduct?.name ?? ''}
        onClose={() => setMissingProduct(null)}
        onCreated={({ id }) =>
          missingProduct &&
          store.setState(changeLine(missingProduct.line, { product_id: encodeProductOptionValue(id) }))
        }
      />
    </PageCard>
  );
}
