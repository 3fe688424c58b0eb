import { createContext, useCallback, useContext } from 'react';
import { createStore, type StoreApi, useStore } from 'zustand';
import { newOrderDraft, type OrderDraft } from './orderDraft';

/** The draft is kept in a store, so that typing in a field only renders that field. */
export type OrderDraftStore = StoreApi<OrderDraft>;

export const createOrderDraftStore = (): OrderDraftStore => createStore(newOrderDraft);

export const OrderDraftContext = createContext<OrderDraftStore | null>(null);

export function useOrderDraftStore(): OrderDraftStore {
  const store = useContext(OrderDraftContext);
  if (!store) throw new Error('There is no order draft here');
  return store;
}

export const useOrderDraft = <Part>(select: (draft: OrderDraft) => Part): Part =>
  useStore(useOrderDraftStore(), select);

/** A field's value and its setter. */
export function useDraftField<Name extends keyof OrderDraft>(name: Name) {
  const store = useOrderDraftStore();
  const value = useStore(store, (draft) => draft[name]);
  const setValue = useCallback(
    (next: OrderDraft[Name]) => store.setState({ [name]: next } as Pick<OrderDraft, Name>),
    [store, name],
  );
  return [value, setValue] as const;
}
