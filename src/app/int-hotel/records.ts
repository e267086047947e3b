/** Handed to the map of international hotels. */
export interface IntHotelMapInfo {
  hotelId: string;
  hotelNameCn: string;
  /** Not in Chinese. */
  hotelName: string;
  longitude: number | string;
  latitude: number | string;
  address?: string;
  pictureUrl?: string;
  starRating?: number | string;
  minPrice?: number | string;
}
