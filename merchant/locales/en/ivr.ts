export default {
  title: 'Auto-IVR',
  subtitle:
    'AIV order-confirm IVR against mock telephony (no live audio). DTMF maps to OrderTransitionService via=ivr.',
  flow: 'IVR flow',
  flowCode: 'Flow',
  flowHint: 'Seeded order_confirm map (no list API in F12 backend).',
  legendRow: 'Press {{digit}} → {{action}} → order {{status}}',
  originate: 'Originate IVR call',
  originateHint:
    'The order must be in status pending or no_response. The call goes out through the PBX (F11).',
  orderId: 'Order ID',
  startCall: 'Start IVR call',
  activeCall: 'Active IVR call',
  mockDtmf: 'Mock DTMF',
  pressDigit: '{{digit}} · {{action}}',
  refresh: 'Refresh status',
  lastDigit: 'Last mock digit: {{digit}}',
};
