import { saveBlob } from '../saveBlob';
import { ApiError } from './ApiError';

interface FileRequest extends RequestInit {
  /** File name if the service sends none. */
  fallbackName: string;
  /** Ignores a name that the service gives without quotes. */
  isNameQuoted?: boolean;
}

export interface FetchedFile {
  blob: Blob;
  name: string;
}

/** Long reports may take minutes on a slow connection. */
const LIMIT_MS = 300_000;

/** Downloads files from a program's service. `send` is that program's request function. */
export function createDownloads(send: (path: string, init: RequestInit) => Promise<Response>) {
  async function getFile(
    path: string,
    { fallbackName, isNameQuoted = false, ...init }: FileRequest,
  ): Promise<FetchedFile> {
    const response = await send(path, {
      signal: AbortSignal.timeout(LIMIT_MS),
      ...init,
      headers: { Accept: '*/*' },
    });
    // A captive portal has sent its own page instead of the file.
    if (response.headers.get('Content-Type')?.includes('text/html'))
      throw new ApiError(response.status, null, 'unexpected_response');
    const name = fileName(response.headers.get('Content-Disposition') ?? '', isNameQuoted) ?? fallbackName;
    return { blob: await response.blob(), name };
  }

  /** Resolves to the name of the saved file. */
  async function saveFile(path: string, request: FileRequest): Promise<string> {
    const { blob, name } = await getFile(path, request);
    saveBlob(blob, name);
    return name;
  }

  return { getFile, saveFile };
}

function fileName(disposition: string, isQuoted: boolean): string | undefined {
  const [, quoted, bare] = /filename=(?:"([^"]+)"|([^;"]+))/i.exec(disposition) ?? [];
  return quoted ?? (isQuoted ? undefined : bare?.trim());
}
