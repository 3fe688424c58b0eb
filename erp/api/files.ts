import { saveBlob } from '../../common/office/saveBlob';
import { apiSend } from '../frame/client';

/** Files of the service, under the names that it gives them. */

export interface FetchedFile {
  blob: Blob;
  name: string;
}

export async function getFile(path: string, fallbackName: string, init?: RequestInit): Promise<FetchedFile> {
  const response = await apiSend(path, { ...init, headers: { Accept: '*/*' } });
  const disposition = response.headers.get('Content-Disposition') ?? '';
  const [, quoted, bare] = /filename=(?:"([^"]+)"|([^;"]+))/i.exec(disposition) ?? [];
  return { blob: await response.blob(), name: quoted ?? bare?.trim() ?? fallbackName };
}

/** Gives the name under which the file was saved. */
export async function saveFile(path: string, fallbackName: string, init?: RequestInit): Promise<string> {
  const { blob, name } = await getFile(path, fallbackName, init);
  saveBlob(blob, name);
  return name;
}
