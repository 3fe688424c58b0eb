import districtPaths from '../../../../shared/address/districtPaths.json';

type DistrictName = keyof typeof districtPaths;

interface Division {
  opacity: number;
  fill: string;
  districts: readonly DistrictName[];
}

/** Some groups have the same id as a district: select districts as `path[id]`. */
const DIVISIONS: Record<string, Division> = {
  Rongpur: {
    opacity: 0.4,
    fill: '#4DAF4A',
    districts: [
      'Nilphamari',
      'Panchagarh',
      'Thakurgaon',
      'Lalmonirhat',
      'Dinajpur',
      'Rangpur',
      'Kurigram',
      'Gaibandha',
    ],
  },
  Rajshahi: {
    opacity: 0.5,
    fill: '#01796F',
    districts: [
      'Pabna',
      'Chapainawabganj',
      'Bogura',
      'Natore',
      'Rajshahi',
      'Sirajganj',
      'Naogaon',
      'Joypurhat',
    ],
  },
  Khulna: {
    opacity: 0.4,
    fill: '#67923D',
    districts: [
      'Jhenaidah',
      'Magura',
      'Jashore',
      'Narail',
      'Satkhira',
      'Khulna',
      'Kushtia',
      'Meherpur',
      'Chuadanga',
      'Bagerhat',
    ],
  },
  Barishal: {
    opacity: 0.5,
    fill: '#4E79A7',
    districts: ['Barguna', 'Barisal', 'Bhola', 'Jhalokati', 'Patuakhali', 'Pirojpur'],
  },
  Chattogram: {
    opacity: 0.4,
    fill: '#B07D2B',
    districts: [
      'Bandarban',
      'Brahmanbaria',
      'Chandpur',
      'Chattogram',
      'Cumilla',
      "Cox'S Bazar",
      'Feni',
      'Khagrachhari',
      'Lakshmipur',
      'Noakhali',
      'Rangamati',
    ],
  },
  Dhaka: {
    opacity: 0.5,
    fill: '#8C6BB1',
    districts: [
      'Dhaka',
      'Faridpur',
      'Gazipur',
      'Gopalganj',
      'Kishoreganj',
      'Madaripur',
      'Manikganj',
      'Munshiganj',
      'Narayanganj',
      'Narsingdi',
      'Rajbari',
      'Shariatpur',
      'Tangail',
    ],
  },
  Mymensingh: {
    opacity: 0.5,
    fill: '#C0504D',
    districts: ['Jamalpur', 'Mymensingh', 'Netrokona', 'Sherpur'],
  },
  Sylhet: {
    opacity: 0.4,
    fill: '#2A9D8F',
    districts: ['Habiganj', 'Moulvibazar', 'Sunamganj', 'Sylhet'],
  },
};

const drawDistrict = (name: DistrictName, fill: string) => {
  const ends = name === 'Panchagarh' ? ' stroke-linecap="round" stroke-linejoin="round"' : '';
  return `<path id="${name}" fill="${fill}" stroke="#FFFFFF" stroke-width="2"${ends} d="${districtPaths[name]}"/>`;
};

const drawDivision = ([name, { opacity, fill, districts }]: [string, Division]) =>
  `<g id="${name}" opacity="${opacity}">
${districts.map((district) => drawDistrict(district, fill)).join('\n')}
</g>`;

/** SVG map of Bangladesh with one path for each district, which the page colours. */
export const BD_DISTRICT_MAP_SVG = `<?xml version="1.0" encoding="UTF-8"?>
<!--
District outlines adapted from "BD Map admin.svg", Wikimedia Commons (author: see its file page), with the border
between Barguna and Patuakhali redrawn from boundaries of the Bangladesh Bureau of Statistics (OCHA HDX, CC BY-IGO).
Licensed under Creative Commons Attribution-Share Alike 3.0 Unported.
-->
<svg version="1.1" xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" xmlns:rdf="http://www.w3.org/1999/02/22-rdf-syntax-ns#" xmlns:dc="http://purl.org/dc/elements/1.1/" xmlns:cc="http://creativecommons.org/ns#" x="0px" y="0px" width="600px" height="600px" viewBox="0 0 1550.242 2149.604" xml:space="preserve">
${Object.entries(DIVISIONS).map(drawDivision).join('\n')}
</svg>
`;
