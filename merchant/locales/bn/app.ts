export default {
  name: 'Brimvale CRM',
  tagline: 'অর্ডার ঘিরেই CRM',
};
