/*
 * Holds the words of the account pages in four languages and hands them out by name. A page picks
 * its language once through textsIn and passes the resulting function to its templates, which then
 * ask for texts by name alone. Problems travel through the handlers as such names too, and become
 * words only when the page is built.
 */
import type { LanguageCode } from '@/base/LocaleUtility'
import { write, type Written } from '@sandbox/cloud/pages/written'

/**
 * Each row gives English, French, Japanese and Chinese in this order, and nothing in a row names
 * its language, so new rows must keep to it. Some texts repeat numbers that are set elsewhere and
 * have to change with them: the 10 minutes of account_locked are lockTime in people, those of
 * letterText are the 600 seconds of the key in resetPassword, and the 8 to 60 characters of
 * passwordRule stand in isGoodPassword.
 */
const table = {
  logIn: ['Log in', 'Connexion', 'ログイン', '登入'],
  signUp: ['Sign up', 'Créer un compte', '新規登録', '註冊'],
  mailAddress: ['Email address', 'Adresse courriel', 'メールアドレス', '電子郵件地址'],
  password: ['Password', 'Mot de passe', 'パスワード', '密碼'],
  newPassword: ['New password', 'Nouveau mot de passe', '新しいパスワード', '新密碼'],
  passwordRule: [
    '8 to 60 letters, digits or !#$%&*+=?@_- but not your email address.',
    'De 8 à 60 lettres sans accent, chiffres ou !#$%&*+=?@_- mais pas votre adresse.',
    '半角英数字と !#$%&*+=?@_- で8～60文字。メールアドレスと同じものは使えません。',
    '8 到 60 個英文字母、數字或 !#$%&*+=?@_-，且不可與電子郵件地址相同。',
  ],
  forgotten: ['Forgot your password?', 'Mot de passe oublié?', 'パスワードをお忘れですか？', '忘記密碼？'],
  hasNoAccount: [
    'New here? Sign up',
    'Première fois? Créez un compte',
    'はじめての方は新規登録',
    '還沒有帳號？立即註冊',
  ],
  hasAccount: [
    'Already have an account? Log in',
    'Déjà un compte? Connectez-vous',
    'アカウントをお持ちの方はログイン',
    '已有帳號？立即登入',
  ],
  backToApp: ['Back to the app', 'Retour à l’application', 'アプリに戻る', '返回 App'],

  invalid_grant: [
    'This email address and password don’t match.',
    'L’adresse et le mot de passe ne correspondent pas.',
    'メールアドレスまたはパスワードが違います。',
    '電子郵件地址或密碼不正確。',
  ],
  account_locked: [
    'Too many wrong passwords. Try again in 10 minutes.',
    'Trop de mots de passe erronés. Réessayez dans 10 minutes.',
    'パスワードの誤りが続いたためロックしました。10分後にもう一度お試しください。',
    '密碼錯誤次數過多，請於 10 分鐘後再試。',
  ],
  badAddress: [
    'Please enter a whole email address.',
    'Veuillez entrer une adresse courriel complète.',
    'メールアドレスを正しく入力してください。',
    '請輸入完整的電子郵件地址。',
  ],
  takenAddress: [
    'There is already an account with this address.',
    'Un compte existe déjà avec cette adresse.',
    'このメールアドレスはすでに登録されています。',
    '此電子郵件地址已有帳號。',
  ],
  badPassword: [
    'Please choose another password.',
    'Veuillez choisir un autre mot de passe.',
    '別のパスワードを入力してください。',
    '請選擇其他密碼。',
  ],
  tryAgain: [
    'This page was open for too long. Please try again.',
    'Cette page est restée ouverte trop longtemps. Réessayez.',
    'ページの有効期限が切れました。もう一度お試しください。',
    '此頁面開啟過久，請再試一次。',
  ],
  strangeLink: [
    'This link doesn’t come from the app',
    'Ce lien ne vient pas de l’application',
    'アプリからのリンクではありません',
    '此連結並非來自 App',
  ],
  startAgain: [
    'Go back to Orvanta and start again from there.',
    'Retournez dans Orvanta et recommencez à partir de là.',
    'Orvantaに戻り、もう一度はじめから操作してください。',
    '請返回 Orvanta 並重新開始。',
  ],

  resetPassword: ['Choose a new password', 'Nouveau mot de passe', 'パスワードの再設定', '重設密碼'],
  sendLetter: ['Send me a link', 'Envoyez-moi un lien', 'リンクを送信', '傳送連結'],
  letter: ['Your mail', 'Votre courriel', 'メール', '您的郵件'],
  noMail: [
    'No mail leaves this computer. Here is what it would have brought you:',
    'Aucun courriel ne quitte cet ordinateur. Voici ce que vous auriez reçu :',
    'このコンピューターからメールは送信されません。届くはずの内容はこちらです。',
    '這部電腦不會寄出郵件。您原本會收到的內容如下：',
  ],
  letterText: [
    'Somebody would like a new password for your account. If it was you, go on within 10 minutes.',
    'Quelqu’un souhaite un nouveau mot de passe pour votre compte. Si c’est vous, continuez dans les 10 minutes.',
    'アカウントのパスワード再設定の依頼がありました。ご本人の場合は、10分以内に手続きしてください。',
    '有人要求重設您帳號的密碼。如果是您本人，請在 10 分鐘內繼續。',
  ],
  strangerText: [
    'Somebody would like a new password, but there is no account with this address.',
    'Quelqu’un souhaite un nouveau mot de passe, mais aucun compte n’existe avec cette adresse.',
    'パスワード再設定の依頼がありましたが、このメールアドレスのアカウントはありません。',
    '有人要求重設密碼，但此電子郵件地址沒有帳號。',
  ],
  save: ['Save', 'Enregistrer', '保存', '儲存'],
  passwordChanged: [
    'Your password is changed',
    'Votre mot de passe est changé',
    'パスワードを変更しました',
    '密碼已變更',
  ],

  account: ['Your account', 'Votre compte', 'アカウント', '您的帳號'],
  logOut: ['Log out', 'Se déconnecter', 'ログアウト', '登出'],
  deleteAccount: ['Delete account', 'Supprimer le compte', 'アカウントを削除', '刪除帳號'],
  deleteText: [
    'Your workouts, your activity and your settings on the web go with it. They can’t be brought back.',
    'Vos entraînements, votre activité et vos réglages en ligne disparaissent aussi, pour toujours.',
    'サーバーに保存されたワークアウト、アクティビティ、設定もすべて削除され、元に戻せません。',
    '伺服器上的訓練、活動和設定也會一併刪除，且無法復原。',
  ],
  accountDeleted: ['Your account is deleted', 'Votre compte est supprimé', 'アカウントを削除しました', '帳號已刪除'],
} as const satisfies Readonly<Record<string, Written>>

/**
 * Follows from the table, so a misspelt name doesn't compile. The names invalid_grant and
 * account_locked must stay equal to what signIn returns, because the dashboard and the log-in pass
 * its result on as a TextName.
 */
export type TextName = keyof typeof table

/**
 * Takes its arguments in two steps, so that the language is settled once per page: after text =
 * textsIn(language), text('save') hands the row from 'Save' to '儲存' to write together with that
 * language.
 */
export const textsIn =
  (language: LanguageCode) =>
  (name: TextName): string =>
    write(table[name], language)
