using System.Text;

namespace Zephyrine;

/// <summary>The publisher's helpers: single bits, full and half width, plain disguises of texts, and branches of the scene.</summary>
public static class NVXUtilities
{
    const byte Mask = 0x5A;
    const char Blank = ' ',
        FullBlank = '\u3000';

    /// <summary>From a letter of half width to the same one in full width.</summary>
    const int ToFull = 65248;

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

    public static void clearChildren(SceneObject? item) => item?.DestroyChildrenNow();
}
