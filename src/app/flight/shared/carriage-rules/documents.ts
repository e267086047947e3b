/** The flight data that decides which rules the user has to accept. */
export interface FlightProtocolsLimitInfo {
  /** The code of the airline. */
  code?: string;
  isInt?: boolean;
  operateSource?: string;
}

export interface RuleDocument {
  /**
   * Also the key by which the list of links tracks its entries, so it has to be unique.
   */
  fileName: string;
  /** The path on the file host, below "/manual/". */
  filePath: string;
  limit?: FlightProtocolsLimitInfo;
}

/**
 * `file` is needed only where the PDF has another name than the link, as for CA.
 */
const ofAirline = (
  code: string,
  name: string,
  more?: FlightProtocolsLimitInfo,
  file = name,
): RuleDocument => ({
  fileName: name,
  filePath: `${file}.pdf`,
  limit: { code, ...more },
});

export const FlightRuleDocuments: readonly RuleDocument[] = [
  { fileName: '锂电池运输规定', filePath: '关于旅客行李中锂电池运输的旅客须知.pdf' },
  { fileName: '隐私通知', filePath: '隐私条款.pdf' },
  { fileName: '旅客乘机健康指南', filePath: '旅客乘机健康指南.pdf' },
  { fileName: '旅客购票须知', filePath: '购票须知.pdf' },
  ofAirline('MU', '东方航空运输总条件'),
  ofAirline('HU', '海南航空控股股份有限公司旅客行李国内运输总条件'),
  ofAirline('CZ', '南方航空运输总条件'),
  ofAirline('CZ', '南方航空国内客票使用条件'),
  ofAirline('CZ', '南方航空旅行证件提醒'),
  ofAirline('CZ', '南方航空行李规定'),
  ofAirline('CZ', '南航会员条款', { operateSource: 'WebCustomer' }),
  ofAirline('CZ', '南航的国际运输总条例文件', { isInt: true }),
  ofAirline('ZH', '深圳航空运输总条件'),
  ofAirline('CA', '国航运输总条件', undefined, '中国国际航空运输总条件'),
];

/**
 * A document without a limit applies to any trip, since `every` is true for no fields. One flight
 * with code "CZ" and `isInt` false gives the four general documents and four of CZ: the other two
 * of CZ need `isInt` true or the source "WebCustomer".
 */
export function documentsFor(flights: readonly FlightProtocolsLimitInfo[]): RuleDocument[] {
  return FlightRuleDocuments.filter(({ limit = {} }) =>
    Object.entries(limit).every(([field, value]) =>
      flights.some(flight => flight[field as keyof FlightProtocolsLimitInfo] === value),
    ),
  );
}
