import type { Area } from './bangladeshGeo';

export interface CityCorporation extends Area {
  districtId: string;
  /** If false, there is no list of thanas and users type the name. */
  hasRealThanaData: boolean;
}
export interface CityThana extends Area {
  cityCorporationId: string;
  /** Other names that stored addresses may use. */
  aliases?: readonly string[];
}

/** The first six characters of an id are the district. */
const THANAS = {
  'BD30262500 Dhaka North City Corporation':
    'Turag, Uttara West, Uttara East, Uttarkhan, Dakshinkhan, Bimanbandar, Khilkhet, Vatara, Badda, Rampura, Hatirjheel, Tejgaon Industrial Area, Tejgaon, Sher-e-Bangla Nagar, Mohammadpur, Adabor, Darussalam, Mirpur, Pallabi, Rupnagar, Shah Ali, Kafrul, Bhashantek, Cantonment, Banani, Gulshan',
  'BD30262000 Dhaka South City Corporation':
    'Paltan, Motijheel, Sabujbagh, Khilgaon, Mugda, Shahjahanpur, Shyampur, Jatrabari, Demra, Kadamtali, Gandaria, Wari, Ramna, New Market, Shahbag, Dhanmondi, Hazaribagh, Kalabagan, Kotwali, Sutrapur, Lalbagh, Bangshal, Chawkbazar, Kamrangirchar',
  'BD20151600 Chattogram City Corporation':
    'Kotwali, Chandgaon, Panchlaish, Double Mooring, Pahartali, Bandar, Patenga, Bakalia, Bayezid Bostami, Khulshi, Halishahar, Akbar Shah, Chawkbazar, Sadarghat, EPZ, Karnafuli',
  'BD30333300 Gazipur City Corporation':
    'Joydebpur, Bason, Konabari, Kashimpur, Gacha, Pubail, Tongi East, Tongi West',
  'BD40473300 Khulna City Corporation':
    'Khulna Sadar, Sonadanga, Khalishpur, Daulatpur, Khan Jahan Ali, Labanchara, Horintana, Aranghata',
  'BD50816600 Rajshahi City Corporation':
    'Boalia Model, Rajpara, Motihar, Shah Makhdum, Chandrima, Kornohar, Katakhali, Belpukur, Airport, Kashiadanga, Damkura, Paba',
  'BD60915000 Sylhet City Corporation':
    'Kotwali Model, Jalalabad, Airport, South Surma, Moglabazar, Shah Poran',
  'BD10065000 Barisal City Corporation': 'Kotwali Model, Airport, Kawnia, Bandar',
  'BD55857500 Rangpur City Corporation': 'Kotwali, Tajhat, Mahiganj, Haragach, Porshuram, Hazirhat',
  'BD20195000 Cumilla City Corporation': '',
  'BD30674400 Narayanganj City Corporation': '',
  'BD45614000 Mymensingh City Corporation': '',
};

const SPECIAL_THANAS: Record<string, Pick<CityThana, 'note' | 'aliases'>> = {
  Joydebpur: { aliases: ['Sadar'] },
  Paba: { note: 'Rajshahi City' },
};

const cityCorporations: CityCorporation[] = [];
const ccThanas: CityThana[] = [];
for (const [entry, list] of Object.entries(THANAS)) {
  const id = entry.slice(0, 10);
  const thanas = list ? list.split(', ') : [];
  cityCorporations.push({
    id,
    districtId: id.slice(0, 6),
    name: entry.slice(11),
    hasRealThanaData: thanas.length > 0,
  });
  for (const [index, name] of thanas.entries()) {
    const number = String(index + 1).padStart(2, '0');
    ccThanas.push({ id: `${id}-T${number}`, cityCorporationId: id, name, ...SPECIAL_THANAS[name] });
  }
}

export const CITY_CORPORATIONS = { cityCorporations, ccThanas };
