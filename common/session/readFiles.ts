import { failureWords, InvalidInputError } from '../failures/failureText';

/**
 * Reads the form's files before it is sent. A file that was edited after it was chosen would otherwise cause a network
 * error, or be sent in part.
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
    throw new InvalidInputError(failureWords().fileChanged);
  }
}
