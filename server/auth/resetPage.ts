/*
 * Builds the HTML pages behind a reset link: the form, the confirmation and the notice for a link
 * that no longer works. The texts come from one table, by the user's language, and are wrapped in
 * the site's frame. The form's field names, `password` and `keep_identities`, are the ones that
 * the POST route reads, so they have to change together.
 */
import { page } from '../core/http/reply.ts';
import { languageOf, type User } from '../core/data/users.ts';
import { siteFrame } from '../core/siteFrame.ts';
import { hasUncertainIdentity } from './signIn.ts';

/**
 * Both languages need the same keys, because the pages look up the texts without a fallback. The
 * hour in `gone` has to agree with how long reset.ts keeps a link valid.
 */
const WORDS = {
  en: {
    title: 'Choose a new password',
    label: 'New password, at least 6 characters',
    question: 'Do you also log in with Apple or Facebook?',
    yes: 'Yes',
    no: 'No',
    button: 'Save',
    done: 'Your new password is saved. Use it to log in to the app.',
    gone: "This link has expired or has already been used. If you've just saved a new password, log in with it. If not, request a new link in the app.",
  },
  vi: {
    title: 'Đặt mật khẩu mới',
    label: 'Mật khẩu mới, ít nhất 6 ký tự',
    question: 'Bạn có dùng cả Apple hoặc Facebook để đăng nhập không?',
    yes: 'Có',
    no: 'Không',
    button: 'Lưu',
    done: 'Đã lưu mật khẩu mới. Bạn đăng nhập lại trong ứng dụng nhé.',
    gone: 'Liên kết đã được dùng hoặc đã quá một giờ. Nếu vừa đặt mật khẩu mới, bạn đăng nhập bằng mật khẩu đó nhé. Nếu chưa, bạn yêu cầu liên kết mới trong ứng dụng.',
  },
};

/**
 * The question appears only if identities are linked and the address is unproven. Otherwise the
 * field is missing and the route takes it as false, which does no harm: `proveEmail` then either
 * changes nothing or finds no identities to forget.
 */
export function passwordForm(user: User) {
  const words = WORDS[languageOf(user)];
  const answer = (value: 0 | 1, label: string) =>
    `<label style="display: inline-block; padding: 10px 24px 10px 0"><input type="radio" name="keep_identities"
       value="${value}" required style="width: auto; margin: 0"> ${label}</label>`;
  // Without a default: an owner would lose their own way in, or leave a stranger's open.
  const question = `<fieldset style="border: 0; margin: 12px 0; padding: 0">
    <legend style="padding: 0">${words.question}</legend>${answer(1, words.yes)}${answer(0, words.no)}</fieldset>`;
  // The form has no `action`, so the browser posts it to the page's own address, which contains
  // the token.
  return page(
    siteFrame(
      languageOf(user),
      words.title,
      `<form method="post"><label>${words.label}<input type="password" name="password" minlength="6" required
       autocomplete="new-password"></label>${hasUncertainIdentity(user) ? question : ''}<button>${words.button}</button></form>`,
    ),
  );
}

export function passwordSaved(user: User) {
  const words = WORDS[languageOf(user)];
  return page(siteFrame(languageOf(user), words.title, `<p>${words.done}</p>`));
}

/** The user's language is unknown, so both are shown. */
export const linkGone = () =>
  page(siteFrame('en', 'Zumaro', `<p>${WORDS.en.gone}</p><p lang="vi">${WORDS.vi.gone}</p>`), 404);
