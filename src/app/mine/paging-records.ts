/** The wanted page of a list. Each request also sends back the totals of the last response, at first 0. */
export interface PagingRecord {
  pageSize: number;
  pageNumber: number;
  totalElements: number;
  totalPage: number;
}

export interface PageReply<Row> {
  /** The returned page, counted from 1. */
  page: number;
  totalElements: number;
  totalPage: number;
  content?: Row[] | null;
}
