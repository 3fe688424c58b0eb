/** Reads the id of an order or another record, also as pages show it: "#5254", "5,254". */
export const parseRecordId = (text: string) => Number(text.replace(/[#,\s]/g, ''));
