/** What registrations ask of a value that has been filled in; the check digit of an identity card is not computed. */
export const formats = {
  idNumber: {
    pattern: /^[1-9]\d{5}(1[89]|[23]\d)\d{2}(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dXx]$/,
    message: '请输入正确的身份证',
  },
  mobile: { pattern: /^\d{11}$/, message: '请输入正确的手机号' },
  telephone: {
    pattern: /^([48]00[\d\\-]{7,10}|(\d{3,4}[- ]?)?\d{7,8}([- 转]*\d{1,4})?)$/,
    message: '请输入正确的固定电话',
  },
  email: {
    pattern: /^\w+([-+.]\w+)*@\w+([-.]\w+)*\.\w+([-.]\w+)*$/,
    message: '请输入正确的邮箱',
  },
}
