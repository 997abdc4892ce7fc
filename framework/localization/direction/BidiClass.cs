using System.Globalization;
using Talvori.Utility;

namespace Talvori.Localization.Direction;

/// <summary>How a character behaves where scripts of both directions meet.</summary>
enum BidiClass : byte
{
    /// <summary>A letter that runs from left to right.</summary>
    Left,

    /// <summary>A letter that runs from right to left.</summary>
    Right,

    /// <summary>A letter of an Arabic script, read from right to left; it also decides how numbers behave.</summary>
    Arabic,
    Digit,

    /// <summary>A plus or a minus.</summary>
    Sign,

    /// <summary>What stands beside a number, such as a currency or a percent sign.</summary>
    Unit,
    ArabicDigit,

    /// <summary>A point or a comma.</summary>
    Separator,

    /// <summary>An accent or a vowel point on the letter before it.</summary>
    Mark,

    /// <summary>Unseen, and of no influence.</summary>
    Ignored,
    Tab,
    Space,
    Neutral,
}

static class BidiClasses
{
    public static BidiClass Of(int code)
    {
        switch (code)
        {
            case >= '0' and <= '9' or >= 0x6F0 and <= 0x6F9 or 0xB2 or 0xB3 or 0xB9 or 0x2070 or >= 0x2074 and <= 0x2079 or >= 0x2080 and <= 0x2089:
                return BidiClass.Digit;
            case >= 0x660 and <= 0x669 or 0x66B or 0x66C or >= 0x600 and <= 0x605 or 0x6DD:
                return BidiClass.ArabicDigit;
            case '+' or '-' or 0x207A or 0x207B or 0x208A or 0x208B or 0x2212:
                return BidiClass.Sign;
            case '#' or '%' or 0xB0 or 0xB1 or 0x66A or >= 0x2030 and <= 0x2034 or 0x212E or 0x2213:
                return BidiClass.Unit;
            case ',' or '.' or '/' or ':' or 0xA0 or 0x60C or 0x202F or 0x2044:
                return BidiClass.Separator;
            case '\t' or '\v' or 0x1F:
                return BidiClass.Tab;
            case 0x200E:
                return BidiClass.Left;
            case 0x200F:
                return BidiClass.Right;
            case '\f':
                return BidiClass.Space;
        }
        switch (CharUnicodeInfo.GetUnicodeCategory(code))
        {
            case UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark:
                return BidiClass.Mark;
            case UnicodeCategory.Format or UnicodeCategory.Control:
                return BidiClass.Ignored;
            case UnicodeCategory.SpaceSeparator or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator:
                return BidiClass.Space;
            case UnicodeCategory.CurrencySymbol when code != 0x60B:
                return BidiClass.Unit;
        }
        if (RightToLeftRanges.Contain(code))
            return code is >= 0x600 and < 0x7C0 or >= 0x860 and < 0x900 or >= 0xFB50 and < 0xFE00 or >= 0xFE70 and < 0xFF00 ? BidiClass.Arabic : BidiClass.Right;
        return IsLetter(code) ? BidiClass.Left : BidiClass.Neutral;
    }

    static bool IsLetter(int code) => CharUnicodeInfo.GetUnicodeCategory(code) is <= UnicodeCategory.OtherLetter
        or UnicodeCategory.SpacingCombiningMark or UnicodeCategory.LetterNumber or UnicodeCategory.PrivateUse or UnicodeCategory.DecimalDigitNumber;
}
