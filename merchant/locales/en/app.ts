export default {
  name: 'Brimvale CRM',
};
