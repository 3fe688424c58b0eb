import { createDownloads } from '../../common/office/calls/createDownloads';
import { apiSend } from '../frame/client';

/** Files of the CRM service. */
export const { saveFile } = createDownloads(apiSend);
