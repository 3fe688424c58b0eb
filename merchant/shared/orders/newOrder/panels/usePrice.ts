import { numberOrZero } from '../../../../../common/values/readNumber';
import { orderTotals } from '../../orderTotals';
import { useCatalogue } from '../../products/useProducts';
import { advanceAmount, subtotalOf } from '../draft/orderDraft';
import { useOrderDraft } from '../draft/useOrderDraft';

/** The current price of the order. */
export function usePrice() {
  const { products } = useCatalogue();
  const subtotal = useOrderDraft((draft) => subtotalOf(draft.lines, products));
  const discount = useOrderDraft((draft) => numberOrZero(draft.discount));
  const delivery = useOrderDraft((draft) => numberOrZero(draft.deliveryCharge));
  const paid = useOrderDraft((draft) => advanceAmount(draft.advance));
  const price = { subtotal, discount, delivery, paid };
  return { ...price, total: orderTotals(price).total };
}
