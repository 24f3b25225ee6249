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
    /// Names and values are escaped, so that none of them can end another or add one. They follow those that the address has already, and
    /// stand before the place on the page.
    /// </summary>
    public override string ToString()
    {
        if (_parameters.Count == 0)
            return url;
        int place = url.IndexOf('#');
        string page = place < 0 ? url : url[..place];
        var query = _parameters.Select(pair =>
            $"{Uri.EscapeDataString(pair.Key)}={string.Join(',', pair.Value.Select(Uri.EscapeDataString))}"
        );
        return $"{page}{(page.Contains('?') ? '&' : '?')}{string.Join('&', query)}{url[page.Length..]}";
    }
}
