/** Bills and orders have no filters and keep the service's order. */
export const START = { ordering: '', page_size: 50 };
export const asTheyCome = <Row>(rows: readonly Row[]): readonly Row[] => rows;
