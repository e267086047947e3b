/** What a paged query names of the list: where it is, and how much there was at the last answer. */
export interface PagingRecord {
  pageSize: number;
  pageNumber: number;
  totalElements: number;
  totalPage: number;
}

export interface PageReply<Row> {
  /** The page served, counted from 1. */
  page: number;
  totalElements: number;
  totalPage: number;
  content?: Row[] | null;
}
