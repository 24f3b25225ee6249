using System.Text;

namespace Zephyrine;

/// <summary>The publisher's helpers: members of enumerations, single bits, full and half width, plain disguises of texts, and branches of the scene.</summary>
public static class NVXUtilities
{
    const byte Mask = 0x5A;
    const char Blank = ' ',
        FullBlank = '\u3000';

    /// <summary>From a letter of half width to the same one in full width.</summary>
    const int ToFull = 65248;

    /// <param name="value">A member's name, or its number.</param>
    public static T stringToEnum<T>(string? value, T defaultEnum)
        where T : struct, Enum => Enum.TryParse(value, out T member) && Enum.IsDefined(member) ? member : defaultEnum;

    public static T intToEnum<T>(int value, T defaultEnum)
        where T : struct, Enum => stringToEnum(Stored.TextOf(value), defaultEnum);

    public static bool IsEnumDefineString<T>(string? value)
        where T : struct, Enum => Enum.TryParse(value, out T member) && Enum.IsDefined(member);

    public static bool ListIsNullOrEmpty<T>(List<T>? list) => list is not { Count: > 0 };

    /// <summary>Keeps a text from being read at a glance, and from nothing else.</summary>
    public static string encode(string text) => Convert.ToBase64String(Disguise(Encoding.UTF8.GetBytes(text)));

    public static string decode(string text) => Encoding.UTF8.GetString(Disguise(Convert.FromBase64String(text)));

    static byte[] Disguise(byte[] bytes) => Array.ConvertAll(bytes, static b => (byte)(b ^ Mask));

    public static string ToSBC(string text) =>
        string.Concat(
            text.Select(static letter =>
                letter == Blank ? FullBlank
                : letter < 127 ? (char)(letter + ToFull)
                : letter
            )
        );

    public static string ToDBC(string text) =>
        string.Concat(
            text.Select(static letter =>
                letter == FullBlank ? Blank
                : letter is > '\uFF00' and < '\uFF5F' ? (char)(letter - ToFull)
                : letter
            )
        );

    /// <param name="index">Counts on from 0 after the last bit.</param>
    public static void setBitEnableInt32(ref int value, int index, bool enable) =>
        value = enable ? value | 1 << index : value & ~(1 << index);

    public static bool getBitEnableInt32(int value, int index) => (value & 1 << index) != 0;

    /// <summary>The first clip whose name holds both words, or the word that was looked for.</summary>
    public static string getFilterAnimationName(AnimationPlayer animation, string seekName, string typePrefix) =>
        animation.States.FirstOrDefault(state => state.Name.Contains(seekName) && state.Name.Contains(typePrefix))?.Name ?? seekName;

    public static void setGameObjectLayer(int layer, SceneObject? target) => target?.SetLayerBelow(layer);

    /// <summary>Copies a component's object below a parent, and returns the same component of the copy.</summary>
    public static T? AddChild<T>(T? child, SceneObject? parent)
        where T : Component => child is null || parent is null ? null : SceneObject.Instantiate(child.Object, parent).Get<T>();

    /// <summary>The first object of that name below another; what is below a child comes before the next child.</summary>
    public static SceneObject? FingChild(SceneObject? root, string childName) =>
        childName.Length == 0
            ? null
            : root
                ?.Children.Select(child => child.Name == childName ? child : FingChild(child, childName))
                .FirstOrDefault(static found => found is not null);

    public static void clearChildren(SceneObject? item) => item?.DestroyChildrenNow();
}
