import { failureWords, MistypedError } from '../failures/failureText';

/**
 * The same form with its files as they are now. Whoever corrects a file that they have chosen and sends it again would
 * otherwise read that the line was cut, or send a part of it.
 */
export async function readFiles(body: RequestInit['body']): Promise<RequestInit['body']> {
  if (!(body instanceof FormData)) return body;
  const read = new FormData();
  for (const [name, value] of body) read.append(name, value instanceof File ? await readFile(value) : value);
  return read;
}

async function readFile(file: File): Promise<File> {
  try {
    return new File([await file.arrayBuffer()], file.name, { type: file.type });
  } catch {
    throw new MistypedError(failureWords().fileChanged);
  }
}
