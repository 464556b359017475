/*
 * Builds an in-memory list of invented places for the demo towns and answers lookups by town, by
 * id, by distance and by words. When the module loads, the text block of each town still in the
 * catalogue is split into places laid out around that town's coordinates. The results are held
 * twice, grouped by town and as one flat list, and no function here changes them afterwards. The
 * word search filters the distance ordering, so its matches come out nearest first.
 */
import { communitiesById } from '../../contract/index.ts';
import { folded } from '../core/data/slugs.ts';

/**
 * Coordinates are in degrees, and the address ends with the town's name. The routes copy
 * `place_id` into their responses under that same key, so renaming it changes what clients
 * receive.
 */
export interface Place {
  place_id: string;
  name: string;
  address: string;
  latitude: number;
  longitude: number;
}

/** Twenty made-up places to play in each town of the demo world: "name, street". */
const VENUES: Record<number, string> = {
  1: `Sân cầu lông Bình Minh, 12 Nguyễn Đình Chiểu, Quận 3
Nhà thi đấu Sao Mai, 45 Lê Văn Sỹ, Phú Nhuận
Sân pickleball Thảo Điền Xanh, 8 Xuân Thủy, Thủ Đức
Sân cầu lông Tân Phú, 230 Lũy Bán Bích, Tân Phú
CLB quần vợt Hoa Sen, 3 Võ Văn Tần, Quận 3
Sân bóng Phượng Hồng, 97 Cách Mạng Tháng 8, Quận 10
Pickleball Bến Nghé, 21 Tôn Đức Thắng, Quận 1
Sân cầu lông Gò Vấp, 160 Quang Trung, Gò Vấp
Nhà thi đấu Phú Mỹ, 5 Nguyễn Lương Bằng, Quận 7
Sân bóng rổ Rạng Đông, 66 Trần Hưng Đạo, Quận 5
Sân pickleball Bờ Sông, 14 Trần Não, Thủ Đức
Trung tâm thể thao Cánh Diều, 310 Điện Biên Phủ, Bình Thạnh
Sân cầu lông Hòa Bình, 240 Ba Tháng Hai, Quận 10
Sân futsal Mặt Trời, 18 Phan Xích Long, Phú Nhuận
Công viên Hàng Dương, 1 Hoàng Văn Thụ, Tân Bình
Sân quần vợt Kỳ Lân, 52 Lý Thường Kiệt, Quận 11
Pickleball Sân Thượng, 99 Hai Bà Trưng, Quận 1
Sân cầu lông Lá Phong, 7 Trường Chinh, Tân Bình
Hồ bơi Sóng Xanh, 28 Nguyễn Thị Thập, Quận 7
Sân golf Đồi Gió, 6 Lê Văn Việt, Thủ Đức`,
  4: `Palisade Courts, 1420 Ocean View Ave
Echo Hill Pickleball, 880 Sunset Terrace
Riverbend Tennis Center, 2301 Riverside Dr
Westgate Gym, 510 Westgate Ave
Marina Sands Volleyball, 15 Shoreline Walk
Jacaranda Park, 3700 Jacaranda St
Canyon Ridge Golf Course, 9900 Canyon Ridge Rd
The Paddle Yard, 640 Mateo Alley
Highland Recreation Center, 1250 Highland Park Way
Silver Oak Courts, 418 Silver Oak Ln
Pier House Pickleball, 72 Harbor Pier
Valley Sports Hall, 6033 Valley Crest Blvd
Griffin Field, 2800 Observatory Rd
Bluebird Tennis Club, 77 Bluebird Ct
Olive Street Basketball Courts, 905 Olive St
Sunny Slope Park, 4100 Sunny Slope Ave
Eastside Fieldhouse, 311 Boyle Row
Larkspur Pickleball Park, 1600 Larkspur Dr
Cove Beach Courts, 5 Cove Beach Rd
Mission Gardens Gym, 228 Mission Gardens Pl`,
  13: `Hudson Slip Courts, 88 Pier Row
Carroll Street Gym, 411 Carroll St
Prospect Lawn Courts, 9 Lakeside Path
Astor Paddle House, 36 Cooper Row
East Bend Park, 700 East Bend Dr
Ferry Point Tennis, 1 Ferry Point Rd
Queens Bridge Fieldhouse, 4120 Vernon Walk
Harlem Steps Courts, 212 Steps Ave
Bowline Basketball Cage, 12 West Fourth Row
Greenpoint Pickleball, 95 Franklin Yard
Battery Lawn, 2 Harbor Esplanade
Morning Heights Gym, 1150 Claremont Pl
Sunnyside Hall, 4308 Skillman Row
Red Brick Squash Club, 27 Brick Ln
Inwood Cove Park, 500 Cove Trail
Forest Loop Courts, 60 Forest Loop
Canal Street Table Tennis, 175 Canal Mews
Rockaway Sands, 9 Boardwalk East
Bay Ridge Fields, 83 Shore Bend
Lenox Armory Courts, 643 Lenox Row`,
  10: `Kahala Breeze Courts, 4400 Kilauea Rise
Ala Lani Park, 1201 Shore Lani Dr
Diamond View Pickleball, 3900 Paki Loop
Manoa Mist Gym, 2721 Kaaipu Row
Sandy Reef Volleyball, 8 Reef Rd
Kaimuki Hall, 3521 Waialae Row
Palolo Stream Courts, 2007 Palolo Way
Ko Nani Tennis, 92 Olani Pl
Makiki Steps Park, 1527 Keeau Row
Harbor Light Courts, 55 Nimitz Pier
Kapolei Fieldhouse, 91 Kama Loop
Kailua Trade Winds, 21 South Kailua Rd
Waimanalo Grass, 41 Hihimanu Row
Nuuanu Shade Courts, 60 Nuuanu Bend
Hawaii Kai Cove, 7000 Cove Hwy
Aina Haina Gym, 827 West Hind Row
Tantalus Lookout Lawn, 3 Round Top Way
Moiliili Courts, 2535 King Row
Salt Lake Green, 1159 Ala Lilikoi Row
Ewa Plains Golf, 12 Plains Rd`,
  16: `Don Bend Courts, 550 Bayview Row
Harbourfront Pickleball, 235 Queens Slip
High Oak Tennis, 1873 Oakmount Rd
Leslie Pier Volleyball, 1 Lakeshore Sands
Junction Gym, 381 Keele Yard
Trinity Lawn, 790 Queen Row
Danforth Badminton Hall, 1800 Danforth Mews
North Bend Ice Rink, 5100 Yonge Row
Humber Fields, 200 Humber Path
Rosedale Steps Courts, 20 Scholfield Row
Scarborough Bluff Park, 1 Brimley Bend
Liberty Paddle Works, 171 East Liberty Row
Riverdale Slope Courts, 550 Broadview Row
Christie Hollow, 750 Bloor Bend
Weston Arena, 40 Denison Row
Etobicoke Badminton Centre, 325 Bering Row
Cherry Sands, 275 Unwin Row
Moss Green Gym, 140 Sherbourne Row
Eglinton Flats Courts, 3601 Eglinton Bend
Willow Dale Pickleball, 45 Church Row`,
  20: `Kallang Breeze Courts, 8 Stadium Rise
Tampines Badminton Hall, 25 Street 31
Bishan Green Courts, 5 Bishan Bend
Clementi Sports Hall, 518 Avenue 3
Marina Steps Pickleball, 11 Marina Row
Toa Payoh Shuttle Hall, 297 Lorong 6A
East Coast Paddle, 1120 East Coast Bend
Jurong Lake Courts, 21 Lake Row
Yishun Gym, 101 Avenue 1A
Bukit Merah Courts, 7 Bukit Rise
Serangoon Futsal, 33 Serangoon Yard
Punggol Waterway Courts, 6 Sentral Row
Queenstown Hall, 473 Stirling Rise
Sengkang Shuttle Club, 57 Anchorvale Bend
Pasir Ris Sands, 125 Elias Row
Woodlands Courts, 3 Street 13A
Katong Tennis, 60 Katong Row
Novena Squash, 10 Novena Rise
Bedok Courts, 11 Bedok Bend
Holland Green, 2 Holland Rise`,
  38: `Clapham Rise Courts, 14 Windmill Row
Hackney Marsh Pitches, Homerton Bend
Regent Lawn Tennis, 9 York Bridge Row
Camden Padel Yard, 31 Chalk Mews
Battersea Pier Courts, 200 Prince Row
Highbury Green, 55 Highbury Rise
Peckham Arches Gym, 133 Rye Yard
Greenwich Steps Park, 2 Park Vista Row
Brixton Sports Hall, 27 Brixton Rise
Shoreditch Rooftop Courts, 60 Redchurch Mews
Wimbledon Edge Tennis, 88 Church Rise
Ealing Common Pitches, 12 Uxbridge Bend
Stratford Fieldhouse, 4 Honour Lea Row
Kensal Padel Club, 41 Canal Mews
Richmond Meadow, 1 Petersham Bend
Tooting Lido Courts, 7 Tooting Bec Row
Finsbury Courts, 99 Endymion Row
Southwark Gym, 16 Marshalsea Yard
Victoria Lawn, 3 Grove Rise
Barnes Riverside Pitches, 25 Lonsdale Bend`,
};

/** Spreads the places in a sunflower spiral, within about 7 km of the town centre. */
function placesOf(community: number): Place[] {
  // The `!` here and on `VENUES` hold because only ids from `towns` are passed in, and those are
  // in both tables. Any other id would throw while the module loads.
  const { latitude, longitude, name: town } = communitiesById.get(community)!;
  // `number` counts lines from 0 and determines both the id and the position. Inserting or
  // removing a line in the middle therefore moves the later places and gives them other ids, while
  // appending leaves the existing ones alone.
  return VENUES[community]!.split('\n').map((line, number) => {
    // Only the part before the first comma is the name, so a name can't contain ", ". The rest may
    // have several parts, such as "12 Nguyễn Đình Chiểu" and "Quận 3", which are joined again in
    // the address.
    const [name = '', ...street] = line.split(', ');
    // The square root spreads the places evenly over the area instead of crowding them at the
    // centre. The first lies 0.065 × √(1/20) ≈ 0.0145 degrees out, the twentieth the full 0.065.
    // The angle is in radians, about 137.5 degrees per step, so neighbouring lines land on
    // different sides of town.
    const [distance, angle] = [0.065 * Math.sqrt((number + 1) / 20), number * 2.39996];
    return {
      place_id: `place-${community}-${number + 1}`,
      name,
      address: [...street, town].join(', '),
      latitude: round(latitude + distance * Math.sin(angle)),
      longitude: round(longitude + distance * Math.cos(angle)),
    };
  });
}
/**
 * Five decimals are about a metre. As a `const`, this must be defined before `places` is built
 * below, because `placesOf` calls it while the module loads.
 */
const round = (degrees: number) => Math.round(degrees * 1e5) / 1e5;

/** An operator may have taken towns out of the catalogue. */
const towns = Object.keys(VENUES)
  .map(Number)
  .filter((id) => communitiesById.has(id));
/**
 * Integer-like keys are enumerated in ascending order, so town 10 comes before 13 although it is
 * written after it.
 */
const places = new Map(towns.map((id) => [id, placesOf(id)]));
const all = [...places.values()].flat();

/**
 * A town without places gives an empty list instead of undefined. The array is the one held in the
 * map, not a copy, hence `readonly`.
 */
export const placesIn = (community: number): readonly Place[] => places.get(community) ?? [];
/**
 * Gives undefined for an unknown id, which callers must handle.
 */
export const placeOf = (id: string) => all.find((place) => place.place_id === id);

const KILOMETRES_PER_DEGREE = 111.2;
/** An equirectangular approximation, accurate enough within a town. */
export function kilometres(
  a: Pick<Place, 'latitude' | 'longitude'>,
  latitude: number,
  longitude: number,
): number {
  // A degree of longitude shrinks with the cosine of the latitude. At latitude 60 the cosine is
  // 0.5, so 0.1 degrees east counts as 0.05, or about 5.6 km.
  const east = (a.longitude - longitude) * Math.cos((latitude * Math.PI) / 180);
  return Math.hypot(a.latitude - latitude, east) * KILOMETRES_PER_DEGREE;
}

/**
 * `toSorted` returns a new array, which leaves the shared `all` in its order. Places of all towns
 * are included however far away, so callers cut the list themselves.
 */
export const byDistance = (latitude: number, longitude: number): Place[] =>
  all.toSorted((a, b) => kilometres(a, latitude, longitude) - kilometres(b, latitude, longitude));

/**
 * Each word must occur somewhere in the name or address, in any order, and part of a word is
 * enough, which suits text that is still being typed.
 */
export function placesNamed(text: string, latitude: number, longitude: number): Place[] {
  // Splitting blank text or text with outer spaces yields empty strings, which would be found in
  // every label.
  const words = folded(text).split(/\s+/).filter(Boolean);
  return byDistance(latitude, longitude).filter((place) => {
    const label = folded(`${place.name} ${place.address}`);
    // `every` is true for an empty list, so without the length check a blank search would return
    // all places.
    return words.length > 0 && words.every((word) => label.includes(word));
  });
}
