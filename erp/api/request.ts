import { createRequest } from '../../common/office/calls/createRequest';
import { apiRequest } from '../frame/client';

/** Requests to the ERP service. */
export const { get, post, put, patch, del } = createRequest(apiRequest);
