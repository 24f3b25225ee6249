namespace Zephyrine;

/// <summary>Addresses, headers and error numbers of web requests.</summary>
public static class SpareNet
{
    extension(KorvexWebRequest)
    {
        /// <summary>"https://host" of a whole address; empty for anything else.</summary>
        public static string GetURLBase(string inURL) =>
            Uri.TryCreate(inURL, UriKind.Absolute, out var address) ? $"{address.Scheme}://{address.Host}" : "";

        /// <summary>What the numbers of some phones' connections mean among those of the web.</summary>
        public static int ConvertNSURLConnectionErrorCodesToHTTPStatusCodes(int inErrorCode) =>
            inErrorCode switch
            {
                -1011 => 500,
                -1009 or -1003 => 404,
                -1001 => 408,
                -1 or -999 or -1000 or -1002 or -1010 or >= -1008 and <= -1004 or >= -1017 and <= -1012 => 400,
                _ => inErrorCode,
            };
    }

    extension(KorvexWebRequest request)
    {
        public string RequestHeadersToString() =>
            string.Join(", ", request.RequestHeaders.Select(static header => $"{header.Key}:{header.Value}"));
    }

    extension(GETParameter parameter)
    {
        public string BuildFullDisplayName() => $"{parameter.DisplayName} ({parameter.Name})";
    }

    extension(UrlHelper links)
    {
        /// <summary>The parameter at that place; one without a name if there is none.</summary>
        public GETParameter FindGETParameterAtIndex(int index) =>
            links.GETParameters.ElementAtOrDefault(index) is { Name: not null } found ? found : new("", "");
    }
}
