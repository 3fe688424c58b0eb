/** Data for sample customers: names in both scripts, and places by their official names. */

const LATIN_FIRST =
  'Abdul Karim,Ayesha,Babul,Farida,Hasan,Jannat,Kamal,Lamia,Mahfuz,Nasrin,Omar,Parvin,Rakib,Sadia,Shafiq,Sumaiya,Tanvir,Tahmina,Yusuf,Zakia'.split(
    ',',
  );
const LATIN_LAST =
  'Ahmed,Akter,Ali,Begum,Bhuiyan,Biswas,Chowdhury,Haque,Hossain,Islam,Khan,Mia,Molla,Rahman,Sarker,Talukder'.split(
    ',',
  );
const BENGALI_FIRST = 'আনোয়ার,আমেনা,ইমরান,কামরুন,জাহিদ,তানিয়া,নাঈম,নাজমা,ফারুক,মৌসুমী,রাশেদ,রুবিনা,শাহীন,সাবিনা,সোহেল,হালিমা'.split(
  ',',
);
const BENGALI_LAST = 'আক্তার,আলী,ইসলাম,খাতুন,খান,চৌধুরী,দাস,পারভীন,বেগম,মিয়া,রহমান,হোসেন'.split(',');

const combine = (first: string[], last: string[]) =>
  first.flatMap((name) => last.map((family) => `${name} ${family}`));

export const LATIN_NAMES = combine(LATIN_FIRST, LATIN_LAST);
export const BENGALI_NAMES = combine(BENGALI_FIRST, BENGALI_LAST);

const place = (division: string, district: string, city_corporation: string, thana: string, union = '') => ({
  division,
  district,
  city_corporation,
  thana,
  union,
});

export const PLACES = [
  place('Dhaka', 'Dhaka', 'Dhaka North City Corporation', 'Mirpur'),
  place('Dhaka', 'Dhaka', 'Dhaka North City Corporation', 'Uttara West'),
  place('Dhaka', 'Dhaka', 'Dhaka North City Corporation', 'Mohammadpur'),
  place('Dhaka', 'Dhaka', 'Dhaka South City Corporation', 'Dhanmondi'),
  place('Dhaka', 'Dhaka', 'Dhaka South City Corporation', 'Jatrabari'),
  place('Dhaka', 'Dhaka', '', 'Savar Model', 'Aminbazar'),
  place('Dhaka', 'Gazipur', 'Gazipur City Corporation', 'Tongi East'),
  place('Dhaka', 'Narayanganj', '', 'Sonargaon', 'Baradi'),
  place('Dhaka', 'Madaripur', '', 'Shibchar', 'Bandarkhola'),
  place('Chattogram', 'Chattogram', 'Chattogram City Corporation', 'Halishahar'),
  place('Chattogram', 'Chattogram', '', 'Hathazari', 'Chikandandi'),
  place('Chattogram', 'Cumilla', 'Cumilla City Corporation', 'Kandirpar'),
  place('Chattogram', "Cox'S Bazar", '', 'Coxs Bazar Sadar', 'Jhilongja'),
  place('Chattogram', 'Noakhali', '', 'Begumganj', 'Alaiyarpur'),
  place('Khulna', 'Khulna', 'Khulna City Corporation', 'Sonadanga'),
  place('Khulna', 'Jashore', '', 'Jashore Sadar', 'Arabpur'),
  place('Rajshahi', 'Rajshahi', 'Rajshahi City Corporation', 'Boalia Model'),
  place('Rajshahi', 'Bogura', '', 'Bogura Sadar', 'Gokul'),
  place('Rajshahi', 'Pabna', '', 'Ishwardi', 'Dashuria'),
  place('Sylhet', 'Sylhet', 'Sylhet City Corporation', 'Kotwali Model'),
  place('Sylhet', 'Moulvibazar', '', 'Sreemangal', 'Kalapur'),
  place('Rangpur', 'Nilphamari', '', 'Saidpur', 'Botlagari'),
  place('Mymensingh', 'Mymensingh', '', 'Trishal', 'Balipara'),
  place('Barishal', 'Barisal', '', 'Babuganj', 'Chandpasha'),
];

export const STREETS = [
  'Road 5, House 12, second floor',
  'বাসা ৭, রোড ৩, মসজিদের পাশে',
  'Station Road, above the pharmacy',
  'পূর্ব পাড়া, স্কুলের সামনে',
  'College Gate, Rahman Villa',
  'বাজার রোড, করিম স্টোর',
  'Block C, Lane 2, flat 4B',
  'উত্তর পাড়া, বড় পুকুরের ধারে',
];
