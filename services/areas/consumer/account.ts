import { z } from 'zod';
import { phonesOf } from '../../consumer/identity';
import { logins } from '../../core/logins';
import { notFound, Refusal } from '../../core/refusal';
import { consumers } from '../../people';
import { consumer } from '../../services';
import { mobileNumber, redeemPhoneCode, requireConsumer, sendPhoneCode } from './signIn';

/** Changes that consumers make to their own profile. */

const MAX_PHOTO_BYTES = 2 * 1024 * 1024;

export default [
  consumer.patch(
    '/api/v1/auth/me/',
    { body: { full_name: z.string().max(120).optional(), address: z.string().max(500).optional() } },
    ({ store, consumerId, body }) => {
      Object.assign(requireConsumer(store, consumerId), body);
      return {};
    },
  ),

  consumer.delete('/api/v1/auth/me/', { body: { confirm: z.literal(true) } }, ({ store, consumerId }) => {
    requireConsumer(store, consumerId).deleted = true;
    store
      .get(logins)
      .end(({ service, claims }) => service === 'consumer' && claims.consumer_id === consumerId);
  }),

  consumer.get('/api/v1/auth/me/photo/', {}, ({ store, consumerId }) => {
    const { photo } = requireConsumer(store, consumerId);
    if (!photo) throw notFound('Photo');
    return new Response(photo, { headers: { 'Content-Type': photo.type } });
  }),

  consumer.put(
    '/api/v1/auth/me/photo/',
    { form: true, body: { photo: z.instanceof(File) } },
    ({ store, consumerId, body: { photo } }) => {
      if (!photo.type.startsWith('image/')) throw new Refusal(400, 'This file is not a picture.');
      if (photo.size > MAX_PHOTO_BYTES) throw new Refusal(400, 'The photo is larger than 2 MB.');
      requireConsumer(store, consumerId).photo = photo;
      return {};
    },
  ),

  consumer.delete('/api/v1/auth/me/photo/', {}, ({ store, consumerId }) => {
    requireConsumer(store, consumerId).photo = null;
  }),

  consumer.get(
    '/api/v1/auth/phones/',
    {},
    ({ store, consumerId }) => requireConsumer(store, consumerId).phones,
  ),

  consumer.post(
    '/api/v1/auth/phones/request/',
    { body: { phone: z.string() } },
    ({ store, consumerId, body }) => {
      const phone = mobileNumber(body.phone);
      if (phonesOf(requireConsumer(store, consumerId)).includes(phone)) {
        throw new Refusal(400, 'This number is on your account already.');
      }
      const taken = store.get(consumers).some((one) => !one.deleted && phonesOf(one).includes(phone));
      if (taken) throw new Refusal(400, 'This number belongs to another account.');
      return { phone: sendPhoneCode(store, phone) };
    },
  ),

  consumer.post(
    '/api/v1/auth/phones/verify/',
    { body: { phone: z.string(), otp: z.string() } },
    ({ store, consumerId, body }) => {
      const person = requireConsumer(store, consumerId);
      const further = {
        id: store.next('consumer-phone'),
        phone: redeemPhoneCode(store, body.phone, body.otp),
      };
      person.phones.push(further);
      return further;
    },
  ),
];
