/** A text for comparing contents. Files are compared by name, size and time. */
export const fingerprint = (content: unknown): string =>
  JSON.stringify(content, (_, value) => {
    if (value instanceof File) return [value.name, value.size, value.lastModified];
    if (value instanceof FormData) return [...value];
    return value;
  }) ?? '';
