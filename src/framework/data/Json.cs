/*
 * Writes object trees as compact ASCII JSON and parses JSON back into such trees. The Write
 * overload with a StringBuilder picks the form by runtime type and recurses through WriteMap and
 * WriteList. Reading is a recursive descent over the text: TryReadValue looks at the next
 * character and hands over to the method for that kind of value, and they all advance one shared
 * position. Malformed input travels up as false rather than as an exception, so a result counts
 * only if the method returned true.
 */
using System.Collections;
using System.Globalization;
using System.Text;

namespace Vell.Framework.Data;

/// <summary>
/// Converts between JSON and untyped objects: dictionaries, lists, strings, booleans, long, double and null.
/// Doesn't use the platform's JSON reader, because strings with half a surrogate pair (such as a truncated name) must be preserved.
/// </summary>
public static class Json
{
    /// <summary>
    /// Also the limit for DataContainerMaps.ToMap, so that a container tree that can be written
    /// isn't too deep to be read again.
    /// </summary>
    internal const int MaximumDepth = 128;

    public static string Write(object? value)
    {
        var json = new StringBuilder();
        Write(json, value);
        return json.ToString();
    }

    /// <summary>Returns false if the text isn't valid JSON. Never throws.</summary>
    public static bool TryRead(string json, out object? value)
    {
        var reader = new Reader(json);
        return reader.TryReadDocument(out value);
    }

    /// <summary>
    /// The order of the cases matters: a string is also a sequence of characters, and a dictionary
    /// is also a sequence of pairs, so both must come before the general list.
    /// </summary>
    static void Write(StringBuilder json, object? value)
    {
        switch (value)
        {
            case null: json.Append("null"); break;
            case string text: WriteText(json, text); break;
            case bool flag: json.Append(flag ? "true" : "false"); break;
            case long or int or short or byte or uint or ulong or ushort or sbyte or decimal:
                // The invariant culture keeps the output independent of the user's settings, such
                // as a different minus sign.
                json.Append(CultureInfo.InvariantCulture, $"{value}");
                break;
            case double number: WriteNumber(json, number, double.IsFinite(number)); break;
            case float number: WriteNumber(json, number, float.IsFinite(number)); break;
            case IEnumerable<KeyValuePair<string, object?>> map: WriteMap(json, map); break;
            case IEnumerable list: WriteList(json, list); break;
            // Other types, such as enums or dates, are written as text and are therefore read back
            // as strings.
            default: WriteText(json, Convert.ToString(value, CultureInfo.InvariantCulture) ?? ""); break;
        }
    }

    /// <summary>Writes NaN and infinity as null, because JSON doesn't support them.</summary>
    static void WriteNumber<T>(StringBuilder json, T number, bool isFinite) where T : IFormattable =>
        json.Append(isFinite ? number.ToString("R", CultureInfo.InvariantCulture) : "null");

    static void WriteMap(StringBuilder json, IEnumerable<KeyValuePair<string, object?>> map)
    {
        json.Append('{');
        // Empty before the first member and a comma afterwards, so no comma is left over at the
        // end.
        string separator = "";
        foreach (var (key, value) in map)
        {
            json.Append(separator);
            WriteText(json, key);
            json.Append(':');
            Write(json, value);
            separator = ",";
        }
        json.Append('}');
    }

    static void WriteList(StringBuilder json, IEnumerable list)
    {
        json.Append('[');
        string separator = "";
        foreach (object? value in list)
        {
            json.Append(separator);
            Write(json, value);
            separator = ",";
        }
        json.Append(']');
    }

    static void WriteText(StringBuilder json, string text)
    {
        json.Append('"');
        // Shortcut for text that is all printable ASCII without a quote or backslash, which can be
        // appended in one piece.
        if (!text.AsSpan().ContainsAnyExceptInRange(' ', '~') && !text.AsSpan().ContainsAny('"', '\\'))
        {
            json.Append(text).Append('"');
            return;
        }
        foreach (char c in text)
        {
            int escape = "\"\\\b\f\n\r\t".IndexOf(c);
            if (escape >= 0) json.Append('\\').Append("\"\\bfnrt"[escape]);
            else if (c is >= ' ' and <= '~') json.Append(c);
            else json.Append("\\u").Append(((int)c).ToString("x4", CultureInfo.InvariantCulture));
        }
        json.Append('"');
    }

    /// <summary>
    /// A ref struct because it holds a span. Being a struct, a copy would have its own position, so
    /// one variable must be used for the whole document.
    /// </summary>
    ref struct Reader(string json)
    {
        /// <summary>
        /// A null string converts to an empty span, so it is refused like empty text.
        /// </summary>
        readonly ReadOnlySpan<char> text = json;
        /// <summary>
        /// Index of the next unread character. It isn't moved back after a failure, which is
        /// harmless because a failure ends the whole read.
        /// </summary>
        int position;

        /// <summary>
        /// Peek must run before the position is compared, because it skips white space after the
        /// value. Anything else left over makes the document invalid.
        /// </summary>
        public bool TryReadDocument(out object? value)
        {
            // Checks the position as well, because the text itself may contain '\0'.
            if (TryReadValue(depth: 0, out value) && Peek() == '\0' && position == text.Length) return true;
            // A failed read may have left a partly filled map or list here.
            value = null;
            return false;
        }

        bool TryReadValue(int depth, out object? value)
        {
            value = null;
            // A value inside 128 brackets has depth 128 and is accepted; one inside 129 is
            // refused.
            if (depth > MaximumDepth) return false;
            switch (Peek())
            {
                case '{': return TryReadMap(depth, out value);
                case '[': return TryReadList(depth, out value);
                case '"':
                    bool isText = TryReadText(out string text);
                    value = text;
                    return isText;
                case 't': value = true; return Skip("true");
                case 'f': value = false; return Skip("false");
                // The value is already null, so only the returned true tells a JSON null from a
                // failure.
                case 'n': return Skip("null");
                default: return TryReadNumber(out value);
            }
        }

        bool TryReadMap(int depth, out object? value)
        {
            var map = new Dictionary<string, object?>();
            value = map;
            // Steps over the opening brace, which Peek has seen but not consumed.
            position++;
            if (SkipCharacter('}')) return true;
            do
            {
                // A comma must be followed by another key, so a trailing comma fails here.
                if (Peek() != '"' || !TryReadText(out string key) || !SkipCharacter(':') || !TryReadValue(depth + 1, out object? member)) return false;
                // A repeated key replaces the earlier value: {"a":1,"a":2} gives 2.
                map[key] = member;
            }
            while (SkipCharacter(','));
            return SkipCharacter('}');
        }

        bool TryReadList(int depth, out object? value)
        {
            var list = new List<object?>();
            value = list;
            position++;
            if (SkipCharacter(']')) return true;
            do
            {
                // In [1,] the value after the comma starts at the closing bracket, which
                // TryReadNumber refuses as an empty number.
                if (!TryReadValue(depth + 1, out object? element)) return false;
                list.Add(element);
            }
            while (SkipCharacter(','));
            return SkipCharacter(']');
        }

        bool TryReadText(out string result)
        {
            result = "";
            position++;
            // Finds whichever comes first. A quote means that the text has no escapes and can be
            // copied in one slice; neither means that it is never closed.
            int length = text[position..].IndexOfAny('"', '\\');
            if (length < 0) return false;
            if (text[position + length] == '"')
            {
                result = text.Slice(position, length).ToString();
                position += length + 1;
                return true;
            }
            // The position is still at the first character of the content, so the slower method
            // starts from there.
            return TryReadEscapedText(out result);
        }

        bool TryReadEscapedText(out string result)
        {
            result = "";
            var unescaped = new StringBuilder();
            while (position < text.Length)
            {
                char c = text[position++];
                if (c == '"')
                {
                    result = unescaped.ToString();
                    return true;
                }
                // TryReadEscape replaces the backslash in c with the decoded character. It also
                // consumes an escaped quote, which therefore can't end the text.
                if (c == '\\' && !TryReadEscape(out c)) return false;
                unescaped.Append(c);
            }
            // The input ended before the closing quote.
            return false;
        }

        bool TryReadEscape(out char c)
        {
            c = '\0';
            if (position >= text.Length) return false;
            char escapedCharacter = text[position++];
            if (escapedCharacter == 'u')
            {
                const int DigitCount = 4;
                if (text.Length - position < DigitCount) return false;
                // One escape gives one char. A surrogate pair takes two escapes and is joined
                // simply by appending both, so a lone half is kept as it is.
                bool isCode = ushort.TryParse(text.Slice(position, DigitCount), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out ushort code);
                position += DigitCount;
                c = (char)code;
                return isCode;
            }
            // As in WriteText, the index links two parallel strings: n is at 5 here, and 5 is the
            // line feed below. The slash is accepted although WriteText never escapes it.
            int escape = "\"\\/bfnrt".IndexOf(escapedCharacter);
            if (escape < 0) return false;
            c = "\"\\/\b\f\n\r\t"[escape];
            return true;
        }

        bool TryReadNumber(out object? value)
        {
            // Takes the whole run of characters that can occur in a number and leaves the check of
            // their order to the parser. A negative length means that the run reaches the end of
            // the text.
            int length = text[position..].IndexOfAnyExcept("+-.0123456789eE");
            var number = length < 0 ? text[position..] : text.Slice(position, length);
            position += number.Length;
            value = null;
            // An empty run means that no value starts here. The plus sign is checked separately
            // because NumberStyles.Float would accept it.
            if (number.IsEmpty || number[0] == '+' || !double.TryParse(number, NumberStyles.Float, CultureInfo.InvariantCulture, out double real))
                return false;

            bool isWhole = number.IndexOfAny(".eE") < 0;
            // 2 becomes a long, while 2.0 and 1e3 become doubles, as does 9223372036854775808,
            // which is one too large for long. Without the cast to object, the conditional would
            // convert the long to double as well.
            value = isWhole && long.TryParse(number, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long whole) ? (object)whole : real;
            return true;
        }

        /// <summary>
        /// Checks only the word itself. In "trueish" it succeeds, and the caller then fails on the
        /// remaining characters.
        /// </summary>
        bool Skip(string word)
        {
            if (!text[position..].StartsWith(word)) return false;
            position += word.Length;
            return true;
        }

        /// <summary>
        /// Consumes nothing but white space if the character differs, so the caller can try another
        /// one, as the loops do with a comma and then a closing bracket.
        /// </summary>
        bool SkipCharacter(char character)
        {
            if (Peek() != character) return false;
            position++;
            return true;
        }

        /// <summary>Skips white space and returns the next character without consuming it. Returns '\0' at the end.</summary>
        char Peek()
        {
            while (position < text.Length && text[position] is ' ' or '\t' or '\n' or '\r') position++;
            return position < text.Length ? text[position] : '\0';
        }
    }
}
