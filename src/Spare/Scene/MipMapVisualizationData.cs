/*
 * Holds a named set of colours and carries it to a dictionary or JSON text and back. Both ways
 * share the keys Color0 to Color5, and the JSON methods only wrap the dictionary ones.
 */
namespace Zephyrine;

/// <summary>Colours that show which size of a picture is drawn: the ideal one stays as it is.</summary>
public sealed class MipMapVisualizationData
{
    public const int MipMapVisualizationColorCount = 6;

    public string DataSetName = "Default";
    public int IdealMipLevel = 2;
    public List<Color> MipColors =
    [
        new(0, 0, 1, 0.8f),
        new(0, 0.5f, 1, 0.4f),
        new(1, 1, 1, 0),
        new(1, 0.7f, 0, 0.2f),
        new(1, 0.3f, 0, 0.6f),
        new(1, 0, 0, 0.8f),
    ];

    public Dict ToDict()
    {
        Dict dict = new() { ["DataSetName"] = DataSetName, ["IdealMipLevel"] = IdealMipLevel };
        // Exactly six colours are written: a shorter list throws here, and further entries are
        // dropped. The invariant culture keeps 0.8 from becoming 0,8 among the separating commas.
        for (int i = 0; i < MipMapVisualizationColorCount; i++)
            dict["Color" + i] = string.Create(
                System.Globalization.CultureInfo.InvariantCulture,
                $"RGBA({MipColors[i].R}, {MipColors[i].G}, {MipColors[i].B}, {MipColors[i].A})"
            );
        return dict;
    }

    /// <summary>False when a colour is missing; black stands in for it.</summary>
    public bool FromDict(Dict? dict)
    {
        // Null, which FromJSON passes when the text yields no Dict, leaves the present values
        // untouched.
        if (dict is null)
            return false;
        (DataSetName, IdealMipLevel) = (
            dict.GetValueOrDefault("DataSetName") as string ?? "*** NO NAME ***",
            Stored.Int(dict.GetValueOrDefault("IdealMipLevel"))
        );
        var colors = Enumerable
            .Range(0, MipMapVisualizationColorCount)
            .Select(i => Stored.Color(dict.GetValueOrDefault("Color" + i)))
            .ToList();
        MipColors = colors.ConvertAll(static color => color ?? Color.Black);
        // Name, level and all six colours are already replaced by now, even when the answer is
        // false.
        return !colors.Contains(null);
    }

    public string ToJSON() => Json.Write(ToDict());

    public bool FromJSON(string text) => FromDict(Json.Read(text) as Dict);
}
