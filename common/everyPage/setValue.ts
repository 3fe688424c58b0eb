const setter = Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')?.set;

/** By the native setter: React overrides it on each field, and would not notice a value set through its own. */
export const setValue = (field: HTMLInputElement, value: string) => setter?.call(field, value);
