/** Query parameter of a product's page that opens the form for a new workspace, so that it survives a reload. */
export const SETUP_PARAMETER = 'setup';
/** Its value for accounts that are linked to the product but have no business in it. */
export const NEW_BUSINESS = 'new';

export const setUpPath = (product: string): string => `/products/${product}?${SETUP_PARAMETER}=1`;
