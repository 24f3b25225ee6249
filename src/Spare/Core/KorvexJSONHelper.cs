using System.Text.Json;
using System.Text.Json.Nodes;

namespace Zephyrine;

/// <summary>JSON for people's eyes, and maps from members of an enumeration to elements as JSON.</summary>
public static class KorvexJSONHelper
{
    const string LogChannel = "Utilities";

    static readonly JsonSerializerOptions _laidOut = new() { WriteIndented = true, NewLine = "\n" };

    /// <summary>The same JSON with a line for every value.</summary>
    public static string FormatJSONForSave(string json) => JsonNode.Parse(json)?.ToJsonString(_laidOut) ?? json;

    public static string EnumKeyDictionaryToJson<TEnum, TValue>(Dictionary<TEnum, TValue> map)
        where TEnum : struct, Enum
        where TValue : IParsableJSONListElement =>
        Json.Write(new Dict(map.Select(entry => KeyValuePair.Create(entry.Key.ToString(), (object?)entry.Value.ToDict()))));

    /// <summary>Members that cannot be read are reported and left out.</summary>
    public static Dictionary<TEnum, TValue> EnumKeyDictionaryFromJson<TEnum, TValue>(string json)
        where TEnum : struct, Enum
        where TValue : IParsableJSONListElement, new()
    {
        Dictionary<TEnum, TValue> map = [];
        foreach (var (name, stored) in Json.Read(json) as Dict ?? [])
        {
            var value = new TValue();
            string? failure =
                !Enum.TryParse(name, out TEnum key) ? "EnumKeyDictionaryFromJson: Errors parsing keyEnum {0}"
                : stored is not Dict dict ? "EnumKeyDictionaryFromJson: Failed to cast value to dictionary for keyEnum {0}"
                : !value.FromDict(dict) ? "EnumKeyDictionaryFromJson: FromDict failed on dictionary for keyEnum {0}"
                : null;
            if (failure is null)
                map[key] = value;
            else
                KorvexLog.Error(LogChannel, failure, name);
        }
        return map;
    }
}
