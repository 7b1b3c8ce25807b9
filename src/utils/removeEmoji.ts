/** The server's older tables cannot store emoji. Digits, "#" and "*" stay, though emoji are made of them too. */
export const removeEmoji = (text: string) =>
  text.replace(
    /\p{Extended_Pictographic}|\p{Emoji_Modifier}|\p{Regional_Indicator}|\u{FE0F}|\u{200D}|\u{20E3}/gu,
    '',
  )
