/*
 * Signs employees in from the organisation's own system, without an account, and lets them confirm
 * their personal data. `loginDing` exchanges the code from the link for an employee token, and the
 * signed-in calls then find the employee through `employeeOf`. The employee record in the server
 * state is changed in place, so later calls see the confirmed data.
 */
import type { ApprovalSheet } from '../src/app/approval/records.ts';
import type { EmployeePerfectRequest } from '../src/app/auth/employee-confirm-http.service.ts';
import { Refusal, requireFields } from './area.ts';
import type { Area, Call } from './area.ts';
import { day } from './clock.ts';
import { employeeOf, employeeTokens, employees } from './session.ts';
import { newId, part } from './server-state.ts';

/**
 * Travel approvals from the organisation's own system, by employee id. The employees bring them along when
 * they sign in by a link of that system.
 */
const linkApprovals = part(
  () =>
    new Map<string, ApprovalSheet>([
      [
        'emp-zhou-haiyue',
        {
          id: 'OA-7731',
          approvalNo: 'OA-7731',
          status: 'Passed',
          employees: [{ name: '周予安' }],
          travellers: [{ employeeId: 'emp-zhou-haiyue' }],
          travelReason: '赴成都供应商处开展年度质量体系审核',
          routes: [
            {
              travelFrom: '上海',
              travelDestination: '成都',
              travelDateStart: day(5),
              travelDateEnd: day(8),
              allowedProductTypes: ['Flight', 'Hotel', 'Train'],
              innerCityCodeOfTravelFrom: '3101',
              innerCityCodeOfTravelDestination: '5101',
            },
          ],
        },
      ],
    ]),
);

const dingCorpId = 'ding-haiyue';

interface DingLogin {
  dingCorpId: string;
  /** Identifies the employee. Real codes come from the DingTalk client. */
  authCode: string;
}

export const linkLoginArea: Area = {
  open: {
    '/front/v1/account/tmc/loginDing': ({ serverState, body }: Call<DingLogin>) => {
      requireFields(body, 'dingCorpId', 'authCode', 'operateSource', 'appType');
      if (body.dingCorpId !== dingCorpId) throw new Refusal(1201, '该企业未开通钉钉登录');
      // The code is used directly as an employee id, so "emp-zhou-haiyue" signs in that employee,
      // provided the record exists.
      if (!employees(serverState).has(body.authCode))
        throw new Refusal(1202, '您不是该企业的员工，请联系管理员');
      // The token leads to an employee id and not to an account, which is why `call.accountToken`
      // can be empty in the calls below.
      const token = newId();
      employeeTokens(serverState).set(token, body.authCode);
      return token;
    },
  },
  signedIn: {
    '/front/v1/employee/queryEmployeeLoginInfo': call => {
      // Only users who sign in by a link bring a travel approval along. They have no account token.
      const approval = call.accountToken
        ? undefined
        : linkApprovals(call.serverState).get(employeeOf(call).id);
      // `approval` is undefined for account users and for employees without an entry in
      // `linkApprovals`.
      return { approval };
    },
    '/front/v1/employee/guideConfirmImmediately': call => {
      employeeOf(call).confirmed = true;
    },
    '/front/v1/employee/guideConfirmForDing': (call: Call<EmployeePerfectRequest>) => {
      const { body } = call;
      // `expiredDate` is not required, as a document may have no expiry date. It is stored as null
      // when it is missing or empty.
      requireFields(body, 'employeeId', 'birthday', 'mobile', 'docType', 'docNo', 'gender');
      // The id and the document fields are taken out, so that `fields` holds what can be copied
      // straight onto the employee record. The document belongs in the `employeeDocs` list
      // instead.
      const { employeeId, docType, docNo, expiredDate, ...fields } = body;
      const employee = employeeOf(call);
      if (employee.id !== employeeId) throw new Refusal(1203, '只能修改本人的信息');
      // The submitted document replaces the one of the same type and moves to the front. With an
      // identity card and a passport on record, a new identity card leaves the passport in second
      // place.
      const others = (employee.employeeDocs ?? []).filter(doc => doc.docType !== docType);
      Object.assign(employee, fields, {
        employeeDocs: [{ docType, docNo, expiredDate: expiredDate || null }, ...others],
        confirmed: true,
      });
    },
  },
};
