import { ApiError } from '../../common/office/calls/ApiError';
import { saveBlob } from '../../common/office/saveBlob';
import { apiSend } from './client';

interface DownloadOptions extends RequestInit {
  /** Under which name the file is saved when the service names none. */
  fallbackName: string;
  /** What a failure says for which the service gives no reason. */
  fallbackError?: string;
  /** Takes no name that the service does not put into quotes. */
  isNameQuoted?: boolean;
}

/** Fetches a file of the CRM service and saves it; gives the name that the file got. */
export async function authorizedDownload(
  path: string,
  { fallbackName, fallbackError, isNameQuoted = false, ...init }: DownloadOptions,
): Promise<string> {
  const response = await apiSend(path, init).catch((error: unknown) => {
    const isUnexplained = error instanceof ApiError && !error.isExplained;
    throw isUnexplained && fallbackError ? new ApiError(error.status, null, fallbackError) : error;
  });
  const name = fileName(response.headers.get('Content-Disposition') ?? '', isNameQuoted) ?? fallbackName;
  saveBlob(await response.blob(), name);
  return name;
}

function fileName(disposition: string, isQuoted: boolean): string | undefined {
  const [, quoted, bare] = /filename=(?:"([^"]+)"|([^;"]+))/i.exec(disposition) ?? [];
  return quoted ?? (isQuoted ? undefined : bare?.trim());
}
