import { createDownloads } from '../../common/office/calls/createDownloads';
import { apiSend } from '../frame/client';

/** Files of the ERP service. */
export const { getFile, saveFile } = createDownloads(apiSend);
