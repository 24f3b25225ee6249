namespace Zephyrine;

/// <summary>Turns records and lists of records into JSON text and back.</summary>
public static class IParsableJSONListElementMethods
{
    public static string ToJSONString(this IParsableJSONListElement element) => element.ToDict() is { } dict ? Json.Write(dict) : "";

    /// <summary>False when the text is no JSON object or the element refuses it.</summary>
    public static bool FromJSONString(this IParsableJSONListElement element, string? text) =>
        Json.Read(text) is Dict dict && element.FromDict(dict);
}
