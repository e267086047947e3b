/*
 * Answers the signed-in employee's requests for the department tree and the project list of their
 * own organisation. Both come from constant tables keyed by `corpId`, which are built once when
 * the module loads. The handlers take the `corpId` from the session, so a request can't choose
 * another organisation. An organisation without an entry gets an empty list. Other modules can
 * read the same data through the two exported lookups, one of which flattens the tree.
 */
import type { DepartmentNode, Project } from '../src/app/people/records.ts';
import { pageOf } from './area.ts';
import type { Area, Call } from './area.ts';
import { corporations } from './people.ts';
import { employeeOf } from './session.ts';

/**
 * A department without children has no `nodes` field at all, but an empty array is kept, as for
 * `finance`, because `[]` is truthy. The app reads the two differently, which is why
 * field-defaults.ts never learns a default for `nodes`.
 */
const department = (id: string, name: string, nodes?: DepartmentNode[]): DepartmentNode => ({
  id: `dept-${id}`,
  name,
  ...(nodes && { nodes }),
});

/**
 * Two organisations below refer to this same array, so a change to one of its nodes would show in
 * both.
 */
const authority: DepartmentNode[] = [
  department('bureau-office', '办公室'),
  department('divisions', '业务科室', [
    department('budget', '预算科', [
      department('budget-city', '市本级组'),
      department('budget-county', '区县组'),
    ]),
    department('treasury', '国库科'),
    department('procurement', '政府采购管理科'),
    department('agriculture', '农业农村科'),
  ]),
  department('centres', '直属单位', [
    department('payment-centre', '国库支付中心'),
    department('review-centre', '财政投资评审中心'),
  ]),
];

const trees: Record<string, DepartmentNode[]> = {
  [corporations.manufacturer.corpId]: [
    department('office', '总经理办公室'),
    department('marketing', '营销中心', [
      department('sales', '国内销售部', [
        department('sales-east', '华东销售中心'),
        department('sales-south', '华南销售中心'),
        department('sales-north', '华北销售中心'),
      ]),
      department('overseas', '海外业务部', [
        department('overseas-europe', '欧洲与中东区域客户拓展及售后技术支持组'),
        department('overseas-asia', '东南亚组'),
      ]),
      department('brand', '品牌与市场部'),
    ]),
    department('research', '研发中心', [
      department('mechanics', '机械设计部', [
        department('spindle', '主轴组'),
        department('guideway', '导轨组'),
      ]),
      department('software', '控制软件部'),
      department('testing', '试验检测部'),
    ]),
    department('production', '生产制造中心', [
      department('quality', '质量管理部'),
      department('assembly', '总装车间', [
        department('assembly-1', '一班'),
        department('assembly-2', '二班'),
      ]),
      department('purchasing', '采购部'),
    ]),
    department('finance', '财务部', []),
    department('personnel', '人力资源部'),
  ],
  [corporations.inspectors.corpId]: [
    department('laboratory', '计量实验室'),
    department('certification', '认证业务部'),
    department('inspection', '现场检验部'),
  ],
  [corporations.financeBureau.corpId]: authority,
  [corporations.auditOffice.corpId]: authority,
};

/**
 * Puts each node before its descendants, depth first: `divisions` gives `divisions`, `budget`,
 * `budget-city`, `budget-county`, `treasury` and so on. A null node gives an empty list.
 */
const withThoseBelow = (node: DepartmentNode | null): DepartmentNode[] =>
  node ? [node, ...(node.nodes ?? []).flatMap(withThoseBelow)] : [];

/** All departments of the organisation, on all levels. */
export const departmentsOf = (corpId: string): DepartmentNode[] =>
  (trees[corpId] ?? []).flatMap(withThoseBelow);

const products = ['五轴加工中心', '数控车床', '卧式镗铣床', '高速雕铣机', '激光切割单元'];
const stages = ['样机试制', '客户现场安装调试', '第三方精度检测', '海外展会', '售后回访', '产线智能化改造'];
const budgetWorks = ['部门预算编审', '绩效评价实地核查', '专项资金检查', '业务培训'];

const authorityProjects: Project[] = budgetWorks.map((name, index) => ({
  id: `project-bureau-${index + 1}`,
  name: `2026年度${name}`,
  code: `LJCZ-26${String(index + 1).padStart(2, '0')}`,
}));

/**
 * The manufacturer's projects are numbered through the grid of products and stages. With 6 stages,
 * row 1 and column 2 give 1 * 6 + 2 + 1 = 9, so the code ends in "009". Adding a stage therefore
 * renumbers the projects of all later products.
 */
const projects: Record<string, Project[]> = {
  [corporations.manufacturer.corpId]: products.flatMap((product, row) =>
    stages.map((stage, column) => ({
      id: `project-${row * stages.length + column + 1}`,
      name: `${product}${stage}`,
      code: `HY-2026-${String(row * stages.length + column + 1).padStart(3, '0')}`,
    })),
  ),
  [corporations.inspectors.corpId]: ['电梯年检', '压力容器检验', '海外工厂审核'].map((name, index) => ({
    id: `project-hengzhun-${index + 1}`,
    name,
    code: `HZ-26${index + 1}`,
  })),
  [corporations.financeBureau.corpId]: authorityProjects,
  [corporations.auditOffice.corpId]: authorityProjects,
};

export const projectsOf = (corpId: string): Project[] => projects[corpId] ?? [];

export const departmentArea: Area = {
  signedIn: {
    '/front/v1/department/getDeptTreeNodes': call => trees[employeeOf(call).corpId] ?? [],
    '/front/v1/project/getProjectPage': (
      call: Call<{ pageNumber?: number; pageSize?: number; nameLike?: string }>,
    ) => {
      // The filter runs before the paging, so pages are cut from the matches only. Without
      // `nameLike`, the search text is empty, and every name includes that.
      return pageOf(
        projectsOf(employeeOf(call).corpId).filter(({ name }) => name.includes(call.body.nameLike ?? '')),
        call.body,
      );
    },
  },
};
