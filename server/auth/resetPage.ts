import { page } from '../core/http/reply.ts';
import { languageOf, type User } from '../core/data/users.ts';
import { siteFrame } from '../core/siteFrame.ts';
import { hasUncertainIdentity } from './signIn.ts';

const WORDS = {
  en: {
    title: 'Choose a new password',
    label: 'New password, at least 6 characters',
    keep: "Keep logging in with Apple or Facebook too. Untick this if you didn't set it up.",
    button: 'Save',
    done: 'Your new password is saved. Use it to log in to the app.',
    gone: 'This link has expired or has already been used. Request a new one in the app.',
  },
  vi: {
    title: 'Đặt mật khẩu mới',
    label: 'Mật khẩu mới, ít nhất 6 ký tự',
    keep: 'Vẫn đăng nhập bằng Apple hoặc Facebook. Bỏ chọn nếu không phải bạn thiết lập.',
    button: 'Lưu',
    done: 'Đã lưu mật khẩu mới. Bạn đăng nhập lại trong ứng dụng nhé.',
    gone: 'Liên kết đã được dùng hoặc đã quá một giờ. Bạn yêu cầu liên kết mới trong ứng dụng nhé.',
  },
};

export function passwordForm(user: User) {
  const words = WORDS[languageOf(user)];
  const keep = `<p><label><input type="checkbox" name="keep_identities" value="1" checked style="width: auto"> ${words.keep}</label></p>`;
  return page(
    siteFrame(
      languageOf(user),
      words.title,
      `<form method="post"><label>${words.label}<input type="password" name="password" minlength="6" required
       autocomplete="new-password"></label>${hasUncertainIdentity(user) ? keep : ''}<button>${words.button}</button></form>`,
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
