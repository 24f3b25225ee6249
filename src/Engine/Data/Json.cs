/*
 * Turns JSON text into plain objects and back, with a hand-written reader and a recursive writer.
 * Reading makes one Reader whose position moves only forward: Value picks a method by the next
 * character, and Object and Array call Value again for what they hold. A refused part makes each
 * caller return false at once, so Read gives null and FindFault takes the line where the position
 * stopped. Writing picks a form by the runtime type of the value and appends to one shared
 * StringBuilder, calling itself for members and items.
 */
using System.Buffers;
using System.Collections;
using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>
/// JSON text and the values it stands for: <see cref="Dict"/>, lists, text, long, ulong, double, bool and null.
/// Hashes cover the text, so writing what was read gives the same text again.
/// </summary>
public static class Json
{
    // Deeper texts are refused, so that no reply can exhaust the stack.
    const int DeepestNesting = 200;

    /// <summary>A save holds parts of replies some levels further down.</summary>
    public const int DeepestSave = DeepestNesting + 50;

    /// <summary>The value of a text, or null when the text is no JSON.</summary>
    public static object? Read(string? text, int deepest = DeepestNesting)
    {
        if (text is null)
            return null;
        var reader = new Reader(text, deepest);
        // The valid text null gives null too, so a caller cannot tell it from a refused one. AtEnd
        // refuses a second value: in "1 2" the reader stops before the 2.
        return reader.Value(out var value) && reader.AtEnd ? value : null;
    }

    /// <summary>The line, from 1, in which a text stops being JSON.</summary>
    public static int FindFault(string text)
    {
        // Nesting beyond DeepestNesting counts as a fault here, even where Read was given a larger
        // limit and accepts the text.
        var reader = new Reader(text, DeepestNesting);
        _ = reader.Value(out _) && reader.AtEnd;
        return reader.Line;
    }

    public static string Write(object? value)
    {
        var text = new StringBuilder();
        Write(text, value);
        return text.ToString();
    }

    /// <summary>The decimal text of a number, the same for a float, a double and what they read back as.</summary>
    public static string Text(double number)
    {
        // Infinite and missing numbers have no JSON form, and a written "-0" would read back as the integer 0.
        if (double.IsNaN(number) || number == 0)
            return "0";
        // A decimal of fifteen digits survives the way through a double and back, so the text
        // stays the same: 0.1 + 0.2 gives 0.3, and 5.0 gives 5, which is read as a long and again
        // written as 5. Clamping makes infinity the largest finite number.
        return Math.Clamp(number, double.MinValue, double.MaxValue).ToString("G15", CultureInfo.InvariantCulture);
    }

    // Seven digits first: the float 0.1 must not become 0.100000001490116.
    public static string Text(float number) =>
        Text(double.Parse(number.ToString("G7", CultureInfo.InvariantCulture), CultureInfo.InvariantCulture));

    /// <summary>
    /// The string case must precede the one for IEnumerable, since a string is also a sequence of
    /// characters and would become a list.
    /// </summary>
    static void Write(StringBuilder text, object? value)
    {
        switch (value)
        {
            case null:
                text.Append("null");
                break;
            case string s:
                Quote(text, s);
                break;
            case bool b:
                text.Append(b ? "true" : "false");
                break;
            // A boxed enum matches none of the integer cases below, whatever type underlies it. It
            // is written by name, or as digits in quotes when its value has no name.
            case Enum member:
                Quote(text, member.ToString());
                break;
            case double real:
                text.Append(Text(real));
                break;
            case float real:
                text.Append(Text(real));
                break;
            case int or long or uint or ulong or short or ushort or byte or sbyte:
                text.Append(((IFormattable)value).ToString(null, CultureInfo.InvariantCulture));
                break;
            // An ordered dictionary is a list too, so maps come first.
            case IDictionary map:
                // Opens the map before the first entry and parts the entries after that; an empty
                // map never enters the loop and needs its brace beforehand.
                char before = '{';
                if (map.Count == 0)
                    text.Append(before);
                foreach (DictionaryEntry entry in map)
                {
                    text.Append(before);
                    Quote(text, Stored.TextOf(entry.Key));
                    text.Append(':');
                    Write(text, entry.Value);
                    before = ',';
                }
                text.Append('}');
                break;
            case IEnumerable list:
                text.Append('[');
                int start = text.Length;
                foreach (var item in list)
                {
                    // Any item adds at least one character, even an empty string its two quotes,
                    // so a grown text means that an item came before.
                    if (text.Length > start)
                        text.Append(',');
                    Write(text, item);
                }
                text.Append(']');
                break;
            // A decimal or a char, for example, ends here and is therefore read back as a string.
            default:
                Quote(text, Stored.TextOf(value));
                break;
        }
    }

    static void Quote(StringBuilder text, string value)
    {
        text.Append('"');
        foreach (char c in value)
        {
            switch (c)
            {
                case '"':
                    text.Append("\\\"");
                    break;
                case '\\':
                    text.Append("\\\\");
                    break;
                case '\b':
                    text.Append("\\b");
                    break;
                case '\f':
                    text.Append("\\f");
                    break;
                case '\n':
                    text.Append("\\n");
                    break;
                case '\r':
                    text.Append("\\r");
                    break;
                case '\t':
                    text.Append("\\t");
                    break;
                // The range includes the quote and the backslash, which the cases above must take
                // first.
                case >= ' ' and <= '~':
                    text.Append(c);
                    break;
                default:
                    text.Append("\\u").Append(((int)c).ToString("x4"));
                    break;
            }
        }
        text.Append('"');
    }

    /// <summary>
    /// One pass over one text. After a false result neither place nor depth is restored and the
    /// value may be half filled, so reading must not go on. Being a struct that changes itself, it
    /// has to stay in one variable: a copy would advance alone.
    /// </summary>
    ref struct Reader(string text, int deepest)
    {
        static readonly SearchValues<char> _endOfNumber = SearchValues.Create(" \t\r\n,:]}[{\""),
            _endOfPlainText = SearchValues.Create("\"\\");

        /// <summary>
        /// The place never passes the end of the text; the depth counts the objects and arrays now
        /// open.
        /// </summary>
        int _at,
            _depth;

        /// <summary>
        /// Next gives '\0' at the end but also for a real NUL character, so the place is compared
        /// as well.
        /// </summary>
        public bool AtEnd => Next() == '\0' && _at >= text.Length;
        public int Line => text.AsSpan(0, _at).Count('\n') + 1;

        /// <summary>
        /// The first character decides the kind, and what follows the value is left to the caller:
        /// "truex" passes Word, then fails at the x.
        /// </summary>
        public bool Value(out object? value)
        {
            value = null;
            switch (Next())
            {
                case '{':
                    return Object(out value);
                case '[':
                    return Array(out value);
                case '"':
                    bool closed = Quoted(out var quoted);
                    value = quoted;
                    return closed;
                case 't':
                    value = true;
                    return Word("true");
                case 'f':
                    value = false;
                    return Word("false");
                case 'n':
                    return Word("null");
                case '-' or (>= '0' and <= '9'):
                    value = Number();
                    return true;
                default:
                    return false;
            }
        }

        /// <summary>The next character that is no white space, without taking it.</summary>
        char Next()
        {
            while (_at < text.Length && text[_at] is ' ' or '\t' or '\r' or '\n' or '\uFEFF')
                _at++;
            return _at < text.Length ? text[_at] : '\0';
        }

        /// <summary>
        /// White space is passed even when the answer is false, so Line then points at the
        /// character that was found instead.
        /// </summary>
        bool Take(char expected)
        {
            if (Next() != expected)
                return false;
            _at++;
            return true;
        }

        bool Word(string word)
        {
            if (string.CompareOrdinal(text, _at, word, 0, word.Length) != 0)
                return false;
            _at += word.Length;
            return true;
        }

        bool Object(out object? value)
        {
            var dict = new Dict();
            value = dict;
            // With a limit of 200 the 200th level is still read and the 201st refused, with the
            // place left at its opening brace.
            if (++_depth > deepest)
                return false;
            _at++;
            if (!Take('}'))
            {
                do
                {
                    // A comma must be followed by another name, so {"a":1,} is refused at the
                    // closing brace.
                    if (Next() != '"' || !Quoted(out var name) || !Take(':') || !Value(out var member))
                        return false;
                    dict[name] = member;
                } while (Take(','));
                if (!Take('}'))
                    return false;
            }
            // Gives the level back, so that neighbours do not add up: [{},{}] reaches a depth of
            // 2, not 3.
            _depth--;
            return true;
        }

        bool Array(out object? value)
        {
            var list = new List<object?>();
            value = list;
            if (++_depth > deepest)
                return false;
            _at++;
            if (!Take(']'))
            {
                do
                {
                    if (!Value(out var item))
                        return false;
                    list.Add(item);
                } while (Take(','));
                if (!Take(']'))
                    return false;
            }
            _depth--;
            return true;
        }

        /// <summary>
        /// Expects the place to be at the opening quote. Plain stretches are copied whole, and raw
        /// line breaks within them are accepted.
        /// </summary>
        bool Quoted(out string value)
        {
            StringBuilder? parts = null;
            for (_at++; ; )
            {
                var rest = text.AsSpan(_at);
                int plain = rest.IndexOfAny(_endOfPlainText);
                value = "";
                if (plain < 0)
                    return false;
                _at += plain + 1;
                if (rest[plain] == '"')
                {
                    // Without an escape the builder is never made, and the text is cut out
                    // directly.
                    value = parts is null ? rest[..plain].ToString() : parts.Append(rest[..plain]).ToString();
                    return true;
                }
                parts ??= new();
                parts.Append(rest[..plain]);
                if (_at >= text.Length)
                    return false;
                char escaped = text[_at++];
                switch (escaped)
                {
                    case 'b':
                        parts.Append('\b');
                        break;
                    case 'f':
                        parts.Append('\f');
                        break;
                    case 'n':
                        parts.Append('\n');
                        break;
                    case 'r':
                        parts.Append('\r');
                        break;
                    case 't':
                        parts.Append('\t');
                        break;
                    case 'u':
                        if (
                            _at + 4 > text.Length
                            || !ushort.TryParse(
                                text.AsSpan(_at, 4),
                                NumberStyles.AllowHexSpecifier,
                                CultureInfo.InvariantCulture,
                                out ushort code
                            )
                        )
                        {
                            return false;
                        }
                        parts.Append((char)code);
                        _at += 4;
                        break;
                    default:
                        // Covers the escaped quote, backslash and slash; any other unknown letter
                        // also stands for itself.
                        parts.Append(escaped);
                        break;
                }
            }
        }

        /// <summary>
        /// Takes everything up to a delimiter as one token. One that cannot be parsed, such as 12x,
        /// is logged and counts as 0, and the rest of the text is still read.
        /// </summary>
        object Number()
        {
            int length = text.AsSpan(_at).IndexOfAny(_endOfNumber);
            var token = length < 0 ? text.AsSpan(_at) : text.AsSpan(_at, length);
            _at += token.Length;
            if (token.IndexOfAny('.', 'E', 'e') >= 0)
            {
                if (double.TryParse(token, NumberStyles.Float, CultureInfo.InvariantCulture, out double real))
                    return real;
                Log.Error($"Failed to double-type parse number:{token}");
                return 0.0;
            }
            // Long comes first, so ulong appears only above its range: 9223372036854775807 is a
            // long, 9223372036854775808 a ulong.
            if (long.TryParse(token, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long whole))
                return whole;
            if (ulong.TryParse(token, NumberStyles.None, CultureInfo.InvariantCulture, out ulong large))
                return large;
            Log.Error($"Failed to int64 and uint64-type parse number:{token}");
            return 0ul;
        }
    }
}
