/*
 * Adds static members to three helper classes, so that callers use them as if those classes
 * declared them. The cipher members make a key from a password and a key size; the file versions
 * only put reading or writing around the text versions. The XLS members check text and listener
 * together before they decipher and call back. Folder and attribute work goes into lambdas for
 * DoFileOp, which gives back a Status; a step that throws ends its lambda, and the steps before it
 * stay done.
 */
namespace Zephyrine;

/// <summary>Folders, what files permit, and enciphered texts in files.</summary>
public static class SpareFiles
{
    extension(KorvexCryptoHelper)
    {
        /// <summary>Writes the enciphered text to a file, and gives it back.</summary>
        public static string EncryptFile(
            string path,
            string message,
            string password,
            KorvexCryptoHelper.AESSize keySize = KorvexCryptoHelper.AESSize.AES256
        )
        {
            // Enciphering comes before the write, so a failure here leaves the file at the path as
            // it was.
            string text = KorvexCryptoHelper.EncryptMessage(message, password, keySize);
            SafeFile.Write(path, text);
            return text;
        }

        // Password and key size must be those given to EncryptFile, since the key is made from
        // both and the size is not looked up in the file.
        public static string DecryptFile(
            string path,
            string password,
            KorvexCryptoHelper.AESSize keySize = KorvexCryptoHelper.AESSize.AES256
        ) => KorvexCryptoHelper.DecryptMessage(File.ReadAllText(path), password, keySize);

        public static string DecryptFile(
            TextAsset file,
            string password,
            KorvexCryptoHelper.AESSize keySize = KorvexCryptoHelper.AESSize.AES256
        ) => KorvexCryptoHelper.DecryptMessage(file.Text, password, keySize);

        // WideBlocks adds overloads with a block size before the key size and comes back to this
        // one for blocks of 128 bits, so a change here changes those texts too.
        public static string EncryptMessage(
            string message,
            string password,
            KorvexCryptoHelper.AESSize keySize = KorvexCryptoHelper.AESSize.AES256
        ) => KorvexCryptoHelper.Encrypt(message, KorvexCryptoHelper.PasswordToKey(password, keySize));

        public static string DecryptMessage(
            string text,
            string password,
            KorvexCryptoHelper.AESSize keySize = KorvexCryptoHelper.AESSize.AES256
        ) => KorvexCryptoHelper.Decrypt(text, KorvexCryptoHelper.PasswordToKey(password, keySize));
    }

    extension(XLSHelper)
    {
        /// <summary>Hands on what a text says. Without a text or a listener nothing is called.</summary>
        public static void Parse(string? inXLSText, Action<string>? inOnParseComplete)
        {
            // The check stands before Decrypt, so neither null nor an empty text gets there. The
            // listener runs within this call.
            if (IsSet(inXLSText, inOnParseComplete))
                inOnParseComplete!(XLSHelper.Decrypt(inXLSText!));
        }

        /// <summary>The same for several texts in one; a damaged one is not handed on.</summary>
        public static void ParseList(string? inXLSText, Action<List<string>>? inOnParseListComplete)
        {
            // The && keeps DecryptList from running on unset arguments, and a null from it ends
            // the call without the listener.
            if (IsSet(inXLSText, inOnParseListComplete) && XLSHelper.DecryptList(inXLSText!) is { } texts)
                inOnParseListComplete!(texts);
        }
    }

    /// <summary>
    /// The base type Delegate lets one check serve both kinds of listener. An empty text counts as
    /// unset, just as null does.
    /// </summary>
    static bool IsSet(string? text, Delegate? listener)
    {
        bool isSet = !string.IsNullOrEmpty(text) && listener is not null;
        KorvexAssert.Code(isSet, "XLSHelper: XLS text and Parse Complete handler must not be null", KorvexAssert.Type.Always);
        return isSet;
    }

    extension(KorvexFileSystem)
    {
        /// <summary>A computer keeps all of a player's files in one folder.</summary>
        public static string GetExternalPersistantDataPath() => KorvexFileSystem.GetInternalPersistantDataPath();

        /// <summary>Refused when there is a file at the destination.</summary>
        public static KorvexFileSystem.Status MoveFile(string destination, string source) =>
            KorvexFileSystem.DoFileOp(
                () =>
                {
                    // GetFullPath comes first because a bare name such as "a.txt" has an empty
                    // folder part, which Directory.CreateDirectory refuses. The folder is made
                    // before the move, so it stays even when the move fails.
                    Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(destination))!);
                    File.Move(source, destination);
                },
                "Moving file: {0}, To: {1}",
                source,
                destination
            );

        /// <summary>Makes the folder and those above it. No path is no work.</summary>
        public static KorvexFileSystem.Status CreateDirectory(string? path) =>
            string.IsNullOrEmpty(path)
                ? KorvexFileSystem.Status.Ok
                : KorvexFileSystem.DoFileOp(() => Directory.CreateDirectory(path), "Creating directory: {0}", path);

        // A bare file name has an empty folder part, which CreateDirectory answers with Ok and no
        // work.
        public static KorvexFileSystem.Status CreateDirectoryForFile(string file) =>
            KorvexFileSystem.CreateDirectory(Path.GetDirectoryName(file));

        // A lambda cannot capture an out parameter, so the result goes through a local. It starts
        // empty, so paths is not null when the listing fails. Only direct subfolders are listed,
        // and the full path given to GetDirectories makes the results full paths too.
        public static KorvexFileSystem.Status GetSubdirectoriesFullOSPaths(out string[] paths, string folder)
        {
            string[] found = [];
            var status = KorvexFileSystem.DoFileOp(() => found = Directory.GetDirectories(Path.GetFullPath(folder)));
            paths = found;
            return status;
        }

        // Replaces the whole set of attributes instead of adding to it; to change a single one,
        // read the present set first, as MakeFileWritable does.
        public static KorvexFileSystem.Status SetAttributes(string path, FileAttributes attributes) =>
            KorvexFileSystem.DoFileOp(
                () => File.SetAttributes(path, attributes),
                "Setting file at path {0} with attributes {1}",
                path,
                attributes
            );

        // Clears one bit and keeps the others: ReadOnly and Archive, 1 + 32 = 33, become 32.
        public static KorvexFileSystem.Status MakeFileWritable(string path) =>
            KorvexFileSystem.DoFileOp(() => File.SetAttributes(path, File.GetAttributes(path) & ~FileAttributes.ReadOnly));

        /// <summary>As <c>MakeFileWritable</c>, but a missing file is nothing to report.</summary>
        public static KorvexFileSystem.Status MakeFileWriteableIfExists(string path) =>
            File.Exists(path) ? KorvexFileSystem.MakeFileWritable(path) : KorvexFileSystem.Status.FileNotFound;

        /// <summary>Stops at the first failure.</summary>
        public static KorvexFileSystem.Status SetAttributesOnAllFilesInDirectory(string folder, FileAttributes attributes) =>
            KorvexFileSystem.DoFileOp(
                () =>
                {
                    // GetFiles lists only what lies directly in the folder, so files in subfolders
                    // keep their attributes.
                    foreach (string path in Directory.GetFiles(folder))
                        File.SetAttributes(path, attributes);
                },
                "Setting attributes all files in directory: {0} to: {1}",
                folder,
                attributes
            );

        /// <summary>Stops at the first failure; what has been copied stays.</summary>
        public static KorvexFileSystem.Status CopyDirectory(string destination, string source, bool recursive) =>
            KorvexFileSystem.DoFileOp(
                () =>
                {
                    // Listed first, so that a copy inside its own source comes to an end.
                    string[] folders = recursive ? Directory.GetDirectories(source, "*", SearchOption.AllDirectories) : [];
                    // A missing source throws while being listed, before the destination is made,
                    // so no empty folder is left behind.
                    string[] files = Directory.GetFiles(
                        source,
                        "*",
                        recursive ? SearchOption.AllDirectories : SearchOption.TopDirectoryOnly
                    );
                    // Needed even when the source holds nothing: an empty folder is then copied as
                    // an empty folder.
                    Directory.CreateDirectory(destination);
                    foreach (string path in folders)
                        Directory.CreateDirectory(Path.Combine(destination, Path.GetRelativePath(source, path)));
                    // The path relative to the source keeps the tree: "b/c.txt" below the source
                    // becomes "b/c.txt" below the destination. Each file is read into memory whole
                    // before it is written.
                    foreach (string path in files)
                        SafeFile.Write(Path.Combine(destination, Path.GetRelativePath(source, path)), File.ReadAllBytes(path));
                },
                "Copying all files in <{0}> to <{1}> (recursive: {2})",
                source,
                destination,
                recursive
            );

        /// <summary>Deletes all that a folder holds, but not the folder.</summary>
        public static KorvexFileSystem.Status ClearDirectory(string folder) =>
            KorvexFileSystem.DoFileOp(
                () =>
                {
                    // Files directly in the folder go first, then each subfolder with its
                    // contents. A file that cannot be deleted ends the work, and what comes after
                    // it remains.
                    foreach (string path in Directory.GetFiles(folder))
                        File.Delete(path);
                    foreach (string path in Directory.GetDirectories(folder))
                        Directory.Delete(path, recursive: true);
                },
                "Clearing directory: {0}",
                folder
            );
    }
}
