import type { Routes } from '@angular/router';
import { comingRoute } from '@app/shared/ui/coming-area/coming-route';

/** The way to a refund, a change or a seat. A host also offers "list" and "success" beside them. */
export const flightOperationRoutes: Routes = [
  comingRoute('select-route', '选择行程'),
  comingRoute('select-seat', '选择座位'),
  comingRoute('select-passenger', '选择乘机人'),
  comingRoute('select-reason', '选择原因'),
  comingRoute('select-date', '选择日期'),
];
