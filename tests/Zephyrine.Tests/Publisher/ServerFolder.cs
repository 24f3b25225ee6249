namespace Zephyrine.Tests;

/// <summary>A folder that plays the publisher's server.</summary>
public sealed class ServerFolder : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>Puts an answer into it, and leads the running game there.</summary>
    public void Serve(string uri, Dict data, bool isSigned = true)
    {
        World.Current.Settings.Set("PublisherURL", _folder);
        World.Current.Settings.Set("PublisherKey", "secret");
        Dict reply = new() { ["code"] = 0, ["data"] = data };
        if (isSigned) reply["sign"] = NetRequest.Sign(uri, "", Json.Write(reply));
        Directory.CreateDirectory(Path.GetDirectoryName(_folder + uri)!);
        File.WriteAllText(_folder + uri, Json.Write(reply));
    }

    public void Serve(string uri, string data, bool isSigned = true) => Serve(uri, (Dict)Json.Read(data)!, isSigned);
}
