import { apiSend } from './client';

/** Saves bytes as a file. The address is kept for a moment so that the browser can start the download. */
export function saveBlob(blob: Blob, name: string): void {
  const address = URL.createObjectURL(blob);
  const link = document.createElement('a');
  link.href = address;
  link.download = name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(address), 1000);
}

/** Fetches a file of the CRM service and saves it under the service's name for it, else the fallback. */
export async function authorizedDownload(
  path: string,
  fallbackName: string,
  init?: RequestInit,
): Promise<void> {
  const response = await apiSend(path, init);
  saveBlob(await response.blob(), fileName(response) ?? fallbackName);
}

export function fileName(response: Response): string | undefined {
  const header = response.headers.get('Content-Disposition') ?? '';
  return /filename="([^"]+)"/.exec(header)?.[1] ?? /filename=([^;"\s]+)/.exec(header)?.[1];
}
