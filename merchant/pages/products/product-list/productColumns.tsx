import { Link } from 'react-router';
import { Ltr } from '../../../../common/office/Ltr';
import type { ListColumn } from '../../../../common/office/table/list';
import { type Product, productThumbnailUrl } from '../../../api/stock/products';
import { i18n } from '../../../frame/i18n';
import { ExactFigure } from '../../../shared/catalogue/ExactFigure';
import { ProductThumb } from '../../../shared/cells/ProductThumb';
import { ProductStatusBadge } from '../shared/ProductStatusBadge';
import classes from './products.module.css';

export const PRODUCT_COLUMNS: ListColumn<Product>[] = [
  {
    key: 'image',
    label: () => i18n.t('products.image'),
    width: 64,
    // Spans both lines of the block, see `products.module.css`.
    phone: [0, 'start'],
    cell: (product) => <ProductThumb size={40} src={productThumbnailUrl(product)} alt={product.name_bn} />,
  },
  { key: 'id', label: () => 'ID', width: 56 },
  {
    key: 'sku',
    label: () => i18n.t('products.sku'),
    width: 130,
    phone: [2, 'start'],
    cell: ({ sku }) => (
      <span className={classes.code}>
        <Ltr>{sku}</Ltr>
      </span>
    ),
  },
  {
    key: 'name_bn',
    label: () => i18n.t('products.nameBn'),
    width: 340,
    phone: [1, 'start'],
    cell: ({ id, name_bn }) => (
      <Link to={`/products/${id}`} className={classes.name}>
        <bdi>{name_bn}</bdi>
      </Link>
    ),
  },
  {
    key: 'category',
    label: () => i18n.t('products.category'),
    width: 150,
    cell: ({ category }) => category || '—',
  },
  {
    key: 'sell_price',
    label: () => i18n.t('products.sellPrice'),
    width: 120,
    end: true,
    phone: [1, 'end'],
    cell: ({ sell_price }) => <ExactFigure value={sell_price} strong />,
  },
  {
    key: 'status',
    label: () => i18n.t('products.status'),
    width: 130,
    phone: [2, 'end'],
    cell: ({ status }) => <ProductStatusBadge status={status} />,
  },
];
