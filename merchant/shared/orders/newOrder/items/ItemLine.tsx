import { ActionIcon, Text } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import IconTrash from '@tabler/icons-react/icons/IconTrash';
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../../../common/office/Ltr';
import { NumberField } from '../../../../../common/office/NumberField';
import { formatAmountTrimmed } from '../../../../../common/office/values/amounts';
import { type OrderLine, QUANTITY_LIMITS } from '../../newOrderLine';
import { ProductSelect } from '../../products/ProductSelect';
import type { Catalogue } from '../../products/useProducts';
import { changeLine, lineAmount } from '../draft/orderDraft';
import { useOrderDraft, useOrderDraftStore } from '../draft/useOrderDraft';
import classes from './items.module.css';

interface ItemLineProps {
  line: OrderLine;
  catalogue: Catalogue;
  /** The first line also shows the column headers. */
  isFirst: boolean;
  isOnly: boolean;
  /** Undefined if the user may not create products. */
  onCreateProduct: ((lineKey: string, name: string) => void) | undefined;
  onRemove: (lineKey: string) => void;
}

/** A line of the order with a product and its quantity. */
export const ItemLine = memo(function ItemLine({
  line,
  catalogue,
  isFirst,
  isOnly,
  onCreateProduct,
  onRemove,
}: ItemLineProps) {
  const { t } = useTranslation();
  const store = useOrderDraftStore();
  const searchText = useOrderDraft(({ search }) => (search?.line === line.key ? search.text.trim() : ''));
  const amount = lineAmount(line, catalogue.products);

  const change = (changes: Partial<OrderLine>) => store.setState(changeLine(line.key, changes));
  const label = (text: string) => (isFirst ? { label: text } : { 'aria-label': text });

  return (
    <div data-ends-level className={classes.line}>
      <div className={classes.product}>
        <ProductSelect
          {...label(t('orders.product'))}
          autoFocus={!isFirst}
          catalogue={catalogue}
          value={line.product_id}
          onChange={(product_id) => change({ product_id })}
          onType={(text) => store.setState({ search: { line: line.key, text } })}
          newName={onCreateProduct ? searchText : ''}
          onCreate={() => onCreateProduct?.(line.key, searchText)}
        />
      </div>
      {onCreateProduct && (
        <ActionIcon
          variant="default"
          title={t('orders.quickProduct.create')}
          aria-label={t('orders.quickProduct.create')}
          onClick={() => onCreateProduct(line.key, searchText)}
        >
          <IconPlus size={16} stroke={1.6} />
        </ActionIcon>
      )}
      <NumberField
        {...label(t('orders.qty'))}
        className={classes.quantity}
        data-field={line.key}
        {...QUANTITY_LIMITS}
        value={line.qty}
        onChange={(qty) => change({ qty })}
        onBlur={() => line.qty || change({ qty: '1' })}
      />
      <Text className={classes.amount} c={amount === null ? 'dimmed' : 'teal'}>
        {amount === null ? '—' : <Ltr>{formatAmountTrimmed(amount)}</Ltr>}
      </Text>
      <ActionIcon
        className={classes.remove}
        aria-label={t('orders.removeItem')}
        disabled={isOnly}
        onClick={() => onRemove(line.key)}
      >
        <IconTrash size={16} stroke={1.6} />
      </ActionIcon>
    </div>
  );
});
