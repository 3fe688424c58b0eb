import { z } from 'zod';
import { advancedSettings } from '../../../crm/settings/settings';
import { requirePermission } from '../../../crm/userPermissions';
import { crm } from '../../../services';

const fraction = z.union([z.string().regex(/^\d+(\.\d+)?$/), z.number().nonnegative()]).transform(String);

const toggles = z
  .strictObject({
    order_creation_attachments_enabled: z.boolean(),
    order_creation_email_field_enabled: z.boolean(),
    custom_order_field_enabled: z.boolean(),
    mandatory_order_source: z.boolean(),
    mandatory_shipping_note: z.boolean(),
    mandatory_advance_transaction_id: z.boolean(),
    upsell_status_drag_enabled: z.boolean(),
    order_delete_enabled: z.boolean(),
    default_shipping_note: z.string(),
  })
  .partial();

export default [
  crm.get('/api/v1/advanced-settings/', {}, ({ company }) => company.get(advancedSettings)),

  crm.patch(
    '/api/v1/advanced-settings/',
    {
      // Managers of the upselling board may only change whether its tabs can be dragged.
      permission: ['feature.hrm_manager', 'feature.upsell_session'],
      body: {
        toggles: toggles.optional(),
        discount_review_threshold: fraction.optional(),
        price_override_threshold: fraction.optional(),
      },
    },
    ({ company, user, body: { toggles: switches = {}, ...thresholds } }) => {
      const changed = [...Object.keys(thresholds), ...Object.keys(switches)];
      if (changed.some((name) => name !== 'upsell_status_drag_enabled'))
        requirePermission(user, 'feature.hrm_manager');
      const settings = company.get(advancedSettings);
      Object.assign(settings.toggles, switches);
      return Object.assign(settings, thresholds);
    },
  ),
];
