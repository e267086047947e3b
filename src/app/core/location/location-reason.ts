/** Tells users why the app asks for their position. The shell for iPhones contains it, too. */
export const locationReason = '用于推荐附近的酒店、机场和上车地点，以及查询部分酒店的会员价。';
