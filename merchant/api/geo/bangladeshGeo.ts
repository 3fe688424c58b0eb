import { UPAZILAS } from './upazilas';

/** An administrative area. `note` is shown in brackets after its name. */
export interface Area {
  id: string;
  name: string;
  note?: string | undefined;
}
export interface District extends Area {
  divisionId: string;
}
export interface Upazila extends Area {
  districtId: string;
}
export interface Union extends Area {
  upazilaId: string;
}

/** Each id starts with its parent's id. Addresses are stored by name, so the spelling must not change. */
const DIVISIONS = {
  'BD10 Barishal': '04 Barguna, 06 Barisal, 09 Bhola, 42 Jhalokati, 78 Patuakhali, 79 Pirojpur',
  'BD20 Chattogram':
    "03 Bandarban, 12 Brahmanbaria, 13 Chandpur, 15 Chattogram, 19 Cumilla, 22 Cox'S Bazar, 30 Feni, 46 Khagrachhari, 51 Lakshmipur, 75 Noakhali, 84 Rangamati",
  'BD30 Dhaka':
    '26 Dhaka, 29 Faridpur, 33 Gazipur, 35 Gopalganj, 48 Kishoreganj, 54 Madaripur, 56 Manikganj, 59 Munshiganj, 67 Narayanganj, 68 Narsingdi, 82 Rajbari, 86 Shariatpur, 93 Tangail',
  'BD40 Khulna':
    '01 Bagerhat, 18 Chuadanga, 41 Jashore, 44 Jhenaidah, 47 Khulna, 50 Kushtia, 55 Magura, 57 Meherpur, 65 Narail, 87 Satkhira',
  'BD45 Mymensingh': '39 Jamalpur, 61 Mymensingh, 72 Netrokona, 89 Sherpur',
  'BD50 Rajshahi':
    '10 Bogura, 38 Joypurhat, 64 Naogaon, 69 Natore, 70 Chapainawabganj, 76 Pabna, 81 Rajshahi, 88 Sirajganj',
  'BD55 Rangpur':
    '27 Dinajpur, 32 Gaibandha, 49 Kurigram, 52 Lalmonirhat, 73 Nilphamari, 77 Panchagarh, 85 Rangpur, 94 Thakurgaon',
  'BD60 Sylhet': '36 Habiganj, 58 Moulvibazar, 90 Sunamganj, 91 Sylhet',
};

/** Splits "04 Barguna" at its first blank. */
const codeAndName = (entry: string) => {
  const separator = entry.indexOf(' ');
  return { code: entry.slice(0, separator), name: entry.slice(separator + 1) };
};

const divisions: Area[] = [];
const districts: District[] = [];
for (const [entry, list] of Object.entries(DIVISIONS)) {
  const { code: divisionId, name } = codeAndName(entry);
  divisions.push({ id: divisionId, name });
  for (const district of list.split(', ')) {
    const { code, name } = codeAndName(district);
    districts.push({ id: divisionId + code, divisionId, name });
  }
}

const upazilas: Upazila[] = [];
const unions: Union[] = [];
for (const line of UPAZILAS.trim().split('\n')) {
  const [upazilaId = '', name = '', note, list = ''] = line.split('|');
  upazilas.push({ id: upazilaId, districtId: upazilaId.slice(0, 6), name, note: note || undefined });
  for (const [index, union] of list.split(',').entries()) {
    unions.push({ id: `${upazilaId}-U${index + 1}`, upazilaId, name: union });
  }
}

/** The official administrative geography, in the order in which the pickers list it. */
export const BANGLADESH_GEO = { divisions, districts, upazilas, unions };
