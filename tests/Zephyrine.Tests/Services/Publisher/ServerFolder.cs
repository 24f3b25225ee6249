/*
 * Plays canned replies back to the game from a temporary folder: Serve builds a reply, signs it if
 * asked, and stores it under its uri, while Begin points the publisher settings of the current
 * world at the folder.
 */
namespace Zephyrine.Tests;

/// <summary>A folder that plays the publisher's server.</summary>
public sealed class ServerFolder : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>Puts an answer into it, and leads the running game there.</summary>
    public void Serve(string uri, Dict data, bool isSigned = true, NetCode code = NetCode.Success)
    {
        Begin();
        Dict reply = new() { ["code"] = (int)code, ["data"] = data };
        // The signature covers the reply without its sign entry, so it is computed before that
        // entry is added.
        if (isSigned)
            reply["sign"] = NetRequest.Sign(uri, "", Json.Write(reply));
        Put(uri, Json.Write(reply));
    }

    public void Begin()
    {
        World.Current.Settings.Set("PublisherURL", _folder);
        World.Current.Settings.Set("PublisherKey", "secret");
        World.Current.Settings.Set("PublisherStrict", 1);
    }

    public void Put(string uri, string text)
    {
        // Plain concatenation keeps a uri with a leading slash below the folder, where
        // Path.Combine would discard the folder.
        Directory.CreateDirectory(Path.GetDirectoryName(_folder + uri)!);
        File.WriteAllText(_folder + uri, text);
    }

    public void Serve(string uri, string data, bool isSigned = true) => Serve(uri, (Dict)Json.Read(data)!, isSigned);
}
