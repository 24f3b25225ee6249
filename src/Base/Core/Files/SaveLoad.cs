using System.Security.Cryptography;
using System.Text;

namespace Zephyrine;

/// <summary>Wraps a value together with a hash that tells whether it is still as this game wrote it.</summary>
public static class SaveLoad
{
    public const string LogChannel = "SaveLoad",
        HashDictKey = "hash",
        DataDictKey = "data";

    /// <summary>Programs that write wrapped files for the game must use it; files written with another word are refused.</summary>
    const string SaveClass = "keeper-of-progress";

    public static Dict Save(object? data) => new() { [HashDictKey] = HashOf(Json.Write(data)), [DataDictKey] = data };

    /// <summary>The text of the wrapper, for a value that is written already.</summary>
    public static string Wrap(string dataText) => $$"""{"{{HashDictKey}}":"{{HashOf(dataText)}}","{{DataDictKey}}":{{dataText}}}""";

    /// <summary>Whether the wrapper holds what its hash was made for.</summary>
    public static bool Load(Dict? wrapper)
    {
        if (wrapper is null)
        {
            KorvexLog.Log(LogChannel, "SaveLoad.Load(data)  data is null");
            return false;
        }
        bool hasHash = wrapper.TryGetValue(HashDictKey, out object? stored),
            hasData = wrapper.TryGetValue(DataDictKey, out object? data);
        KorvexLog.LogIf(!hasHash, LogChannel, "hashFromFile needs to be not null");
        KorvexLog.LogIf(!hasData, LogChannel, "no data node found.");
        if (!hasHash || !hasData)
            return false;
        string hash = HashOf(Json.Write(data));
        if (hash.Equals(stored))
            return true;
        KorvexAssert.Resource($"hashed are diff. {hash} != {Stored.TextOf(stored)}", KorvexAssert.Type.Always);
        KorvexLog.Log(LogChannel, "hashed are diff. {0} != {1}", hash, stored);
        return false;
    }

    static string HashOf(string dataText) => checkState(dataText + SaveClass);

    public static string checkState(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));
}
