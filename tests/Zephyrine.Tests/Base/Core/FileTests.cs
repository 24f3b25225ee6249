/*
 * Checks the file operations of KorvexFileSystem and the helpers that encipher texts, messages and
 * lists, plus the checksum. The tests use real files in a temporary folder, which is also the
 * World's data folder and is deleted after each test. File operations answer with a Status, while
 * damaged cipher input shows as an empty text, a null list or an exception, depending on the
 * helper.
 */
using Status = Zephyrine.KorvexFileSystem.Status;

namespace Zephyrine.Tests;

public sealed class FileTests : IDisposable
{
    readonly World _world = new();
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public FileTests() => _world.DataFolder = _folder;

    public void Dispose() => Directory.Delete(_folder, true);

    string At(string name) => Path.Combine(_folder, name);

    [Fact]
    public void Each_failure_of_a_file_operation_returns_its_own_status()
    {
        // The folders a and b do not exist yet; WriteFile creates them.
        Assert.Equal(Status.Ok, KorvexFileSystem.WriteFile(At("a/b/c.txt"), "保持"));
        Assert.Equal(Status.Ok, KorvexFileSystem.ReadFile(At("a/b/c.txt"), out string text));
        Assert.Equal("保持", text);
        Assert.Equal(Status.FileNotFound, KorvexFileSystem.ReadFile(At("none"), out text));
        Assert.Equal("", text);
        Assert.Equal(Status.DirectoryNotFound, KorvexFileSystem.ReadFile(At("none/none"), out byte[] _));
        // The path names a folder, which .NET refuses to open as a file with an access error.
        Assert.Equal(Status.UnauthorizedAccess, KorvexFileSystem.ReadFile(At("a"), out text));
        Assert.Equal(Status.Ok, KorvexFileSystem.DeleteFile(At("none")));
        Assert.Equal(Status.Ok, KorvexFileSystem.DeleteDirectory(At("none")));
        // The three failed reads are logged. Deleting something absent counts as success and adds
        // nothing.
        Assert.Equal(3, _world.Journal.Errors);
    }

    [Fact]
    public void Folders_are_copied_with_all_they_hold_and_cleared()
    {
        KorvexFileSystem.WriteFile(At("a/one"), "1");
        KorvexFileSystem.WriteFile(At("a/b/two"), "2");
        Directory.CreateDirectory(At("a/empty"));
        // The target comes first and lies inside the source, so the copy must not descend into its
        // own output.
        Assert.Equal(Status.Ok, KorvexFileSystem.CopyDirectory(At("a/copy"), At("a"), recursive: true));
        Assert.Equal("2", File.ReadAllText(At("a/copy/b/two")));
        Assert.True(Directory.Exists(At("a/copy/empty")));
        // Moving onto an existing file is refused and leaves the source in place, so the next move
        // can still take it and create the folder "new".
        Assert.Equal(Status.UnhandledError, KorvexFileSystem.MoveFile(At("a/one"), At("a/b/two")));
        Assert.Equal(Status.Ok, KorvexFileSystem.MoveFile(At("new/one"), At("a/one")));
        Assert.Equal(Status.Ok, KorvexFileSystem.ClearDirectory(At("a")));
        // Listing throws for a missing folder, so this also proves that clearing keeps the folder
        // itself.
        Assert.Empty(Directory.GetFileSystemEntries(At("a")));
        Assert.Equal("1", File.ReadAllText(At("new/one")));
    }

    [Fact]
    public void Writing_a_file_on_a_full_disk_keeps_the_old_one()
    {
        // Writes to this Linux device fail for lack of space. Where it is absent, the test ends
        // without checking anything.
        if (!File.Exists("/dev/full"))
            return;
        KorvexFileSystem.WriteFile(At("save"), "old");
        // New content goes to save.part before it replaces the file, so this link sends the write
        // to the full device. The last write can succeed only if the failed one removed the link.
        File.CreateSymbolicLink(At("save.part"), "/dev/full");
        Assert.Equal(Status.NotEnoughSpace, KorvexFileSystem.WriteFile(At("save"), "new"));
        Assert.Equal("old", File.ReadAllText(At("save")));
        Assert.Equal(Status.Ok, KorvexFileSystem.WriteFile(At("save"), "new"));
    }

    [Fact]
    public void Enciphered_texts_are_read_only_when_whole()
    {
        string text = XLSHelper.Encrypt("保持连胜");
        // The same text enciphers differently each time, so results cannot be compared as cipher
        // texts.
        Assert.NotEqual(text, XLSHelper.Encrypt("保持连胜"));
        Assert.Equal("保持连胜", XLSHelper.Decrypt(text));
        // A leading byte order mark is dropped on the way.
        Assert.Equal("保持连胜", XLSHelper.Decrypt(XLSHelper.Encrypt("\uFEFF保持连胜")));
        // A cut at either place gives an empty text, not a partial one.
        Assert.Equal("", XLSHelper.Decrypt(text[..39]));
        Assert.Equal("", XLSHelper.Decrypt(text[..^4]));
        Assert.Equal("", XLSHelper.Decrypt("{\"not\":\"a cipher text but longer than forty characters\"}"));
    }

    [Theory]
    [InlineData(KorvexCryptoHelper.AESSize.AES128), InlineData(KorvexCryptoHelper.AESSize.AES256)]
    public void An_enciphered_message_is_read_only_with_its_password(KorvexCryptoHelper.AESSize size)
    {
        string text = KorvexCryptoHelper.EncryptMessage("保持连胜", "one", size);
        Assert.NotEqual(text, KorvexCryptoHelper.EncryptMessage("保持连胜", "one", size));
        Assert.Equal("保持连胜", KorvexCryptoHelper.DecryptMessage(text, "one", size));
        KorvexCryptoHelper.EncryptFile(At("secret"), "保持连胜", "one", size);
        Assert.Equal("保持连胜", KorvexCryptoHelper.DecryptFile(At("secret"), "one", size));
        // One wrong key in 256 passes the padding by chance, and then gives another text.
        string? other = null;
        try
        {
            other = KorvexCryptoHelper.DecryptMessage(text, "two", size);
        }
        catch (System.Security.Cryptography.CryptographicException) { }
        // An exception leaves null, which differs from the text too, so both outcomes pass.
        Assert.NotEqual("保持连胜", other);
    }

    [Fact]
    public void Enciphered_lists_keep_their_order_and_are_refused_when_damaged()
    {
        string[] texts = ["one", new('x', 300), "three"];
        // The empty text is left out, so four entries go in and three come back.
        string list = XLSHelper.EncryptList([texts[0], "", texts[1], texts[2]]);
        Assert.Equal(texts, XLSHelper.DecryptList(list)!);
        Assert.Null(XLSHelper.DecryptList(list[..40]));
        Assert.Null(XLSHelper.DecryptList("not Base64!"));
        // Valid Base64 is not enough; the content must also form a list.
        Assert.Null(XLSHelper.DecryptList(Convert.ToBase64String([200])));
    }

    /// <summary>
    /// 0xCBF43926 is the well-known CRC-32 check value for these nine digits.
    /// </summary>
    [Fact]
    public void Checksums_of_files_are_those_of_zlib() =>
        Assert.Equal((0xCBF43926u, 0u), (KorvexCRC32.Calculate("123456789"u8), KorvexCRC32.Calculate([])));
}
