/** In the address of a product's page once a person is opening a workspace, so that a reload does not lose the form. */
export const SET_UP = 'setup';
/** Its value for those who have a login in the product, but nothing that it opens. */
export const NEW_BUSINESS = 'new';

export const setUpPath = (product: string): string => `/products/${product}?${SET_UP}=1`;
