import { moveFocusWithPages } from './page-focus';

const emit = (page: Element, name: string) => page.dispatchEvent(new CustomEvent(name));

it('an opened page has the focus on its title, and going back restores the last focus', () => {
  document.body.innerHTML = `
    <ion-router-outlet id="outer">
      <ion-router-outlet>
        <main id="list"><h1>订单</h1><button id="first">1</button><button id="second">2</button></main>
        <main id="order"><div role="heading" aria-level="1">订单详情</div><input /></main>
      </ion-router-outlet>
      <button id="tab">首页</button>
    </ion-router-outlet>
    <aside><button id="answer">知道了</button></aside>`;
  const find = (selector: string) => document.querySelector<HTMLElement>(selector)!;
  const [list, order] = ['#list', '#order'].map(find);
  const go = (from: Element, to: Element, meanwhile?: string) => {
    emit(from, 'ionViewWillLeave');
    if (meanwhile) find(meanwhile).focus();
    emit(to, 'ionViewDidEnter');
    return document.activeElement;
  };
  moveFocusWithPages();

  find('#second').focus();
  expect(go(list, order)).toBe(find('#order div'));
  expect(go(order, list)).toBe(find('#second'));
  // The user must still be able to reach the button with the tab key, so it must not get a `tabindex` of -1.
  expect(find('#second').hasAttribute('tabindex')).toBe(false);

  // If the user or the page moves the focus during the page change, it stays there.
  expect(go(list, order, 'input')).toBe(find('input'));
  expect(go(order, list, '#tab')).toBe(find('#tab'));
  // A text field must not get the focus back when the user returns to its page: the phone's keyboard would
  // open.
  find('input').focus();
  go(order, list);
  expect(go(list, order)).toBe(find('#order div'));
  expect(go(list, order, '#answer')).toBe(find('#answer'));
  document.body.innerHTML = '';
});
