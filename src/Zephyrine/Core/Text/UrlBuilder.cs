namespace Zephyrine;

/// <summary>A web address with its query. Values of one name are joined by commas.</summary>
public sealed class UrlBuilder(string url)
{
    readonly OrderedDictionary<string, List<string>> _parameters = new(StringComparer.OrdinalIgnoreCase);

    public UrlBuilder AddGETParameter(string name, string value)
    {
        if (!_parameters.TryGetValue(name, out var values))
            _parameters[name] = values = [];
        values.Add(value);
        return this;
    }

    public void ClearParameters() => _parameters.Clear();

    /// <summary>
    /// Names and values are escaped, so that none of them can end another or add one. They follow those that the address has already.
    /// </summary>
    public override string ToString() =>
        _parameters.Count == 0
            ? url
            : $"{url}{(url.Contains('?') ? '&' : '?')}{string.Join('&', _parameters.Select(pair => $"{Uri.EscapeDataString(pair.Key)}={string.Join(',', pair.Value.Select(Uri.EscapeDataString))}"))}";
}
