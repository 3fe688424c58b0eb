/**
 * The upazilas with their unions, one to a line: id, name, note, unions. The first six characters of an id are the
 * district. Sources and licences: LICENCES.md.
 */
export const UPAZILAS = `
BD10040009|Amtali||Amtali,Arpangashia,Atharogachhia,Chawra,Gulishakhali,Haldia,Kukua
BD10040019|Bamna||Bamna,Bukabunia,Dauatala,Ramna
BD10040028|Barguna Sadar||Ayla Patakata,Badarkhali,Barguna,Burirchar,Dhalua,Fuljhuri,Gaurichanna,Keorabunia,M. Baliatali,Naltona
BD10040047|Betagi||Betagi,Bibichini,Bura Mazumdar,Hosnabad,Kazirabad,Mokamia,Sarishamuri
BD10040085|Patharghata||Char Duanti,Kakchira,Kalmegha,Kanthaltali,Nachnapara,Patharghata,Raihanpur
BD10040090|Taltali||Barabagi,Chhotabagi,Karaibaria,Nishanbaria,Panchakoralia,Sarikkhali,Sonakata
BD10060002|Agailjhara||Bagdha,Bakal,Gaila,Rajihar,Ratnapur
BD10060003|Babuganj||Chandpasha,Dehergati,Jahangir Nagar,Kedarpur,Madhabpasha,Rahmatpur
BD10060007|Bakerganj||Bharpasha,Charadi,Charamaddi,Darial,Dudhal,Durgapasha,Faridpur,Garuria,Kabai,Kalaskathi,Nalua,Niamati,Padri Shibpur,Rangasree
BD10060010|Banaripara||Baishari,Banaripara,Bisharkandi,Chakhar,Iluhar,Saliabakpur,Syedkathi,Udaykathi
BD10060051|Barishal Sadar (Kotwali)||Chandpura,Chandramohan,Char Kaua,Charbaria,Charmonai,Jagua,Kashipur,Raipasha Karapur,Shayestabad,Tungibaria
BD10060032|Gaurnadi||Barthi,Batajore,Chandshi,Khanjapur,Mahilara,Nalchira,Sarikal
BD10060036|Hijla||Bara Jalia,Dhulkhola,Guabaria,Harinathpur,Hizla Gaurabdi,Memania
BD10060062|Mehendiganj||Alimabad,Andharmanik,Bhashanchar,Bidyanandapur,Chandpur,Char Ekkaria,Char Gopalpur,Dakkhin Ulania,Darirchar Khajuria,Gobindapur,Jangalia,Joynagar,Lata,Mehendiganj,Sreepur,Uttar Ulania
BD10060069|Muladi||Batamara,Char Kalekhan,Gachhua,Kazirchar,Muladi,Nazirpur,Safipur
BD10060094|Ujirpur||Bamrail,Barakotha,Guthia,Harta,Jalla,Otra,Satla,Shikarpur,Sholak
BD10090018|Bhola Sadar||Alinagar,Bapta,Bheduria,Bhelumia,Char Samaia,Dakkhin Dighaldi,Dhania,Ilisha,Kachia,Paschim Ilisha,Rajapur,Shibpur,Uttar Dighaldi
BD10090021|Borhanuddin||Bara Manika,Deula,Gangapur,Hasan Nagar,Kachia,Kutuba,Pakshia,Sachra,Tabgi
BD10090025|Charfasson||Abdullahpur,Abu Bakarpur,Ahammadpur,Aminabad,Aslampur,Awajpur,Char Kalmi,Char Kukri Mukri,Char Madraj,Char Manika,Dhalchar,Hazariganj,Jahanpur,Jinnagarh,Mujibnagar,Nazrulnagar,Nilkamal,Nurabad,Omarpur,Osmanganj,Rasulpur
BD10090029|Daulatkhan||Bhabanipur,Char Khalifa,Char Pata,Dakkhin Joynagar,Hajipur,Madanpur,Medua,Saidpur,Uttar Joynagar
BD10090054|Lalmohan||Badarpur,Char Bhuta,Dhali Gaurnagar,Farazganj,Kalma,Lalmohan,Lord Hardinge,Paschim Char Umed,Ramaganj
BD10090065|Monpura||Dakkhin Sakuchia,Hajirhat,Monpura,Uttar Sakuchia
BD10090091|Tazumuddin||Bara Malancha,Chanchra,Chandpur,Shambhupur,Sonapur
BD10420040|Jhalokathi Sadar||Basanda,Binoykati,Gabha Ramchandrapur,Gabkhan Dhansiri,Keora,Kirtipasha,Nabagram,Nathullabad,Ponabalia,Sekherhat
BD10420043|Kanthalia||Amua,Aorabunia,Chenchri Rampur,Kanthalia,Patikhalghata,Shaulajalia
BD10420073|Nalchhity||Bhairabpasha,Dapdapia,Kulkathi,Kushanghal,Magar,Mollahat,Nachanmohal,Ranapasha,Siddhakati,Subidpur
BD10420084|Rajapur||Baraia,Galua,Mathbari,Rajapur,Saturia,Suktagarh
BD10780038|Bauphal||Adabaria,Baga,Bauphal,Chandradwip,Daspara,Dhulia,Kachhipara,Kalaiya,Kalisuri,Kanakdia,Keshabpur,Madanpura,Nawmala,Nazirpur,Surjamani
BD10780052|Dashmina||Alipur,Baharampur,Banshbaria,Betagi Sankipura,Char Borhan,Dashmina,Rangopaldi
BD10780055|Dumki||Angaria,Lebukhali,Muradia,Pangashia,Sreerampur
BD10780057|Galachipa||Amkhola,Bakulbaria,Char Biswas,Char Kajal,Chiknikandi,Dakua,Galachipa,Gazalia,Golkhali,Kalagachhia,Panpatti,Ratandi Taltali
BD10780066|Kalapara||Baliatali,Chakamaia,Champapur,Dalbuganj,Dhankhali,Dhulasar,Lalua,Latachapli,Mahipur,Mithaganj,Nilganj,Tiakhali
BD10780076|Mirzaganj||Amragachhia,Deuli Subidkhali,Kakrabunia,Madhabkhali,Majidbaria,Mirzaganj
BD10780095|Patuakhali Sadar||Auliapur,Badarpur,Bara Bighai,Bhuria,Chhota Bighai,Itbaria,Jainkathi,Kalikapur,Kamalapur,Laukathi,Lohalia,Madarbunia,Marichbunia,Moukaran
BD10780097|Rangabali||Bara Baishdia,Chalitabunia,Char Montaz,Chhota Baishdia,Moudubi,Rangabali
BD10790014|Bhandaria||Bhitabaria,Dhaoa,Gauripur,Ikri,Nadmulla Shialkathi,Telikhali
BD10790090|Indurkani||Balipara,Chandipur,Indurkani,Parerhat,Pattashi
BD10790047|Kawkhali||Amrajuri,Chirapara Parsaturia,Kawkhali Sadar,Sayna Raghunathpur,Shialkathi
BD10790058|Mathbaria||Amragachhia,Bara Machhua,Betmor Rajpara,Daudkhali,Dhanisafa,Halta Gulishakhali,Mathbaria,Mirukhali,Shapleza,Tikikata,Tushkhali
BD10790076|Nazirpur||Deulbari Dobra,Dirgha,Kalardoania,Malikhali,Matibhanga,Nazirpur Sadar,Sekhmatia,Shankharikathi,Sreeramkathi
BD10790087|Nesarabad (Swarupkathi)||Atghar Kuriana,Baldia,Daihari,Guarekha,Jalabari,Samudaykathi,Sarengkathi,Sohagdal,Sutiakathi,Swarupkathi
BD10790080|Pirojpur Sadar||Durgapur,Kadamtala,Kalakhali,Shankarpasha,Shariktala,Sikdar Mallik,Tona
BD20030004|Alikadam||Alikadam Sadar,Chokhyong,Kurukpata,Nayapara
BD20030014|Bandarban Sadar||Bandarban Sadar,Jamchhari,Kuhalong,Rajbila,Sualok,Tankabati
BD20030051|Lama||Aziznagar,Faitong,Fasiakhali,Gajalia,Lama Sadar,Rupsipara,Sarai
BD20030073|Naikkhongchhari||Baishari,Dochhari,Ghumdhum,Naikkhongchhari Sadar,Sonaichhari
BD20030089|Rowangchhari||Alekhyong,Noapatang,Rowangchhari Sadar,Tarachha
BD20030091|Ruma||Galengya,Paindu,Remakri Pransa,Ruma Sadar
BD20030095|Thanchi||Balipara,Remakri,Thanchi Sadar,Tindu
BD20120002|Akhaura||Dakkhin Akhaura,Dharkhar,Maniand,Mogra,Uttar Akhaura
BD20120033|Ashuganj||Araisidha,Ashuganj,Char Chartala,Durgapur,Lalpur,Paschim Talshahar,Sharifpur,Tarua
BD20120004|Banchharampur||Ayubpur,Banchharampur,Dariadaulat,Darikandi,Fardabad,Manikpur,Pahariakandi,Paschim Rupasdi,Purba Ujanchar,Saifullakandi,Salimabad,Sonarampur,Tezkhali
BD20120007|Bijoynagar||Bishnupur,Budhanti,Champaknagar,Chandura,Char Islampur,Harashpur,Ichhapura,Paharpur,Pattan,Singerbil
BD20120013|Brahmanbaria Sadar||Basudeb,Budhal,Dakkhin Natai,Machhihata,Majlishpur,Purba Talshahar,Ramrail,Sadekpur,Suhilpur,Sultanpur,Uttar Natai
BD20120063|Kasba||Badair,Bayek,Binauti,Gopinathpur,Kasba,Kayempur,Kharera,Kuti,Mehari,Mulgram
BD20120085|Nabinagar||Barail,Barikandi,Bidyakut,Birgaon,Bitghar,Dakkhin Kaitala,Ibrahimpur,Jinodpur,Krishnanagar,Laur Fatehpur,Natghar,Paschim Nabinagar,Purba Nabinagar,Rasullabad,Ratanpur,Salimganj,Satmura,Shibpur,Shyamgram,Sreerampur,Uttar Kaitala
BD20120090|Nasirnagar||Bhalakut,Burishwar,Chapartala,Chatalpar,Dharmandal,Fandauk,Goalnagar,Gokarna,Guniauk,Haripur,Kunda,Nasirnagar,Purbabhag
BD20120094|Sarail||Aruail,Chunta,Kalikachchha,Noagaon,Pakshimul,Panishwar,Sarail,Shahbazpur,Shahjadapur
BD20130022|Chandpur Sadar||Ashikati,Baghadi,Balia,Bishnupur,Chandra,Hanarchar,Ibrahimpur,Kalyanpur,Lakshmipur Model,Maishadi,Rajrajeshwar,Rampur,Shah Mahmudpur,Tarpurchandi
BD20130045|Faridganj||Dakkhin Faridganj,Dakkhin Gobindapur,Dakkhin Paikpara,Dakkhin Rupsa,Paschim Balithuba,Paschim Char Dukhia,Paschim Gupti,Paschim Subidpur,Purba Balithuba,Purba Char Dukhia,Purba Gupti,Purba Subidpur,Uttar Gobindapur,Uttar Paikpara,Uttar Rupsa
BD20130047|Haimchar||Char Bhairabi,Dakkhin Algi Durgapur,Gazipur,Haimchar,Nilkamal,Uttar Algi Durgapur
BD20130049|Hajiganj||Bakila,Dakkhin Gandharbapur,Dakkhin Kalocho,Dwadashgram,Hajiganj Sadar,Paschim Barkul,Paschim Hatila,Purba Barkul,Purba Hatila,Uttar Gandharbapur,Uttar Kalocho,Uttar Rajargaon
BD20130058|Kachua||Ashrafpur,Bitara,Dakkhin Gohat,Dakkhin Kachua,Kadla,Karaia,Palakhal Model,Paschim Sahadebpur,Pathair,Sachar,Uttar Gohat,Uttar Kachua
BD20130076|Matlab Dakkhin||Dakkhin Nayergaon,Dakkhin Upadi,Khadergaon,Narayanpur,Uttar Nayergaon,Uttar Upadi
BD20130079|Matlab Uttar||Baganbari,Durgapur,Eklaspur,Farajikandi,Gajra,Islamabad,Jahirabad,Kalakanda,Mohanpur,Paschim Fatehpur,Purba Fatehpur,Sadullapur,Satnal,Sultanabad
BD20130095|Shahrasti||Dakkhin Meher,Dakkhin Raysree,Dakkhin Suchipara,Dakkhin Tamta,Paschim Chitoshi,Purba Chitoshi,Uttar Meher,Uttar Raysree,Uttar Suchipara,Uttar Tamta
BD20150004|Anwara||Anwara,Bairag,Barakhain,Barasat,Barumchhara,Battali,Chatari,Haildhar,Juidandi,Paraikora,Raipur
BD20150008|Banshkhali||Baharchhara,Bailchhari,Chambal,Chhanua,Gandamara,Kalipur,Katharia,Khankhanabad,Puichhari,Pukuria,Sadhanpur,Saral,Sekherkhil,Shilkup
BD20150012|Boalkhali||Ahla Karaldenga,Amuchia,Charandwip,Kandhurkhil,Paschim Gomdandi,Popadia,Sakpura,Saroatali,Sreepur Kharandwip
BD20150018|Chandanaish||Bailtali,Barama,Barkal,Dhopachhari,Dohazari,Hashimpur,Joara,Kanchanabad,Satbaria
BD20150033|Fatikchhari||Abdullapur,Baganbazar,Baktapur,Bhujpur,Dantmara,Dharmapur,Harualchhari,Jafatnagar,Kanchannagar,Khiram,Lelang,Nanupur,Narayanhat,Paindong,Roshangiri,Samitirhat,Suabil,Sundarpur
BD20150037|Hathazari||Burishchar,Chhipatali,Chikandandi,Dakkhin Madarsha,Dhalai,Farhadabad,Fatehpur,Garduara,Guman Mardan,Mekhal,Mirzapur,Nangalmora,Shikarpur,Uttar Madarsha
BD20150039|Karnaphuli||Bara Uthan,Char Lakshya,Char Patharghata,Juldha,Shikalbaha
BD20150047|Lohagara||Adhunagar,Amirabad,Barahatia,Charamba,Chunati,Kalauzan,Lohagara,Padua,Putibila
BD20150053|Mirsarai||Dhum,Durgapur,Haitkandi,Hinguli,Ichhakhali,Jorarganj,Karerhat,Katachhara,Khaiyachhara,Maghadia,Mayani,Mirsarai,Mithanala,Osmanpur,Saherkhali,Wahedpur
BD20150061|Patiya||Ashia,Baralia,Bhatikhain,Chhanhara,Dakkhin Bhurshi,Dhalghat,Habilasdwip,Haidgaon,Jangalkhain,Jiri,Kachuai,Kasiais,Kelishahar,Kharana,Kolagaon,Kusumpura,Shobhandandi
BD20150070|Rangunia||Betagi,Chandraghona Kadamtali,Dakkhin Rajanagar,Hosnabad,Islampur,Kodala,Lalanagar,Mariamnagar,Padua,Parua,Pomra,Rajanagar,Sharafbhata,Shilak,Swanirbhar Rangunia
BD20150074|Raozan||Bagoan,Binajuri,Chikdair,Dabua,Gahira,Haldia,Kadalpur,Noajispur,Noapara,Pahartali,Paschim Guzra,Purba Guzra,Raozan,Urkirchar
BD20150078|Sandwip||Amanullah,Azimpur,Bauria,Dirghapar,Gachhua,Haramia,Harishpur,Kalapania,Magdhara,Maitbhanga,Musapur,Rahmatpur,Santoshpur,Sarikait,Urirchar
BD20150082|Satkania||Amilaish,Bazalia,Charati,Dharmapur,Dhemsa,Eochia,Kaliais,Kanchana,Keochia,Khagaria,Madarsha,Nalua,Paschim Dhemsa,Puranagar,Sadaha,Satkania,Sonakania
BD20150086|Sitakunda||Banshbaria,Barabkunda,Baraiyadhala,Bhatiari,Kumira,Muradpur,Salimpur,Sonaichhari,Syedpur
BD20190067|Adarsha Sadar||Amratali,Dakkhin Durgapur,Jagannathpur,Kalirbazar,Panchthubi,Uttar Durgapur
BD20190009|Barura||Adda,Adra,Aganagar,Bhabanipur,Bhauksar,Chitadda,Dakkhin Khoshbas,Dakkhin Shilmuri,Galimpur,Jhalam,Lakshmipur,Payalgachha,Shakpur,Uttar Khoshbas,Uttar Shilmuri
BD20190015|Brahmanpara||Brahmanpara Sadar,Chandla,Dulalpur,Madhabpur,Malapara,Sahebabad,Shashidal,Shidlai
BD20190018|Burichang||Bakshimul,Burichang Sadar,Dakkhin Bharella,Mainamati,Mokam,Pir Jatrapur,Rajapur,Sholanal,Uttar Bharella
BD20190027|Chandina||Barera,Barkait,Barkarai,Bataghasi,Dollai Nawabpur,Etbarpur,Gallai,Joag,Kerankhal,Madhaiya,Mahichail,Maijkhar,Suhilpur
BD20190031|Chauddagram||Alkara,Batisha,Cheora,Gholpasha,Gunabati,Jagannathdighi,Kalikapur,Kankapait,Kashinagar,Munshirhat,Shubhapur,Sreepur,Ujirpur
BD20190036|Daudkandi||Barpara,Biteshwar,Dakkhin Eliotganj,Daulatpur,Gauripur,Goalmari,Jinglatali,Maligaon,Maruka,Padua,Paschim Mohammadpur,Paschim Panchgachhia,Sundalpur,Uttar Daudkandi,Uttar Eliotganj
BD20190040|Debidwar||Bara Shalghar,Barkamta,Bhani,Dakkhin Gunaighar,Dhamti,Elahabad,Fatehabad,Jafarganj,Mohanpur,Rajamehar,Rasulpur,Subil,Sultanpur,Uttar Gunaighar,Yusufpur
BD20190054|Homna||Asadpur,Bhasania,Chanderchar,Dulalpur,Ghagutia,Gharmora,Joypur,Mathabhanga,Nilakhi
BD20190072|Laksam||Ajgara,Dakkhin Bakai,Dakkhin Mudafarganj,Gobindapur,Kandirpar,Purba Laksam,Uttar Mudafarganj,Uttarda
BD20190073|Lalmai||Dakkhin Bagmara,Dakkhin Belghar,Dakkhin Bhulain,Dakkhin Perul,Uttar Bagmara,Uttar Bakai,Uttar Belghar,Uttar Bhulain,Uttar Perul
BD20190074|Manoharganj||Baishgaon,Bipulasar,Dakkhin Jhalam,Hasnabad,Khila,Lakshmanpur,Maisatua,Natherpetua,Saraspur,Uttar Hawla,Uttar Jhalam
BD20190075|Meghna||Barakanda,Bhaorkhola,Chalibhanga,Chandanpur,Gobindapur,Luterchar,Manikarchar,Radhanagar
BD20190081|Muradnagar||Akubpur,Andikot,Babutipara,Chapitala,Chhaliakandi,Dakkhin Ramchandrapur,Darora,Dhamghar,Jahapur,Jatrapur,Kamalla,Muradnagar Sadar,Paharpur,Paschim Bangara,Paschim Nabipur,Paschim Purbadhair,Purba Bangara,Purba Nabipur,Purba Purbadhair,Sreekail,Tanki,Uttar Ramchandrapur
BD20190087|Nangalkot||Bangadda,Battali,Boxganj,Dakkhin Adra,Dakkhin Raykot,Daulkhar,Dhalua,Hesakhal,Makrabpur,Mokara,Paschim Jodda,Peria,Purba Jodda,Satbaria,Uttar Adra,Uttar Raykot
BD20190033|Sadar Dakkhin||Barpara,Bijoypur,Chouara,Dakkhin Galiara,Paschim Jorkanan,Purba Jorkanan,Uttar Galiara
BD20190094|Titas||Balarampur,Bhitikandi,Jagatpur,Jiarkandi,Kalakandi,Karikandi,Majidpur,Narayandia,Satani
BD20220016|Chakaria||Badarkhali,Bamu Bilchhari,Baraitali,Bheola Manikchar,Chiringa,Dhemushia,Dulahazara,Fasiakhali,Harbang,Kaiyarbil,Kakara,Khuntakhali,Konakhali,Lakshyarchar,Paschim Bara Bheola,Purba Bara Bheola,Saharbil,Surajpur Manikpur
BD20220024|Coxs Bazar Sadar||Bharuakhali,Chaufaldandi,Jhilongja,Khurushkul,PM Khali
BD20220032|Eidgaon||Eidgaon,Islamabad,Islampur,Jalalabad,Pokkhali
BD20220045|Kutubdia||Ali Akbar Deil,Baraghop,Dakkhin Dhurung,Kaiyarbil,Lemsikhali,Uttar Dhurung
BD20220049|Maheshkhali||Bara Maheshkhali,Chhota Maheshkhali,Dhalghata,Hoanak,Kalarmarchhara,Kutubjom,Matarbari,Shaplapur
BD20220056|Pekua||Barabakia,Magnama,Pekua,Rajakhali,Shilkhali,Taitong,Ujantia
BD20220066|Ramu||Chakmarkul,Dakkhin Mithachhari,Eidgarh,Fatekharkul,Garjania,Joarianala,Kachhapia,Kauarkhop,Khuniapalong,Rajarkul,Rashidnagar
BD20220090|Teknaf||Baharchhara,Hnila,Sabrang,St. Martin,Teknaf Sadar,Whykong
BD20220094|Ukhia||Haldia Palong,Jalia Palong,Palongkhali,Raja Palong,Ratna Palong
BD20300014|Chhagalnaiya||Gopal,Mahamaya,Pathannagar,Radhanagar,Shubhapur
BD20300025|Daganbhuiyan||Daganbhuiyan,Jaylashkar,Matubhuiyan,Purba Chandrapur,Rajapur,Ramnagar,Sindurpur,Yakubpur
BD20300029|Feni Sadar||Baligaon,Chhanua,Dhalia,Dharmapur,Farhadnagar,Fazilpur,Kalidah,Kazirbag,Lemua,Motbi,Panchgachhia,Sarishadi
BD20300041|Fulgazi||Amjadhat,Anandapur,Darbarpur,Fulgazi,GM Hat,Munshirhat
BD20300051|Parashuram||Baksh Mahmud,Chithalia,Mirzanagar
BD20300094|Sonagazi||Amirabad,Bagadana,Char Chandia,Char Darbesh,Char Majlishpur,Mangalkandi,Matiganj,Nawabpur,Sonagazi
BD20460043|Dighinala||Babuchhara,Boalkhali,Dighinala,Kabakhali,Merung
BD20460047|Guimara||Guimara,Hafchhari,Sindukchhari
BD20460049|Khagrachhari Sadar||Bhaibonchhara,Golabari,Kamalchhari,Khagrachhari Sadar,Perachhara
BD20460061|Lakkhichhari||Barmachhari,Dulyatali,Lakkhichhari
BD20460065|Mahalchhari||Kyangghat,Mahalchhari,Maischhari,Mubachhari
BD20460067|Manikchhari||Batnatali,Jogyachhola,Manikchhari,Tintahari
BD20460070|Matiranga||Amtali,Barnal,Belchhari,Gomti,Matiranga,Tabalchhari,Taindong
BD20460077|Panchhari||Chengi,Latiban,Logang,Panchhari,Ultachhari
BD20460080|Ramgarh||Patachhara,Ramgarh
BD20510033|Kamalnagar||Char Falcon,Char Kadira,Char Kalkini,Char Lawrence,Char Martin,Hajirhat,Patarirhat,Saheberhat,Torabganj
BD20510043|Lakshmipur Sadar||Bangakha,Basikpur,Bhabaniganj,Chandraganj,Char Ramani Mohan,Char Ruhita,Char Shahi,Dakkhin Hamchadi,Dalalbazar,Dattapara,Dighali,Hajirpara,Kushakhali,Laharkandi,Mandari,Parbatinagar,Shakchar,Tewariganj,Tumchar,Uttar Hamchadi,Uttar Joypur
BD20510058|Raipur||Bamni,Char Mohana,Char Pata,Dakkhin Char Ababil,Dakkhin Char Banshi,Keroa,Raipur,Sonapur,Uttar Char Ababil,Uttar Char Banshi
BD20510065|Ramganj||Bhadur,Bhatra,Bholakot,Chandipur,Darbeshpur,Ichhapur,Kanchanpur,Karpara,Lamchar,Noagaon
BD20510073|Ramgati||Bara Kheri,Char Abdullah,Char Alexander,Char Algi,Char Badam,Char Gazi,Char Poragachha,Char Ramiz
BD20750007|Begumganj||Alaiyarpur,Amanullapur,Begumganj,Chhayani,Durgapur,Eklashpur,Gopalpur,Hajipur,Jirtali,Kadirpur,Kutubpur,Mir Warishpur,Narottampur,Rajganj,Rasulpur,Sharifpur
BD20750010|Chatkhil||Badalkot,Hatpukuria Ghatlabag,Khilpara,Mohammadpur,Noakhala,Panchgaon,Parkote,Ramnarayanpur,Sahapur
BD20750021|Companiganj||Char Elahi,Char Fakira,Char Hazari,Char Kakra,Char Parbati,Musapur,Rampur,Sirajpur
BD20750036|Hatiya||Burirchar,Chanandi,Char Ishwar,Char King,Harni,Jahajmara,Nalchira,Nijhum Dwip,Sonadia,Sukhchar,Tamaruddi
BD20750047|Kabirhat||Bataiya,Chaprashirhat,Dhan Shalik,Dhansiri,Ghoshbag,Narottampur,Sundalpur
BD20750087|Noakhali Sadar||Andarchar,Ashwadia,Binodpur,Char Matua,Dadpur,Dharmapur,Ewazbalia,Kadir Hanif,Kaladarap,Neazpur,Noakhali,Noannai,Purba Char Matua
BD20750080|Senbag||Arjuntala,Bijbagh,Chhatarpaia,Dumurua,Kabilpur,Kadra,Kesharpar,Mohammadpur,Nabipur
BD20750083|Sonaimuri||Ambarnagar,Amishapara,Baragaon,Bazra,Chashirhat,Deoti,Jayag,Nadana,Nateshwar,Sonapur
BD20750085|Subarnachar||Char Amanullah,Char Bata,Char Clerk,Char Jabbar,Char Jubilee,Char Wapda,Mohammadpur,Purba Char Bata
BD20840007|Baghaichhari||Amtali,Baghaichhari,Bangaltali,Khedarmara,Marishya,Rupakari,Sajek,Saroatali
BD20840021|Barkal||Aimachhara,Bara Harina,Barkal,Bhushanchhara,Subalong
BD20840029|Belaichhari||Barathali,Belaichhari,Farua,Kengrachhari
BD20840047|Jurachhari||Banajogichhara,Dumdumya,Jurachhari,Maidang
BD20840036|Kaptai||Chandraghona,Chitmaram,Kaptai,Raikhali,Wagga
BD20840025|Kawkhali||Betbunia,Fatikchhari,Ghagra,Kalampati
BD20840058|Langadu||Atarakchhara,Bagachattar,Bhasanyadam,Gulshakhali,Kalapakujja,Langadu,Mainimukh
BD20840075|Naniarchar||Burighat,Ghilachhari,Naniarchar,Sabekhyong
BD20840078|Rajasthali||Bangalhalia,Gainda,Ghilachhari
BD20840087|Rangamati Sadar||Balukhali,Bandukbhanga,Jibtali,Kutukchhari,Magban,Sapchhari
BD30260014|Dhamrai||Amta,Baisakanda,Balia,Bhararia,Chauhat,Dhamrai,Gangutia,Jadabpur,Kulla,Kushura,Nannar,Rowail,Sanora,Sombhag,Suapur,Sutipara
BD30260018|Dohar||Bilaspur,Kusumhati,Mahmudpur,Muksudpur,Narisha,Nayabari,Raipara,Sutarpara
BD30260038|Keraniganj Model||Basta,Hazratpur,Kalatia,Kalindi,Ruhitpur,Shakta,Taranagar
BD30260062|Nawabganj||Agla,Bakshanagar,Bandura,Barrah,Baruakhali,Churain,Galimpur,Jantrail,Joykrishnapur,Kailail,Kalakopa,Nayansree,Shikaripara,Sholla
BD30260072|Savar Model||Aminbazar,Bangaon,Bhakurta,Birulia,Kaundia,Savar,Tetuljhora
BD30290003|Alfadanga||Alfadanga,Bana,Buraich,Gopalpur,Panchuria,Tagarbanda
BD30290010|Bhanga||Algi,Azimnagar,Chandra,Chumurdi,Gharua,Hamirdi,Kalamridha,Kaolibera,Manikdaha,Nasirabad,Nurullaganj,Tuzarpur
BD30290018|Boalmari||Boalmari,Chatul,Dadpur,Ghoshpur,Gunbaha,Moyna,Parameshwardi,Rupapat,Satair,Shekhar
BD30290021|Char Bhadrasan||Char Bhadrasan,Char Harirampur,Char Jhaukanda,Gazirtek
BD30290047|Faridpur Sadar||Aliabad,Ambikapur,Chandpur,Char Madhabdia,Decreer Char,Gerda,Ishan Gopalpur,Kaijuri,Kanaipur,Krishnanagar,Majchar,North Channel
BD30290056|Madhukhali||Arpara,Bagat,Dumain,Gajna,Jahapur,Kamaldia,Kamarkhali,Korakdi,Megchami,Noapara,Raipur
BD30290062|Nagarkanda||Char Jashordi,Dangi,Kaichail,Kodalia Shohidnagar,Laskardia,Phulsuti,Purapara,Ramnagar,Talma
BD30290084|Sadarpur||Akoter Char,Bhashanchar,Char Bishnupur,Char Manair,Char Nasirpur,Dheukhali,Krishnapur,Narikelbaria,Sadarpur
BD30290090|Saltha||Atghar,Ballabhdi,Bhawal,Gatti,Jadunandi,Majhardia,Ramkantapur,Sonapur
BD30330030|Gazipur Sadar||Baria,Bhawal Garh,Mirzapur,Pirujali
BD30330032|Kaliakair||Atabaha,Boali,Chapair,Dhaljora,Fulbaria,Madhyapara,Mouchak,Sreefaltali,Sutrapur
BD30330034|Kaliganj||Bahadursadi,Baktarpur,Jamalpur,Jangalia,Moktarpur,Nagari,Tumulia
BD30330036|Kapasia||Barishaba,Chandpur,Durgapur,Ghagotia,Kapasia,Karihata,Rayed,Sanmania,Singhasree,Targaon,Tok
BD30330086|Sreepur||Barmi,Gazipur,Gosinga,Kaoraid,Maona,Prahladpur,Rajabari,Telihati
BD30350032|Gopalganj Sadar||Baultali,Borashi,Chandra Dighalia,Durgapur,Gobra,Gopinathpur,Haridaspur,Jalalabad,Kajulia,Karpara,Kati,Latifpur,Majhigati,Nizra,Paikkandi,Raghunathpur,Sahapur,Satpar,Shuktail,Ulpur,Urfi
BD30350043|Kashiani||Bethuri,Fukura,Hatiara,Kashiani,Maheshpur,Mamudpur,Nijamkandi,Orakandi,Parulia,Puisur,Rajpat,Ratail,Sajail,Singa
BD30350051|Kotalipara||Amtali,Bandhabari,Ghaghar,Hiran,Kalabari,Kandi,Kushla,Pinjuri,Radhaganj,Ramshil,Sadullapur,Suagram
BD30350058|Muksudpur||Bahugram,Banshbaria,Batikamari,Bhabrasur,Dignagar,Gobindapur,Gohala,Jalirpar,Kashalia,Khandarpar,Maharajpur,Mochna,Nanikshir,Pasargati,Raghdi,Ujani
BD30350091|Tungipara||Barni,Dumuria,Gopalpur,Kushli,Patgati
BD30480002|Austagram||Adampur,Austagram Sadar,Bangalpara,Deoghar,Kalma,Kastul,Khayerpur Abdullahpur,Purba Austagram
BD30480006|Bajitpur||Baliardi,Dighirpar,Dilalpur,Gazirchar,Halimpur,Hilachia,Humaipur,Kailag,Maijchar,Pirijpur,Sararchar
BD30480011|Bhairab||Aganagar,Gazaria,Kalika Prasad,Sadekpur,Shibpur,Shimulkandi,Sreenagar
BD30480027|Hossainpur||Araibaria,Gobindapur,Jinari,Pumdi,Sahedal,Sidhla
BD30480033|Itna||Badla,Baribari,Chauganga,Dhanpur,Elongjuri,Itna,Joysiddhi,Mriga,Raituti
BD30480042|Karimganj||Baragharia,Dehunda,Gujadia,Gundhar,Joyka,Kadir Jangal,Kiratan,Niamatpur,Noabad,Sutarpara,Zafrabad
BD30480045|Katiadi||Achmita,Banagram,Chandpur,Jalalpur,Kargaon,Lohajuri,Masua,Mumurdia,Shahasram Dhuldia
BD30480049|Kishoreganj Sadar||Baulai,Binnati,Chauddasata,Danapatuli,Jasodal,Karsha Kariail,Latibabad,Mahinanda,Maijkhapan,Maria,Rashidabad
BD30480054|Kuliarchar||Chhaysuti,Faridpur,Gobaria Abdullahpur,Osmanpur,Ramdi,Salua
BD30480059|Mithamain||Bairati,Dhaki,Ghagra,Gopdighi,Katkhal,Keoarjor,Mithamain
BD30480076|Nikli||Chhatirchar,Dampara,Gurai,Jaraitala,Karpasha,Nikli Sadar,Singpur
BD30480079|Pakundia||Burudia,Chandipasha,Char Faradi,Egarasindur,Hosendi,Jangalia,Narandi,Patuabhanga,Sukhia
BD30480092|Tarail||Damiha,Dhala,Digdair,Jawar,Rauti,Taljanga,Tarail Sachail
BD30540018|Dasar||Baligram,Dasar,Gopalpur,Kazibakai,Nabagram
BD30540040|Kalkini||Alinagar,Banshgari,Char Daulatkhan,Enayetnagar,Kayaria,Lakshmipur,Purba Enayetnagar,Ramjanpur,Sahebrampur,Shikarmangal
BD30540054|Madaripur Sadar||Bahadurpur,Chilarchar,Dhurail,Dudkhali,Ghatmajhi,Jhaudi,Kalikapur,Kendua,Khoajpur,Kunia,Mustafapur,Panchkhola,Pearpur,Rasti,Sirkhara
BD30540080|Rajoir||Amgram,Badarpasha,Bajitpur,Haridasdi Mahendradi,Hosenpur,Ishibpur,Kabirajpur,Kadambari,Khalia,Paikpara,Rajoir
BD30540087|Shibchar||Bandarkhola,Banshkandi,Bhadrasan,Bhandarikandi,Char Janajat,Dakkhin Baheratala,Dattapara,Ditiyakhanda,Kadirpur,Kanthalbari,Kutubpur,Madbarer Char,Nilakhi,Panchchar,Sannyasir Char,Shibchar,Shiruail,Umedpur,Uttar Baheratala
BD30560010|Daulatpur||Bachamara,Baghutia,Chakmirpur,Charkatari,Dhamshwar,Jiyanpur,Kalia,Khalshi
BD30560022|Ghior||Baliakhora,Baniajuri,Baratia,Ghior,Nali,Paila,Singjuri
BD30560028|Harirampur||Azimnagar,Balara,Balla,Boyra,Chala,Dhulsura,Gala,Gopinathpur,Harukandi,Kanchanpur,Lesraganj,Ramkrishnapur,Sutalari
BD30560046|Manikganj Sadar||Atigram,Betila Mitara,Bhararia,Dighi,Garpara,Hatipara,Jagir,Krishnapur,Nabagram,Putail
BD30560070|Saturia||Baliati,Baraid,Dargram,Dhankora,Dighulia,Fukurhati,Hargaz,Saturia,Tilli
BD30560078|Shibalay||Arua,Mahadebpur,Shibalay,Shimulia,Teota,Ulail,Uthali
BD30560082|Singair||Baldhara,Boyra,Chandhar,Charigram,Dhalla,Jamirta,Jamsha,Joymantap,Shayesta,Singair,Talebpur
BD30590024|Gazaria||Baluakandi,Baushia,Bhaberchar,Gazaria,Guagachhia,Hosendi,Imampur,Tengarchar
BD30590044|Louhajang||Baultali,Bejgaon,Gaodia,Haldia,Kalma,Kanaksar,Khidirpara,Kumarbhog,Louhajang Teotia,Medinimandal
BD30590056|Munshiganj Sadar||Adhara,Bajrajogini,Banglabazar,Char Kewar,Mahakali,Mollakandi,Panchasar,Rampal,Shilai
BD30590074|Sirajdikhan||Baluchar,Basail,Bayragadi,Chitrakot,Ichhapura,Jainsar,Keyain,Kola,Latabdi,Madhyapara,Malkhanagar,Rajanagar,Rasunia,Sekharnagar
BD30590084|Sreenagar||Atpara,Baghra,Baraikhali,Bhagyakul,Birtara,Hasara,Kolapara,Kukutia,Patabhog,Rarikhal,Sholaghar,Shyamsiddhi,Sreenagar,Tantar
BD30590094|Tongibari||Abdullahpur,Arial,Autshahi,Baligaon,Betka,Dhipur,Dighirpar,Hasail Banari,Jashalong,Kamarkhara,Kathadia Shimulia,Panchgaon,Sonarang Tongibari
BD30670002|Araihazar||Bishnandi,Brahmandi,Duptara,Fatehpur,Haizadi,Kalapaharia,Khagkanda,Mahmudpur,Satgram,Uchitpura
BD30670006|Bandar||Bandar,Dhamgar,Kalagachhia,Madanpur,Musapur
BD30670058|Narayanganj Sadar||Alirtek,Baktabali,Enayetnagar,Fatullah,Gognagar,Kashipur,Kutubpur
BD30670068|Rupganj||Bholaba,Bhulta,Daudpur,Golakandail,Kayetpara,Murapara,Rupganj
BD30670004|Sonargaon||Baidyerbazar,Baradi,Jampur,Kanchpur,Mograpara,Noagaon,Pirojpur,Sadipur,Sanmandi,Shambhupura
BD30680007|Belabo||Amlaba,Bajnaba,Belabo,Binnabaid,Char Uzilab,Narayanpur,Patuli,Sallabad
BD30680052|Manohardi||Barachapa,Chalakchar,Chandanbari,Char Mandalia,Daulatpur,Ekduaria,Gotashia,Kanchikata,Khidirpur,Krishnapur,Lebutala,Shukundi
BD30680060|Narsingdi Sadar||Alokbali,Amdia,Char Dighaldi,Chinishpur,Hajipur,Kanthalia,Karimpur,Mahishasura,Meherpara,Nazarpur,Nuralapur,Paikarchar,Panchdona,Silmandi
BD30680063|Palash||Charsindur,Danga,Gazaria,Jinardi
BD30680064|Raipura||Adiabad,Alipura,Amirganj,Banshgari,Chanderkandi,Chanpur,Char Aralia,Char Madhua,Char Subuddi,Daukarchar,Hairmara,Maheshpur,Marjal,Mirzanagar,Mirzapur,Mirzarchar,Musapur,Nilakhya,Palashtali,Paratali,Radhanagar,Raipura,Sreenagar,Uttar Bakharnagar
BD30680076|Shibpur||Ayubpur,Baghab,Chakradha,Dulalpur,Joshar,Joynagar,Masimpur,Putia,Sadharchar
BD30820007|Baliakandi||Baharpur,Baliakandi,Islampur,Jamalpur,Jangal,Narua,Nawabpur
BD30820029|Goalanda||Chhota Bhakla,Daulatdia,Debagram,Ujanchar
BD30820047|Kalukhali||Boalia,Kalikapur,Madapur,Majbari,Mrigi,Ratandia,Saorail
BD30820073|Pangsha||Babupara,Bahadurpur,Habaspur,Jashai,Kalimahar,Kasba Majhail,Machhpara,Maurat,Patta,Sarisha
BD30820076|Rajbari Sadar||Alipur,Banibaha,Barat,Basantapur,Chandani,Dadshi,Khanganj,Khankhanapur,Mizanpur,Mulghar,Panchuria,Ramkantapur,Shahid Wahabpur,Sultanpur
BD30860014|Bhedarganj||Arshinagar,Char Bhaga,Char Kumaria,Char Sensas,Chhaygaon,Dakkhin Tarabunia,DM Khali,Kachikata,Mahisar,Narayanpur,Rambhadrapur,Sakhipur,Uttar Tarabunia
BD30860025|Damudya||Darul Aman,Dhankati,Islampur,Kaneshwar,Purba Damudya,Sidulkura,Sidya
BD30860036|Gosairhat||Alaolpur,Gosairhat,Idilpur,Kodalpur,Kuchaipatti,Nagerpara,Nalmuri,Samantasar
BD30860065|Naria||Bhojeshwar,Bhumkhara,Bijhari,Chamta,Charatra,Dingamanik,Fatehjangapur,Gharishar,Japsa,Kedarpur,Mokterer Char,Nashasan,Noapara,Rajnagar
BD30860069|Shariatpur Sadar||Angaria,Binodpur,Chandrapur,Chikandi,Chitalia,Domsar,Mahmudpur,Palong,Rudrakar,Shaulpara,Tulasar
BD30860094|Zajira||Bara Gopalpur,Barakandi,Bilaspur,BK Nagar,Joynagar,Kunderchar,Mulna,Naodoba,Palerchar,Purba Naodoba,Senerchar,Zajira Sadar
BD30930009|Basail||Basail,Fulki,Habla,Kanchanpur,Kashil,Kauljani
BD30930019|Bhuanpur||Aloa,Arjuna,Falda,Gabsara,Gobindasi,Nikrail
BD30930023|Delduar||Atia,Delduar,Deuli,Dubail,Elasin,Fazilhati,Lauhati,Pathrail
BD30930025|Dhanbari||Balibhadra,Baniajan,Birtara,Dhopakhali,Jadunathpur,Mushuddi,Paiska
BD30930028|Ghatail||Anehola,Deopara,Deulabari,Dhalapara,Digar,Dighalkandi,Ghatail,Jamuria,Lakkhindar,Lokerpara,Rasulpur,Sagardighi,Sandhanpur,Sangrampur
BD30930038|Gopalpur||Alamnagar,Dhopakandi,Hadira,Hemnagar,Jhawail,Mirzapur,Nagda Shimla
BD30930047|Kalihati||Balla,Bangra,Birbasinda,Dashkia,Durgapur,Gohaliabari,Kokdahara,Nagbari,Narandia,Paikara,Parkhi,Sahadebpur,Salla
BD30930057|Madhupur||Alokdia,Arankhola,Aushnara,Beribaid,Fulbagchala,Golabari,Kuragachha,Kuralia,Mahishmara,Mirzabari,Sholakuri
BD30930066|Mirzapur||Ajgana,Anaitara,Bahuria,Banail,Banshtail,Bhaora,Bhatgram,Fatehpur,Gorai,Jamurki,Latifpur,Mahera,Tarafpur,Warshi
BD30930076|Nagarpur||Bekra Atgram,Bhadra,Bharra,Daptiar,Dhubaria,Gayhata,Mamudnagar,Mokna,Nagarpur,Pakutia,Sahabatpur,Salimabad
BD30930085|Sakhipur||Baheratail,Bahuria,Barachaona,Dariapur,Gazaria,Hateya Rajabari,Hatibandha,Jadabpur,Kakrajan,Kalia
BD30930095|Tangail Sadar||Baghil,Danya,Gala,Gharinda,Hugra,Kakua,Karatia,Katuli,Magra,Mahmudnagar,Porabari,Silimpur
BD40010008|Bagerhat Sadar||Baruipara,Bemarta,Bishnupur,Dema,Gotapara,Jatrapur,Karapara,Khanpur,Rakhalgachhi,Shatgambuj
BD40010014|Chitalmari||Barabaria,Char Baniari,Chitalmari,Hizla,Kalatala,Santoshpur,Shibpur
BD40010034|Fakirhat||Bahirdia Mansa,Betaga,Fakirhat,Lakhpur,Mulghar,Naldha Maubhog,Piljanga,Subhadia
BD40010038|Kachua||Badhal,Dhopakhali,Gazalia,Gopalpur,Kachua,Maghia,Raripara
BD40010056|Mollahat||Atjuri,Chunkhola,Gangni,Gaola,Kodalia,Kulia,Udaypur
BD40010058|Mongla||Burirdanga,Chandpai,Chila,Mithakhali,Sonailtala,Sundarban
BD40010060|Morelganj||Baharbunia,Balaibunia,Banagram,Baraikhali,Chingrakhali,Daibagnyahati,Hoglabunia,Hoglapasha,Jiudhara,Khaulia,Morelganj,Nishanbaria,Panchakaran,Putikhali,Ramchandrapur,Teligati
BD40010073|Rampal||Baintala,Banshtali,Bhojpatia,Gaurambha,Hurka,Mallikerber,Perikhali,Rajnagar,Rampal,Ujalkur
BD40010077|Sharankhola||Dhansagar,Khontakata,Rayenda,Southkhali
BD40180007|Alamdanga||Ailhans,Baradi,Belgachhi,Bhangbaria,Chitla,Dauki,Gangni,Hardi,Jamjami,Jehala,Kalidashpur,Khadimpur,Khaskarra,Kumari,Nagdaha
BD40180023|Chuadanga Sadar||Alukdia,Begampur,Garaitupi,Kutubpur,Makhaldanga,Mominpur,Nehalpur,Padmabila,Shankarchandra,Titudaha
BD40180031|Damurhuda||Damurhuda,Howli,Juranpur,Karpasdanga,Kuralgachhi,Natipota,Natudaha,Parkrishnapur Madna
BD40180055|Jibannagar||Andulbaria,Banka,Hasadaha,KDK,Manoharpur,Raipur,Simanta,Uthali
BD40410004|Abhaynagar||Baghutia,Chalishia,Payra,Prembag,Siddhipasha,Sreedharpur,Subharara,Sundali
BD40410009|Bagharpara||Bandabilla,Basuari,Darajhat,Dhalgram,Dohakula,Jaharpur,Jamdia,Narikelbaria,Raipur
BD40410011|Chaugachha||Chaugachha,Dhuliani,Fulsara,Hakimpur,Jagadishpur,Narayanpur,Pashapole,Patibila,Singhajhuli,Sukpukuria,Swarupdaha
BD40410047|Jashore Sadar||Arabpur,Basundia,Chanchra,Churamankati,Diara,Fatehpur,Haibatpur,Ichhali,Kachua,Kashimpur,Lebutala,Narendrapur,Noapara,Ramnagar,Upashahar
BD40410023|Jhikargachha||Bankra,Gadkhali,Ganganandapur,Hajirbagh,Jhikargachha,Magura,Nabharan,Nirbaskhola,Panisara,Shankarpur,Shimulia
BD40410038|Keshabpur||Bidyanandakati,Gaurighona,Hasanpur,Keshabpur,Majidpur,Mangalkot,Panjia,Sagardari,Satbaria,Sufalakati,Trimohini
BD40410061|Manirampur||Bhojgati,Chaluahati,Dhakuria,Durbadanga,Haridaskati,Hariharnagar,Jhanpa,Kashimnagar,Khanpur,Khedapara,Kultia,Manirampur,Manoharpur,Maswimnagar,Nehalpur,Rohita,Shyamkur
BD40410090|Sharsha||Bagachra,Bahadurpur,Benapole,Dihi,Goga,Kayba,Lakshmanpur,Nizampur,Putkhali,Sharsha,Ulashi
BD40440014|Harinakundu||Bhayna,Chandpur,Daulatpur,Falsi,Joradaha,Kapashatia,Raghunathpur,Taherhuda
BD40440019|Jhenaidah Sadar||Dogachhi,Fursandi,Ganna,Ghorshal,Halidhani,Harishankarpur,Kalicharanpur,Kumrabaria,Madhuhati,Maharajpur,Naldanga,Padmakar,Paglakanai,Porahati,Sadhuhati,Saganna,Surat
BD40440033|Kaliganj||Barobazar,Jamal,Kashtabhanga,Kola,Maliat,Niamatpur,Rakhalgachhi,Raygram,Simla Rokonpur,Sundarpur Durgapur,Trilochanpur
BD40440042|Kotchandpur||Baluhar,Dora,Elangi,Kushna,Sabdalpur
BD40440071|Maheshpur||Azampur,Banshbaria,Fatepur,Jadabpur,Kazirber,Manderbaria,Natima,Nepa,Panthapara,SBK,Shyamkur,Swaruppur
BD40440080|Shailkupa||Abaipur,Bagura,Dhalhara Chandra,Dignagar,Dudhsar,Fulhari,Hakimpur,Kancherkol,Manoharpur,Mirzapur,Nityanandapur,Sarutia,Tribeni,Umedpur
BD40470012|Batiaghata||Amirpur,Baliadanga,Batiaghata,Bhandarkote,Gangarampur,Jalma,Surkhali
BD40470017|Dacope||Bajua,Banishanta,Dacope,Kailashganj,Kamarkhola,Laudob,Pankhali,Sutarkhali,Tildanga
BD40470040|Dighalia||Aranghata,Barakpur,Dighalia,Gazirhat,Jogipol,Senhati
BD40470030|Dumuria||Atlia,Bhandarpara,Dhamalia,Dumuria,Gutudia,Kharnia,Maguraghona,Magurkhali,Raghunathpur,Rangpur,Rudaghara,Sahas,Sharafpur,Shobhana
BD40470053|Koyra||Amadi,Bagali,Dakkhin Bedkashi,Koyra,Maharajpur,Maheshwaripur,Uttar Bedkashi
BD40470064|Paikgachha||Chandkhali,Deluti,Gadaipur,Garuikhali,Haridhali,Kapilmuni,Laskar,Lata,Raruli,Soladana
BD40470069|Phultala||Atra Gilatala,Damodar,Jamira,Phultala
BD40470075|Rupsa||Aichgati,Ghatbhogh,Naihati,Sreefaltala,TS Bahirdia
BD40470094|Terokhada||Ajgara,Barasat,Chhagladaha,Madhupur,Sachiadaha,Terokhada
BD40500015|Bheramara||Bahadurpur,Bahirchar,Chandgram,Dharampur,Juniadaha,Mokarimpur
BD40500039|Daulatpur||Adabaria,Aria,Boalia,Chilmari,Daulatpur,Hogalbaria,Khalishakundi,Maricha,Mathurapur,Philipnagar,Piarpur,Pragpur,Ramkrishnapur,Refaitpur
BD40500063|Khoksa||Ambaria,Betbaria,Gopgram,Janipur,Jayanti Hajra,Khoksa,Osmanpur,Shimulia,Shomaspur
BD40500071|Kumarkhali||Bagulat,Chandpur,Chapra,Char Sadipur,Jaduboyra,Jagannathpur,Kaya,Nandalalpur,Panti,Sadki,Shilaidaha
BD40500079|Kushtia Sadar||Abdalpur,Ailchara,Alampur,Battail,Goswami Durgapur,Harinarayanpur,Hatash Haripur,Jhaudia,Jiarakhi,Kanchanpur,Manohardia,Patikabari,Ujangram
BD40500094|Mirpur||Ambaria,Amla,Bahalbaria,Baruipara,Chhatian,Chithulia,Dhubail,Fulbaria,Kursha,Malihad,Poradaha,Sadarpur,Talbaria
BD40550057|Magura Sadar||Atharakhada,Bagia,Beroil Palita,Chaulia,Gopalgram,Hajipur,Hazrapur,Jagdal,Kasundi,Kuchiamora,Maghi,Raghabdair,Satrujitpur
BD40550066|Mohammadpur||Babukhali,Balidia,Binodpur,Digha,Mohammadpur,Nahata,Palashbaria,Rajapur
BD40550085|Shalikha||Arpara,Bunagati,Dhaneshwargati,Gangarampur,Shalikha,Shatakhali,Talkhari
BD40550095|Sreepur||Amalsar,Dariapur,Gayeshpur,Kadirpara,Nakol,Sabdalpur,Sreekol,Sreepur
BD40570047|Gangni||Bamandi,Dhankhola,Kathuli,Kazipur,Matmura,Raipur,Shaharbati,Sholataka,Tentulbaria
BD40570087|Meherpur Sadar||Amdah,Amjhupi,Baradi,Buripota,Kutubpur,Pirojpur,Shyampur
BD40570060|Mujibnagar||Bagoan,Dariapur,Mahajanpur,Monakhali
BD40650028|Kalia||Babra Hachla,Baioshona,Baranal Eliasabad,Chachuri,Hamidpur,Joynagar,Kalabaria,Khasial,Mauli,Pahardanga,Panchgram,Peruli,Purulia,Salamabad
BD40650052|Lohagara||Dighalia,Itna,Joypur,Kashipur,Kotakol,Lahuria,Lakshmipasha,Lohagara,Mallikpur,Naldi,Noagram,Shalnagar
BD40650076|Narail Sadar||Auria,Banshgram,Bhadrabila,Bichhali,Chandibarpur,Habakhali,Kalora,Maijpara,Mulia,Shahabad,Sheikhhati,Singasholpur,Tularampur
BD40870004|Ashashuni||Anulia,Ashashuni,Baradal,Budhhata,Durgapur,Kadakati,Khajra,Kulla,Pratapnagar,Sobhnali,Sreeula
BD40870025|Debhata||Debhata,Kulia,Noapara,Parulia,Sakhipur
BD40870043|Kalaroa||Chandanpur,Deara,Helatala,Jalalabad,Jogikhali,Joynagar,Keragachhi,Keralkata,Koyla,Kushadanga,Langaljhara,Sonabaria
BD40870047|Kaliganj||Bharasimla,Bishnupur,Champaphul,Dakkhin Sreepur,Dhalbaria,Krishnanagar,Kushlia,Mathureshpur,Mautala,Nalta,Ratanpur,Tarali
BD40870082|Satkhira Sadar||Agardari,Alipur,Baikari,Balli,Banshdaha,Bhomra,Brahmarajpur,Dhulihar,Fingri,Ghona,Jhaudanga,Kuskhali,Labsa,Shibpur
BD40870086|Shyamnagar||Atulia,Bhurulia,Burigoalini,Gabura,Ishwaripur,Kaikhali,Kashimari,Munshiganj,Nurnagar,Padmapukur,Ramjannagar,Shyamnagar
BD40870090|Tala||Dhandia,Islamkati,Jalalpur,Khalilnagar,Khalishkhali,Khesra,Kumira,Magura,Nagarghata,Sarulia,Tala,Tentulia
BD45390007|Bakshiganj||Bagarchar,Bakshiganj,Battajore,Dhanua Kamalpur,Merurchar,Nilakhia,Sadhurpara
BD45390015|Dewanganj||Bahadurabad,Char Amkhawa,Chikajani,Chukaibari,Dangdhara,Dewanganj,Hatibhanga,Par Ramrampur
BD45390029|Islampur||Belgachha,Char Goalini,Char Putimari,Chinaduli,Gaibandha,Goalerchar,Islampur,Kulkandi,Noarpara,Palbandha,Parthashi,Sapdhari
BD45390036|Jamalpur Sadar||Banshchara,Digpait,Ghoradhap,Itail,Kendua,Lakshmirchar,Meshta,Narundi,Ranagachha,Rashidpur,Shahbazpur,Sharifpur,Sreepur,Titpalla,Tulsirchar
BD45390058|Madarganj||Adarbhita,Balijuri,Char Pakerdaha,Gunaritala,Jorekhali,Karaichara,Sidhuli
BD45390061|Melandaha||Adra,Char Banipakuria,Durmut,Fulkocha,Ghosherpara,Jhaugara,Kulia,Mahmudpur,Nangla,Nayanagar,Shyampur
BD45390085|Sarishabari||Aona,Bhatara,Doail,Kamrabad,Mahadan,Pingna,Pogaldigha,Satpoa
BD45610013|Bhaluka||Bhaluka,Bharadoba,Birunia,Dakatia,Dhitpur,Habirbari,Kachina,Mallikbari,Meduari,Rajai,Uthura
BD45610016|Dhobaura||Baghber,Dakkhin Maijpara,Dhobaura,Gamaritala,Ghoshgaon,Goatala,Porakandulia
BD45610020|Fulbaria||Achim Patuli,Bakta,Balian,Bhabanipur,Deokhola,Enayetpur,Fulbaria,Kaladaha,Kushmail,Naogaon,Putijana,Radhakanai,Rangamatia
BD45610081|Fulpur||Balia,Baola,Bhaitkandi,Fulpur,Payari,Rahimganj,Rambhadrapur,Rupasi,Sandhara,Singheshwar
BD45610022|Gafargaon||Barabaria,Char Algi,Datterbazar,Gafargaon,Jashora,Langair,Mashakhali,Niguari,Paithal,Panchbhag,Raona,Rasulpur,Saltia,Tangabo,Usthi
BD45610023|Gouripur||Achintapur,Bhangnamari,Bokainagar,Douhakhola,Gauripur,Mailakanda,Maoha,Ramgopalpur,Sahanati,Sidhla
BD45610024|Haluaghat||Amtail,Bhubankura,Bildora,Dhara,Dhurail,Gazirbhita,Haluaghat,Jugli,Kaichapur,Narail,Sakuai,Swadeshi
BD45610031|Ishwarganj||Atharabari,Barahit,Ishwarganj,Jatia,Magtula,Maijbagh,Rajibpur,Sarisha,Sohagi,Tarundia,Uchakhila
BD45610065|Muktagachha||Baragram,Basati,Daogaon,Dulla,Ghoga,Kashimpur,Kheruajani,Kumargata,Mankon,Tarati
BD45610052|Mymensingh Sadar||Ashtadhar,Bhabkhali,Borarchar,Char Ishwardia,Char Nilakshmia,Dapunia,Ghagra,Khagdahar,Kushtia,Paranganj,Sirta
BD45610072|Nandail||Achargaon,Bir Betagair,Chandipasha,Char Betagair,Gangail,Jahangirpur,Kharua,Moazzempur,Mushulli,Nandail,Rajgati,Sherpur,Singrail
BD45610088|Tarakanda||Balikha,Banihala,Biska,Dhakua,Galagaon,Kakni,Kamargaon,Kamaria,Rampur,Tarakanda
BD45610094|Trishal||Amirabari,Bailar,Balipara,Dhanikhola,Harirampur,Kanihari,Kanthal,Mathbari,Mokshapur,Rampur,Sakhua,Trishal
BD45720004|Atpara||Baniajan,Duoj,Loneshwar,Shunoi,Sukhari,Swarmushia,Teligati
BD45720009|Barhatta||Asma,Barhatta,Baushi,Chhiram,Raypur,Sahata,Singdha
BD45720018|Durgapur||Bakaljora,Birisiri,Chandigarh,Durgapur,Gaokandia,Kakairgara,Kullagora
BD45720040|Kalmakanda||Barakhapan,Kailati,Kalmakanda,Kharnai,Lengura,Nazirpur,Pogla,Rangchhati
BD45720047|Kendua||Asujia,Balaishimul,Chirang,Dalpa,Ganda,Garadoba,Kandiura,Maska,Muzaffarpur,Noapara,Paikura,Roailbari Amtala,Sandikona
BD45720038|Khaliajuri||Chakua,Gazipur,Khaliajuri,Krishnapur,Mendipur,Nagar
BD45720056|Madan||Chandgaon,Fatehpur,Gobindasree,Kaitail,Madan,Maghan,Nayekpur,Tiasree
BD45720063|Mohanganj||Barakashia Birampur,Baratali Banihari,Gaglajur,Maghan Siadar,Samaj Sahildeo,Suair,Tentulia
BD45720074|Netrakona Sadar||Amtala,Challisha,Dakkhin Bishiura,Kailati,Kaliara Gabragati,Lakshmiganj,Madanpur,Maugati,Medni,Rauha,Singher Bangla,Thakurakona
BD45720083|Purbadhala||Agia,Bairati,Bishkakuni,Dhalamulgaon,Ghagra,Gohalakanda,Hogla,Jaria,Khalishaur,Narandia,Purbadhala
BD45890037|Jhenaigati||Dhanshail,Gauripur,Hatibandha,Jhenaigati,Kangsha,Malijhikanda,Nalkura
BD45890067|Nakla||Baneshwardi,Chandrakona,Char Ashtadhar,Ganapaddi,Gourdwar,Nakla,Pathakata,Talki,Urpha
BD45890070|Nalitabari||Baghber,Jogania,Kakarkandi,Kalaspar,Marichpuran,Nalitabari,Nanni,Nayabil,Poragaon,Rajnagar,Ramchandrakura Mandaliapara,Rupnarayankura
BD45890088|Sherpur Sadar||Bajitkhila,Balairchar,Betmari Ghughurakandi,Bhatsala,Char Mucharia,Char Pakshimari,Char Sherpur,Dhala,Gazir Khamar,Kamarerchar,Kamaria,Lakshmanpur,Pakuria,Rauha
BD45890090|Sreebardi||Bhelua,Garjaripa,Gosaipur,Kakilakura,Kharia Kazirchar,Kurikahania,Ranishimul,Singabaruna,Sreebardi,Tatihati
BD50100006|Adamdighi||Adamdighi,Chapapur,Chhatiangram,Kundagram,Nasratpur,Santahar
BD50100020|Bogura Sadar||Erulia,Fapore,Gokul,Lahiripara,Namuja,Nishindara,Noongola,Rajapur,Sekherkola,Shabgram,Shakharia
BD50100027|Dhunat||Bhandarbari,Chaukibari,Chikashi,Dhunat Sadar,Elangi,Gopalnagar,Gosainbari,Kalerpara,Mathurapur,Nimgachhi
BD50100033|Dupchachia||Chamrul,Dupchachia,Gobindapur,Gunahar,Talora,Zianagar
BD50100040|Gabtali||Baliadighi,Dakshinpara,Durgahata,Gabtali,Kagail,Mahishaban,Naruamala,Nasipur,Nepaltali,Rameshwarpur,Sonaray,Sukhanpukur
BD50100054|Kahaloo||Birkedar,Durgapur,Jamgram,Kahaloo,Kalai,Malancha,Murail,Narahatta,Paikar
BD50100067|Nandigram||Bhatgram,Bhatra,Burail,Nandigram,Thalta Majhgram
BD50100081|Sariakandi||Bhelabari,Bohail,Chaluabari,Chandanbaisha,Hat Fulbari,Hat Sherpur,Kamalpur,Karnibari,Kazla,Kutubpur,Narchi,Sariakandi Sadar
BD50100085|Shajahanpur||Amrul,Aria,Asekpur,Chopinagar,Gohail,Kharna,Khottapara,Madla,Majhira
BD50100088|Sherpur||Bhabanipur,Bishalpur,Garidaha,Khamarkandi,Khanpur,Kusumbi,Mirzapur,Shah Bandegi,Shimabari,Sughat
BD50100094|Shibganj||Atmul,Bihar,Buriganj,Deuli,Kichak,Maidanhatta,Majhihatta,Mokamtala,Pirab,Raynagar,Shibganj,Syedpur
BD50100095|Sonatala||Balua,Digdair,Jorgachha,Madhupur,Pakulla,Sonatala,Tekani Chukainagar
BD50380013|Akkelpur||Gopinathpur,Raikali,Rukindipur,Sonamukhi,Tilakpur
BD50380047|Joypurhat Sadar||Amdai,Bambu,Bhadsa,Chak Barkat,Dhalahar,Dogachhi,Jamalpur,Mohammadabad,Puranapail
BD50380058|Kalai||Ahmedabad,Matrai,Punat,Udaypur,Zindarpur
BD50380061|Khetlal||Alampur,Barail,Baratara,Mamudpur,Tulshiganga
BD50380074|Panchbibi||Aolai,Atapur,Aymarasulpur,Bagjana,Balighata,Dharanji,Kusumba,Mohammadpur
BD50640003|Atrai||Ahsanganj,Bhopara,Bisha,Hatkalupara,Kalikapur,Maniari,Panchupur,Shahagola
BD50640006|Badalgachhi||Adhaipur,Badalgachhi,Balubhara,Bilashbari,Kola,Mathurapur,Mithapur,Paharpur
BD50640028|Dhamoirhat||Agradigun,Alampur,Aranagar,Dhamoirhat,Isabpur,Jahanpur,Khelna,Umar
BD50640050|Mahadebpur||Bhimpur,Chandas,Cheragpur,Enayetpur,Hatur,Khajur,Mahadebpur,Raigaon,Safapur,Uttargram
BD50640047|Manda||Bhalain,Bharsho,Bishnupur,Ganeshpur,Kalikapur,Kanshopara,Kasab,Kusumba,Mainam,Manda,Nurullabad,Paranpur,Prasadpur,Tentulia
BD50640060|Naogaon Sadar||Baktiarpur,Balihar,Barshail,Boalia,Chandipur,Dubalhati,Hansaigari,Hapania,Kirtipur,Shailgachhi,Shekherpur,Tilakpur
BD50640069|Niamatpur||Bahadurpur,Bhabicha,Chandannagar,Hajinagar,Niamatpur,Parail,Rasulpur,Sreemantapur
BD50640075|Patnitala||Akbarpur,Amair,Dibar,Ghoshnagar,Krishnapur,Matindar,Nazipur,Nirmail,Patichara,Patnitala,Shihara
BD50640079|Porsha||Chhaor,Ganguria,Ghatnagar,Mashidpur,Nitpur,Tentulia
BD50640085|Raninagar||Bargachha,Ekdala,Gona,Kaligram,Kashimpur,Khatteshwar Raninagar,Mirat,Parail
BD50640086|Sapahar||Aihai,Goala,Patari,Sapahar,Shiranti,Tilna
BD50690009|Bagatipara||Bagatipara,Dayarampur,Faguardiar,Jamnagar,Panka
BD50690015|Baraigram||Baraigram,Chandai,Gopalpur,Joari,Jonail,Majgaon,Nagar
BD50690041|Gurudaspur||Biaghat,Chapila,Dharabarisha,Khubjipur,Moshinda,Nazirpur
BD50690044|Lalpur||Arbab,Arjunpur Baramhati,Bilmaria,Changdhupail,Duaria,Durduria,Ishwardi,Kadimchilan,Lalpur,Walia
BD50690055|Naldanga||Biprabelgharia,Brahmapur,Khajura,Madhnagar,Piprul
BD50690063|Natore Sadar||Bara Harishpur,Chhatni,Dighapatia,Halsa,Kafuria,Lakshmipur Kholabaria,Tebaria
BD50690091|Singra||Chamari,Chaugram,Chhatardighi,Dahia,Hatiandaha,Itali,Kalam,Lalore,Ramananda Khajura,Sherkole,Sukash,Tajpur
BD50700018|Bholahat||Bholahat,Daldali,Gohalbari,Jambaria
BD50700066|Chapainawabganj Sadar||Alatuli,Baliadanga,Baragharia,Char Anupnagar,Char Bagdanga,Debinagar,Gobratala,Islampur,Jhilim,Maharajpur,Narayanpur,Ranihati,Shahjahanpur,Sundarpur
BD50700037|Gomastapur||Alinagar,Bangabari,Boalia,Chowdala,Gomastapur,Parbatipur,Radhanagar,Rahanpur
BD50700056|Nachole||Fatehpur,Kasba,Nachole,Nezampur
BD50700088|Shibganj||Binodpur,Chakkirti,Chhatrajitpur,Daipukuria,Dhainagar,Durlabhpur,Ghorapakhia,Kansat,Manakasha,Mobarakpur,Nayalabhanga,Panka,Shahbazpur,Shyampur,Ujirpur
BD50760005|Atgharia||Chandba,Debottar,Ekdanta,Lakshmipur,Majhpara
BD50760016|Bera||Chakla,Dhalarchar,Haturia Nakalia,Jatsakhini,Kaitola,Masumdia,Natun Bharenga,Puran Bharenga,Ruppur
BD50760019|Bhangura||Ashtamanisha,Bhangura,Dilpasar,Khanmarich,Mandatosh,Parbhangura
BD50760022|Chatmohar||Bilchalan,Chhaikola,Danthia Bamangram,Failjana,Gunaigachha,Handial,Haripur,Mathurapur,Mulgram,Nimaichara,Parshadanga
BD50760033|Faridpur||Banwarinagar,Brilahiribari,Demra,Faridpur,Hadal,Pungali
BD50760039|Ishwardi||Dashuria,Lakshmikunda,Muladuli,Pakshi,Sahapur,Sara,Silimpur
BD50760055|Pabna Sadar||Ataikula,Bharara,Char Tarapur,Dapunia,Dogachhi,Gayeshpur,Hemayetpur,Malanchi,Maligachha,Sadullahpur
BD50760072|Santhia||Ar-Ataikula,Bhulbaria,Dhopadaha,Dhulauri,Gaurigram,Karamja,Kashinathpur,Khetupara,Nagdemra,Nandanpur
BD50760083|Sujanagar||Ahammadpur,Bhayna,Dulai,Hatkhali,Manikhat,Nazirganj,Raninagar,Sagarkandi,Satbaria,Tantibanda
BD50810010|Bagha||Arani,Bajubagha,Bausa,Chak Rajapur,Gargari,Manigram,Pakuria
BD50810012|Bagmara||Auchpara,Bara Bihanali,Basupara,Dwippur,Ganipur,Goalkandi,Gobindapara,Hamirkutsa,Jhikra,Jogipara,Kachhari Koalipara,Maria,Nardas,Sonadanga,Sreepur,Subhadanga
BD50810025|Charghat||Bhaya Lakshmipur,Charghat,Nimpara,Salua,Sardah,Yusufpur
BD50810031|Durgapur||Deluabari,Jhaluka,Joynagar,Kismat Gankair,Maria,Naopara,Pananagar
BD50810034|Godagari||Basudebpur,Char Ashariadaha,Deopara,Godagari,Gogram,Matikata,Mohanpur,Pakri,Rishikul
BD50810053|Mohanpur||Bakshimail,Dhurail,Ghasigram,Jahanabad,Maugachhi,Raighati
BD50810072|Paba||Baragachhi,Damkura,Darshanpara,Haragram,Harian,Haripur,Hujuripara,Parila
BD50810082|Puthia||Baneshwar,Belpukuria,Bhalukgachhi,Jeopara,Puthia,Shilmaria
BD50810094|Tanore||Badhair,Chanduria,Kalma,Kamargaon,Panchandar,Saranjai,Talanda
BD50880011|Belkuchi||Baradhul,Belkuchi Sadar,Bhangabari,Daulatpur,Dhukuria Bera,Rajapur
BD50880027|Chouhali||Baghutia,Gharjan,Khas Kaulia,Khas Pukuria,Omarpur,Sadia Chandpur,Sthal
BD50880044|Kamarkhanda||Bhadraghat,Jamtail,Jhawail,Roy Daulatpur
BD50880050|Kazipur||Chalitadanga,Chargirish,Gandail,Kazipur Sadar,Khas Rajbari,Maijbari,Mansurnagar,Natuarpara,Nishchintapur,Sonamukhi,Subhagachha,Tekani
BD50880061|Rayganj||Brahmagachha,Chandaikona,Dhamainagar,Dhangara,Dhubil,Ghurka,Nalka,Pangashi,Sonakhara
BD50880067|Shahjadpur||Beltail,Gala,Garadah,Habibullah Nagar,Jalalpur,Kaijuri,Kayempur,Khukni,Narina,Porjana,Potajia,Rupbati,Sonatani
BD50880078|Sirajganj Sadar||Bagbati,Bahuli,Chhongachha,Kalia Haripur,Kaoakhola,Khokshabari,Mechhra,Ratankandi,Saidabad,Shialkol
BD50880089|Tarash||Baruhas,Deshigram,Madhainagar,Magura Binod,Naogaon,Saguna,Talam,Tarash Sadar
BD50880094|Ullapara||Bangala,Bara Pangashi,Barahar,Durganagar,Hatikumrul,Kayra,Mohanpur,Panchakroshi,Purnimaganti,Ramkrishnapur,Salanga,Salap,Udhunia,Ullapara Sadar
BD55270010|Birampur||Binail,Dior,Jotbani,Katla,Khanpur,Mukundapur,Pali Prayagpur
BD55270012|Birganj||Bhognagar,Maricha,Mohammadpur,Mohanpur,Nijpara,Palashbari,Paltapur,Sator,Shatagram,Shibrampur,Sujalpur
BD55270017|Birol||Azimpur,Bhandara,Bijora,Birol,Dhamair,Dharmapur,Farakkabad,Mangalpur,Palashbari,Rajarampur,Ranipukur,Sahargram
BD55270021|Bochaganj||Atgaon,Chhatail,Ishania,Murshidhat,Nafanagar,Rangaon
BD55270030|Chirirbandar||Abdulpur,Alokdihi,Amarpur,Auliapukur,Bhiail,Fatehjangpur,Isabpur,Nasratpur,Punatti,Saitara,Satnala,Tentulia
BD55270064|Dinajpur Sadar||Askarpur,Auliapur,Chehelgazi,Fazilpur,Kamalpur,Shankarpur,Shashara,Shekhpura,Sundarban,Uthrail
BD55270038|Fulbari||Aladipur,Betdighi,Daulatpur,Eluari,Kazihal,Khayerbari,Shibnagar
BD55270043|Ghoraghat||Bulakipur,Ghoraghat,Palsha,Singra
BD55270047|Hakimpur||Alihat,Boaldar,Khatta Madhabpara
BD55270056|Kaharole||Dabor,Mukundapur,Ramchandrapur,Rasulpur,Sundarpur,Targaon
BD55270060|Khansama||Alokjhari,Angarpara,Bhabki,Bherbheri,Goaldihi,Khamarpara
BD55270069|Nababganj||Bhaduria,Binodnagar,Daudpur,Golapganj,Joypur,Kushdaha,Mahmudpur,Putimara,Shalkhuria
BD55270077|Parbatipur||Belaichandi,Chandipur,Habra,Hamidpur,Harirampur,Manmathapur,Mominpur,Mostafapur,Palashbari,Rampur
BD55320021|Fulchhari||Erendabari,Fazlupur,Fulchhari,Gazaria,Kanchipara,Udakhali,Uria
BD55320024|Gaibandha Sadar||Badiakhali,Ballamjhar,Boali,Ghagoa,Gidari,Kamarjani,Kholahati,Kuptala,Lakshmipur,Malibari,Mollarchar,Ramchandrapur,Sahapara
BD55320030|Gobindaganj||Darbasta,Fulbari,Gumaniganj,Harirampur,Kamardaha,Kamdia,Katabari,Kochasahar,Mahimaganj,Nakai,Rajahar,Rakhalburuj,Sapmara,Shakhahar,Shalmara,Shibpur,Taluk Kanupur
BD55320067|Palashbari||Barisal,Betkapa,Harinathpur,Hosenpur,Kishoregari,Manoharpur,Mohdipur,Pabnapur
BD55320082|Sadullapur||Banagram,Bhatgram,Damodarpur,Dhaperhat,Faridpur,Idilpur,Jamalpur,Kamarpara,Khorda Komarpur,Naldanga,Rasulpur
BD55320088|Saghata||Bharatkhali,Bonarpara,Ghuridaha,Haldia,Jumarbari,Kachua,Kamalerpara,Muktinagar,Padumsahar,Saghata
BD55320091|Sundarganj||Bamandanga,Belka,Chandipur,Chhaparhati,Dahabanda,Dhopadanga,Haripur,Kanchibari,Kapasia,Ramjiban,Sarbananda,Shantiram,Sonaray,Sreepur,Tarapur
BD55490006|Bhurungamari||Andharijhar,Baldia,Bangasonahat,Bhurungamari,Char Bhurungamari,Joymanirhat,Paikerchhara,Pathardubi,Shilkhuri,Tilai
BD55490009|Chilmari||Ashtamirchar,Chilmari,Nayarhat,Ramna,Raniganj,Thanahat
BD55490052|Kurigram Sadar||Belgachha,Bhogdanga,Ghogadaha,Holokhana,Jatrapur,Kanthalbari,Mogalbasa,Panchgachhi
BD55490061|Nageshwari||Ballabher Khas,Bamandanga,Berubari,Bhitarband,Hasnabad,Kachakata,Kaliganj,Kedar,Narayanpur,Newashi,Noonkhawa,Raiganj,Ramkhana,Santoshpur
BD55490018|Phulbari||Barabhita,Bhangamor,Kashipur,Naodanga,Phulbari,Shimulbari
BD55490077|Rajarhat||Bidyananda,Chakirpashar,Chhinai,Gharialdanga,Nazimkhan,Rajarhat,Umar Majid
BD55490008|Rajibpur||Kodalkati,Mohanganj,Rajibpur
BD55490079|Roumari||Bandaber,Char Shaulmari,Dantbhanga,Jadurchar,Roumari,Shaulmari
BD55490094|Ulipur||Bazra,Begumganj,Buraburi,Daldalia,Dhamshreni,Dharanibari,Durgapur,Gunaigachh,Hatia,Pandul,Saheber Alga,Tabakpur,Thetrai
BD55520002|Aditmari||Bhadai,Bhelabari,Durgapur,Kamlabari,Mahishkhocha,Palashi,Saptibari,Sarpukur
BD55520033|Hatibandha||Barakhata,Bhelaguri,Daoabari,Fakirpara,Goddimari,Gotamari,Nowdabas,Patikapara,Saniajan,Sindurna,Singimari,Tangbhanga
BD55520039|Kaliganj||Bhotmari,Chalbala,Chandrapur,Dalagram,Goral,Kakina,Madati,Tushbhandar
BD55520055|Lalmonirhat Sadar||Barabari,Gokunda,Harati,Khuniagachh,Kulaghat,Mahendranagar,Mogalhat,Panchagram,Rajpur
BD55520070|Patgram||Baura,Burimari,Dahagram,Jagatber,Jongra,Kuchlibari,Patgram,Sreerampur
BD55730012|Dimla||Balapara,Dimla Sadar,Gayabari,Jhunagachh Chapani,Khalisha Chapani,Khoga Kharibari,Naotara,Paschim Chhatnai,Purba Chhatnai,Tepa Kharibari
BD55730015|Domar||Bamunia,Bhogdaburi,Boragari,Domar,Gomnati,Harinchara,Jorabari,Ketkibari,Panga Matukpur,Sonaray
BD55730036|Jaldhaka||Balagram,Daoabari,Dharmapal,Golmunda,Golna,Kaimari,Kathali,Khutamara,Mirganj,Shaulmari,Shimulbari
BD55730045|Kishoreganj||Bahagili,Barabhita,Chandkhana,Garagram,Kishoreganj,Magura,Nitai,Putimari,Ranachandi
BD55730064|Nilphamari Sadar||Chaora Bargachha,Chapra Saramjani,Charaikhola,Gorgram,Itakhola,Kachukata,Khoksabari,Kundapukur,Lakshmichap,Palashbari,Panchapukur,Ramnagar,Sangalshi,Sonaray,Tupamari
BD55730085|Saidpur||Bangalipur,Botlagari,Kamarpukur,Kashiram Belpukur,Khata Madhupur
BD55770004|Atowari||Alowakhowa,Balarampur,Dhamor,Mirzapur,Radhanagar,Toria
BD55770025|Boda||Barashashi,Benghari Banagram,Boda,Chandanbari,Jhalaishalsiri,Kajaldighi Kaliganj,Maidandighi,Marea Bamanhat,Panchpir,Sakoa
BD55770034|Debiganj||Chengthi Hazradanga,Chilahati,Dandapal,Debiduba,Debiganj Sadar,Pamuli,Shaldanga,Sonahar Mallikadaha,Sundardighi,Tepriganj
BD55770073|Panchagarh Sadar||Amarkhana,Chaklahat,Dhakkamara,Garinabari,Hafizabad,Haribhasa,Kamat Kajaldighi,Magura,Panchagarh Sadar,Satmara
BD55770090|Tentulia||Banglabandha,Bhajanpur,Buraburi,Debnagar,Salbahan,Tentulia,Tirnaihat
BD55850003|Badarganj||Bishnupur,Damodarpur,Gopalpur,Gopinathpur,Kalupara,Kutubpur,Lohanipara,Madhupur,Radhanagar,Ramnathpur
BD55850027|Gangachara||Alambiditar,Barabil,Betgari,Gajaghanta,Gangachara,Kolkonda,Lakshmitari,Marnea,Nohali
BD55850042|Kaunia||Balapara,Haragachh,Kursha,Sarai,Shahidbag,Tepa Madhupur
BD55850058|Mithapukur||Balarhat,Balua Masimpur,Bara Hazratpur,Barabala,Bhangni,Chengmari,Durgapur,Gopalpur,Imadpur,Kafrikhal,Khoragachh,Latifpur,Mayenpur,Milanpur,Mirzapur,Pairaband,Ranipukur
BD55850073|Pirgachha||Annadanagar,Chhaola,Itakumari,Kaikuri,Kalyani,Kandi,Parul,Pirgachha,Tambulpur
BD55850076|Pirganj||Bara Alampur,Bara Dargah,Bhendabari,Chaitrakol,Chatra,Kabilpur,Kumedpur,Madankhali,Mithipur,Panchgachhi,Pirganj,Raipur,Ramnathpur,Shanerhat,Tukuria
BD55850049|Rangpur Sadar||Chandanpat,Haridebpur,Khaleya,Mominpur,Sadya Pushkarini
BD55850092|Taraganj||Alampur,Ekarchali,Hariarkuthi,Kursha,Sayar
BD55940008|Baliadangi||Amjankhore,Bara Palashbari,Barabari,Bhanor,Charol,Dhantala,Duosuo,Paria
BD55940051|Haripur||Amgaon,Bakua,Bhaturia,Dangipara,Gedura,Haripur
BD55940082|Pirganj||Bairchuna,Bhomradaha,Daulatpur,Hajipur,Jabarhat,Khangaon,Kosha Raniganj,Pirganj,Saidpur,Sengaon
BD55940086|Ranishankail||Bachor,Dharmagarh,Hosengaon,Kashipur,Lehemba,Nekmarad,Nonduar,Rator
BD55940094|Thakurgaon Sadar||Akcha,Akhanagar,Auliapur,Balia,Baragaon,Begunbari,Chilarang,Debipur,Dholarhat,Gareya,Jagannathpur,Jamalpur,Mohammadpur,Nargun,Paschim Ruhia,Rahimanpur,Raipur,Rajagaon,Ruhia,Salandar,Senua,Sukhanpukhari
BD60360002|Ajmiriganj||Ajmiriganj Sadar,Badalpur,Jalsuka,Kakailchheo,Shibpasha
BD60360005|Bahubal||Bahubal Sadar,Bhadeshwar,Lamatashi,Mirpur,Putijuri,Satkapan,Snanghat
BD60360011|Baniachong||Baraiuri,Dakkhin Paschim Baniachong,Dakkhin Purba Baniachong,Daulatpur,Kagapasha,Khagaura,Makrampur,Mandari,Muradpur,Pailarkandi,Pukra,Subidpur,Sujatpur,Uttar Paschim Baniachong,Uttar Purba Baniachong
BD60360026|Chunarughat||Ahmadabad,Chunarughat,Deorgachh,Gazipur,Mirashi,Paikpara,Ranigaon,Satiajuri,Shankhala,Ubahata
BD60360044|Habiganj Sadar||Gopaya,Laskarpur,Lukra,Nizampur,Poil,Raziura,Richi,Tegharia
BD60360068|Lakhai||Bamai,Bulla,Karab,Lakhai,Murakari,Muriauk
BD60360071|Madhabpur||Adaoir,Andiura,Bagasura,Bahara,Bulla,Chhatiain,Choumohani,Dharmaghar,Jagadishpur,Noapara,Shahjahanpur
BD60360077|Nabiganj||Aushkandi,Bausha,Debpara,Dighalbak,Gaznaipur,Inatganj,Kaliarbhanga,Kargaon,Kurshi,Nabiganj Sadar,Paniumda,Paschim Bara Bhakair,Purba Bara Bhakair
BD60360087|Shayestaganj||Brahmandura,Nurpur,Shayestaganj
BD60580014|Baralekha||Baralekha,Barni,Dakkhin Shahbazpur,Dakshinbhag Dakkhin,Dakshinbhag Uttar,Dasherbazar,Nij Bahadurpur,Sujanagar,Talimpur,Uttar Shahbazpur
BD60580035|Juri||Fultala,Goalbari,Jaifarnagar,Paschim Juri,Purba Juri,Sagarnal
BD60580056|Kamalganj||Adampur,Alinagar,Islampur,Kamalganj,Madhabpur,Munshibazar,Patanushar,Rahimpur,Shamshernagar
BD60580065|Kulaura||Baramchal,Bhatera,Bhukshimail,Brahmanbazar,Hajipur,Joychandi,Kadipur,Karmadha,Kulaura,Prithimpasha,Rauthgaon,Sharifpur,Tilagaon
BD60580074|Moulvibazar Sadar||Akhailkura,Amtail,Chandnighat,Ekatuna,Giasnagar,Kamalpur,Kanakpur,Khalilpur,Manumukh,Mostafapur,Nazirabad,Upper Kagabala
BD60580080|Rajnagar||Fatehpur,Kamarchak,Mansurnagar,Munshibazar,Panchgaon,Rajnagar,Tengra,Uttarbhag
BD60580083|Sreemangal||Ashidron,Bhunabir,Kalapur,Kalighat,Mirzapur,Rajghat,Satgaon,Sindurkhan,Sreemangal
BD60900018|Bishwambharpur||Dakkhin Badaghat,Dhanpur,Fatehpur,Palash,Solukabad
BD60900023|Chhatak||Bhatgaon,Charmohalla,Chhaila Afzalabad,Chhatak Sadar,Dakkhin Khurma,Dolarbazar,Gobindaganj Syedergaon,Islampur,Jauwabazar,Kalaruka,Noarai,Singchapair,Uttar Khurma
BD60900029|Derai||Bhatipara,Charnarchar,Derai Sarmangal,Jagaddal,Karimpur,Kulanj,Rafinagar,Rajanagar,Taral
BD60900032|Dharmapasha||Dakkhin Sukhair Rajapur,Dharmapasha Sadar,Joysree,Paikurati,Selbaras,Uttar Sukhair Rajapur
BD60900033|Dowarabazar||Banglabazar,Boglabazar,Dohalia,Dowarabazar,Lakshmipur,Mannargaon,Narsingpur,Pandargaon,Surma
BD60900047|Jagannathpur||Asharkandi,Chilaura Haldipur,Kalkalia,Mirpur,Pailgaon,Patli,Raniganj,Syedpur Shaharpara
BD60900050|Jamalganj||Beheli,Bhimkhali,Fenarbak,Jamalganj Sadar,Sachnabazar,Uttar Jamalganj
BD60900063|Madhyanagar||Chamardani,Dakkhin Bangshikunda,Madhyanagar,Uttar Bangshikunda
BD60900086|Shalla||Atgaon,Bahara,Habibpur,Shalla Sadar
BD60900087|Shantiganj||Dargapasha,Joykalas,Paschim Birgaon,Paschim Pagla,Patharia,Purba Birgaon,Purba Pagla,Shimulbak
BD60900089|Sunamganj Sadar||Gourarang,Jahangirnagar,Kathair,Kurbannagar,Lakshmansree,Mohanpur,Mollapara,Rangarchar,Surma
BD60900092|Tahirpur||Badaghat,Balijuri,Dakkhin Baradal,Dakkhin Sreepur,Tahirpur Sadar,Uttar Baradal,Uttar Sreepur
BD60910008|Balaganj||Balaganj,Boaljur,Dewanbazar,Paschim Gauripur,Purba Gauripur,Purba Pailanpur
BD60910017|Beanibazar||Alinagar,Charkhai,Dubag,Kurarbazar,Lauta,Mathiura,Mollapur,Muria,Sheola,Tilpara
BD60910020|Bishwanath||Alankari,Bishwanath,Dasghar,Daulatpur,Deokalas,Khajanchi,Lamakazi,Rampasha
BD60910027|Companiganj||Dakkhin Ranikhai,Ichhakalas,Paschim Islampur,Purba Islampur,Telikhal,Uttar Ranikhai
BD60910031|Dakkhin Surma||Baraikandi,Daudpur,Jalalpur,Kamalbazar,Kuchai,Lalabazar,Moglabazar,Mollargaon,Silam,Tetli
BD60910035|Fenchuganj||Fenchuganj,Ghilachhara,Maijgaon,Uttar Fenchuganj,Uttar Kushiara
BD60910038|Golapganj||Bagha,Bhadeshwar,Budhbari Bazar,Dhakadakshin,Fulbari,Golapganj,Lakshanaband,Lakshmipasha,Paschim Amura,Sharifganj,Uttar Badepasha
BD60910041|Gowainghat||Daubari,Fatehpur,Gowainghat Sadar,Lengura,Madhya Jaflong,Nandirgaon,Paschim Alirgaon,Paschim Jaflong,Purba Alirgaon,Purba Jaflong,Rustampur,Towakul
BD60910053|Jaintapur||Charikata,Chiknagul,Darbast,Fatehpur,Jaintapur,Nijpat
BD60910059|Kanaighat||Bara Chatul,Dakkhin Banigram,Jhingabari,Kanaighat,Paschim Lakshmiprasad,Purba Dighirpar,Purba Lakshmiprasad,Rajaganj,Satbak
BD60910060|Osmaninagar||Burunga Bazar,Dayamir,Goala Bazar,Osmanpur,Paschim Pailanpur,Sadipur,Tajpur,Umarpur
BD60910062|Sylhet Sadar||Hatkhola,Jalalabad,Kandigaon,Khadimnagar,Khadimpara,Mogalgaon,Tukerbazar,Tultikar
BD60910094|Zakiganj||Bara Thakuri,Barahal,Birasree,Kajalsar,Kaskanakpur,Khalachhara,Manikpur,Sultanpur,Zakiganj
BD30260072A|Ashulia|Thana|Ashulia,Dhamsona,Pathalia,Shimulia,Yearpur
BD30260038S|South Keraniganj||Aganagar,Konda,Subhadya,Tegharia,Zinjira
`;
