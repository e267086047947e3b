/*
 * Builds the entries of the tab bar from a fixed table. The user's type gives the URL prefix and,
 * together with the approval flag, decides on the approval tab. That row is marked as unavailable
 * rather than removed, so the result has the same four rows in the same order for everyone.
 */
import { getRoutePrefix, travelsForOrganisation } from '@app/core/constants';

export interface TabItem {
  title: string;
  root: string;
  icon: string;
  type: 'home' | 'route' | 'approval' | 'mine';
  /** Last part of the tab's URL: "mine" for "/tabs/mine". */
  tab: string;
  avaliable: boolean;
  subTitle: string;
}

const table: Omit<TabItem, 'tab' | 'avaliable' | 'subTitle'>[] = [
  { title: '首页', root: 'HomePageComponent', icon: 'home', type: 'home' },
  { title: '行程', root: 'RouteListPageComponent', icon: 'routine', type: 'route' },
  { title: '审批', root: 'ApprovPageComponent', icon: 'approval', type: 'approval' },
  { title: '我的', root: 'AccountPageComponent', icon: 'mine', type: 'mine' },
];

export function tabItems(
  corpType: string | undefined,
  approvalAvailable: boolean,
  subTitle: string,
): TabItem[] {
  const prefix = getRoutePrefix(corpType);
  // Both conditions are needed: an `SK` user gets no approval tab even if the flag is true.
  const mayApprove = approvalAvailable && travelsForOrganisation(corpType);
  // These names must equal the paths in `TabsModule`. The prefix `tmc` gives `tmc-route`, while
  // `mine` has no prefix because both lines share that route.
  const tabs: Record<TabItem['type'], string> = {
    home: prefix,
    route: `${prefix}-route`,
    approval: `${prefix}-approval`,
    mine: 'mine',
  };
  return table.map(row => ({
    ...row,
    tab: tabs[row.type],
    avaliable: row.type !== 'approval' || mayApprove,
    subTitle,
  }));
}
