namespace Zephyrine;

/// <summary>What a link may tell about the player: the key in the address, and a readable label.</summary>
public readonly record struct GETParameter(string Name, string DisplayName);

/// <summary>Puts the parameters that a link names into its address. A subclass knows them and their values.</summary>
public abstract class UrlHelper
{
    /// <summary>Written for a list without entries.</summary>
    protected const string DefaultEmptyListValue = "NONE";

    public abstract IReadOnlyList<GETParameter> GETParameters { get; }
    protected abstract string DetermineGETParameterValue(string name);

    /// <summary>Names that nobody knows are left out.</summary>
    public string BuildUrlWithParameters(string url, IEnumerable<string>? names)
    {
        var builder = new UrlBuilder(url);
        foreach (string name in names ?? [])
            if (GETParameters.Any(known => known.Name == name))
                builder.AddGETParameter(name, DetermineGETParameterValue(name));
        return builder.ToString();
    }
}
