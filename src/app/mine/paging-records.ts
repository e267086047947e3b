/** The paging fields of a request: the position in the list, and the totals of the last response. */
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
