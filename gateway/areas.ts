/*
 * Joins the areas of the gateway into one array. Each entry maps request paths to handlers, kept
 * apart by whether the call needs a sign-in. Importing the modules does more than fetch these
 * objects, because their top-level code runs first: `common-order/orders.ts`, for instance,
 * registers its product that way, and `common.ts` reads a script from disk. An error thrown there
 * keeps this module from loading too. `Area` is imported as a type only, so that import leaves
 * nothing behind at run time.
 */
import { accountChangesArea } from './account-changes.ts';
import { accountArea } from './accounts.ts';
import { addressArea } from './addresses.ts';
import { approvalArea } from './approvals.ts';
import type { Area } from './area.ts';
import { commonArea } from './common.ts';
import { commonOrderOrdersArea } from './common-order/orders.ts';
import { departmentArea } from './departments.ts';
import { flightAfterSalesArea } from './flight/after-sales.ts';
import { flightBookingArea } from './flight/booking.ts';
import { flightOrdersArea } from './flight/orders.ts';
import { flightPolicyArea } from './flight/policy.ts';
import { flightsArea } from './flight/flights.ts';
import { hotelsArea } from './hotel/hotels.ts';
import { hotelBookingArea } from './hotel/booking.ts';
import { hotelOrdersArea } from './hotel/orders.ts';
import { feedbackArea } from './feedback.ts';
import { hotelWordsArea } from './hotel/words.ts';
import { homeArea } from './home.ts';
import { intFlightBookingArea } from './int-flight/booking.ts';
import { intFlightsArea } from './int-flight/offers.ts';
import { intFlightOrdersArea } from './int-flight/orders.ts';
import { intHotelBookingArea } from './int-hotel/booking.ts';
import { intHotelsArea } from './int-hotel/hotels.ts';
import { intHotelOrdersArea } from './int-hotel/orders.ts';
import { invitationArea } from './invitations.ts';
import { invoiceTitleArea } from './invoice-titles.ts';
import { linkLoginArea } from './link-login.ts';
import { ordersArea } from './orders/orders.ts';
import { paymentArea } from './orders/payments.ts';
import { objectStoreArea } from './object-store.ts';
import { pointsArea } from './points.ts';
import { policyArea } from './policy.ts';
import { registrationArea } from './registration.ts';
import { resourcesArea } from './resources.ts';
import { staffArea } from './staff.ts';
import { trainOrdersArea } from './train/orders.ts';
import { trainBookingArea } from './train/booking.ts';
import { trainPolicyArea } from './train/policy.ts';
import { railAccountArea } from './train/rail-accounts.ts';
import { trainSearchArea } from './train/search.ts';
import { hotelPolicyCheckArea } from './hotel-policy-checks.ts';
import { travellerArea } from './travellers.ts';
import { wechatArea } from './wechat.ts';

/**
 * A new area needs an entry here as well as an import, since the import alone doesn't put its
 * handlers into the array. Nothing is prefixed to the paths at this point, so an area spells them
 * out in full, such as `/front/v1/commonOrder/getOrderDetail`. The entries are the same objects
 * that the modules export, not copies, and `readonly` is checked by TypeScript only.
 */
export const areas: readonly Area[] = [
  accountArea,
  accountChangesArea,
  registrationArea,
  wechatArea,
  linkLoginArea,
  commonArea,
  invitationArea,
  policyArea,
  hotelPolicyCheckArea,
  approvalArea,
  resourcesArea,
  travellerArea,
  staffArea,
  departmentArea,
  addressArea,
  invoiceTitleArea,
  homeArea,
  flightsArea,
  flightPolicyArea,
  flightOrdersArea,
  flightBookingArea,
  flightAfterSalesArea,
  hotelsArea,
  hotelWordsArea,
  hotelBookingArea,
  hotelOrdersArea,
  trainOrdersArea,
  trainSearchArea,
  trainPolicyArea,
  trainBookingArea,
  railAccountArea,
  intFlightsArea,
  intFlightBookingArea,
  intFlightOrdersArea,
  intHotelsArea,
  intHotelBookingArea,
  intHotelOrdersArea,
  commonOrderOrdersArea,
  ordersArea,
  paymentArea,
  pointsArea,
  feedbackArea,
  objectStoreArea,
];
