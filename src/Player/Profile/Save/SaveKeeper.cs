using Status = Zephyrine.KorvexFileSystem.Status;

namespace Zephyrine;

/// <summary>Keeps the save of one account on this device, and tells the player when that fails.</summary>
public sealed class SaveKeeper : IDisposable
{
    const string FileName = "profile.sav",
        SavedGameKey = "ZP2SavedGame",
        OlderFolderKey = "OlderSaveFolder",
        HeirKey = "SaveHeir";
    const int LongestPlainId = 64;

    /// <summary>Bytes that a save may need on the disk.</summary>
    const int RoomNeeded = 128 * 1024;
    static readonly ErrorHandler.Report _diskFull = new(0, "不能保存进度!", "请释放设备上的空间来保存游戏进度!", "无须保存并继续", null),
        _noAccess = new(0, "不能保存进度!", "存档文件夹暂时无法写入，请检查它的权限和所在磁盘。游戏会继续尝试保存。", "好的", null),
        _restored = new(0, "存档已损坏", "已恢复到上一次保存的进度。", "好的", null),
        _lost = new(0, "存档无法读取", "损坏的存档已保留，请联系客服。", "好的", null),
        _noClaim = new(0, "进度不会保存", "游戏已在另一个窗口中运行，或存档文件夹无法写入。", "好的", null),
        _newer = new(0, "存档来自更新的版本", "请更新游戏。存档已原样保留，在此之前的进度不会保存。", "好的", null),
        _closed =
            new(
                0,
                "存档暂时打不开",
                "请检查存档文件的权限和所在磁盘，再重新启动游戏。存档已原样保留，在此之前的进度不会保存。",
                "好的",
                null
            ),
        _unusable = new(0, "存档无法读取", "请更新游戏或联系客服。存档已原样保留，在此之前的进度不会保存。", "好的", null);

    readonly IPlayerAccount _account;
    readonly string _folder;
    readonly SaveFiles _files;
    readonly SaveWriter _writer;
    readonly Action<Status> _saved;

    /// <summary>
    /// A file that stays open while this game may write the save. It stops a second window from overwriting what was played in the first.
    /// </summary>
    readonly FileStream? _claim;
    bool _toldDiskFull;

    /// <summary>Failed writes since the last success, not counting those on a full disk.</summary>
    int _failures;

    /// <summary>Whether this game may write: it has read the old save completely, and no other window uses it.</summary>
    bool _mayWrite;

    /// <summary>Whether what is written now will last.</summary>
    public Prospect Prospect =>
        !_mayWrite ? Prospect.Lost
        : _toldDiskFull || _failures > 0 ? Prospect.Delayed
        : Prospect.Kept;

    /// <param name="saved">Called after each write with its result.</param>
    public SaveKeeper(string folder, IPlayerAccount account, Action<Status> saved)
    {
        (_account, _saved) = (account, saved);
        _folder = folder;
        _files = FilesOf(account.UserId);
        _writer = new(_files, World.Current, OnWritten);
        _claim = World.Current.IsGuest ? null : PlayerFolder.Claim(Path.ChangeExtension(_files.Main, ".lock"));
    }

    SaveFiles FilesOf(string userId) => new(Path.Combine(_folder, $"{FilePrefix(userId)}_{FileName}"));

    /// <summary>Writes a file to find out: quotas and limits do not show in the free space that the disk reports.</summary>
    static bool HasRoom(FileStream file)
    {
        try
        {
            file.Write(new byte[RoomNeeded]);
            file.Flush();
            return true;
        }
        catch (Exception error) when (error is IOException or ArgumentOutOfRangeException)
        {
            return false;
        }
        finally
        {
            file.SetLength(0);
        }
    }

    public void Dispose()
    {
        Finish();
        _claim?.Dispose();
    }

    /// <summary>
    /// The beginning of the file names. The id comes from outside, so it must neither lead out of the folder nor show a name in files and
    /// logs.
    /// </summary>
    internal static string FilePrefix(string userId) =>
        userId.Length is > 0 and <= LongestPlainId && userId.All(char.IsAsciiDigit) ? userId : SaveLoad.checkState(userId);

    // Reading

    public GameProfileData? Read()
    {
        if (_claim is null)
        {
            ErrorHandler.Show(_noClaim);
            return Look(_files);
        }
        // Warn the player now, not after his first run.
        if (!HasRoom(_claim))
        {
            _toldDiskFull = true;
            ErrorHandler.Show(_diskFull);
        }
        var data = SaveReader.ReadNewest(_files, out var condition);
        if (condition is SaveCondition.Newer or SaveCondition.Closed)
        {
            ErrorHandler.Show(condition == SaveCondition.Newer ? _newer : _closed);
            return null;
        }
        bool isSpare = condition == SaveCondition.Damaged && data is not null;
        var copy = data is null ? TakeServersCopy() : null;
        data = TakeOlderCopy(data ?? copy);
        var written = data?.SavedAt;
        data ??= TakeOverSave();
        if (condition == SaveCondition.Damaged)
            ErrorHandler.Show(data is null ? _lost : _restored);
        else if (data is null && World.Current.Settings.Has(SavedGameKey))
            SaveReader.ReportFailure("InternalAndExternalMainFileDoesNotExist_");
        _account.CloudLoadEventInfo?.Reset();
        if (_account.FindLaterSave(written, isSpare, fromServer: copy is not null) is { } later && data is not null)
        {
            // It lacks what each device keeps for itself.
            var device = data.ToDict();
            data = new();
            data.Read(later.ToDictOn(device));
        }
        _mayWrite = true;
        return data;
    }

    /// <summary>The newest copy that can be read. No file is moved.</summary>
    static GameProfileData? Look(SaveFiles files) =>
        files
            .Copies.Where(File.Exists)
            .Select(static copy => SaveReader.ReadFile(copy, out _))
            .FirstOrDefault(static data => data is not null);

    /// <summary>
    /// A player may get his account long after his first run. If the account has no save of its own, it takes over the one from before; no
    /// other account gets that one again.
    /// </summary>
    GameProfileData? TakeOverSave()
    {
        var settings = World.Current.Settings;
        string user = _account.UserId;
        if (_account.FormerId is not { } former || settings.Text(HeirKey, user) != user || Look(FilesOf(former)) is not { } save)
            return null;
        save.HandOver(former, user);
        _account.TookOver();
        settings.Set(HeirKey, user);
        settings.Save();
        return save;
    }

    /// <summary>The game cannot go on from what was read: the files stay as they are, and the player is told.</summary>
    public void Refuse()
    {
        _mayWrite = false;
        ErrorHandler.Show(_unusable);
    }

    /// <summary>The server's copy, for a device without a save that can be read.</summary>
    GameProfileData? TakeServersCopy() =>
        _account.CloudLoadEventInfo is { Result: true, Waiting: false, Results.Length: > 0 } fetched
            ? SaveReader.ReadText(fetched.Results, fromCloud: true, out _)
            : null;

    /// <summary>
    /// The player may have an older copy in the folder of an earlier version. It is merged once, and deleted when the result is saved.
    /// </summary>
    GameProfileData? TakeOlderCopy(GameProfileData? data)
    {
        string folder = World.Current.Settings.Text(OlderFolderKey);
        string path = Path.Combine(folder, Path.GetFileName(_files.Main));
        if (folder == "" || Path.GetFullPath(path) == Path.GetFullPath(_files.Main) || !KorvexFileSystem.FileExists(path))
            return data;
        if (data is { HasResolvedFileLocation: true })
            KorvexFileSystem.DeleteFile(path);
        else if (SaveReader.ReadFile(path, out var fault) is not { } older)
            SaveReader.ReportFailure(fault!.Tell("External_Main__", "CouldNotReadExternalMainFile_"));
        else
        {
            if (data is null)
                data = older;
            else
                data.ResolveConflicts(older, inFileLocation: true);
            data.HasResolvedFileLocation = true;
        }
        return data;
    }

    // Writing

    /// <summary>
    /// Writes in the background, unless the old save could not be read completely. The dictionary must not change any more.
    /// </summary>
    public void Write(Dict data)
    {
        if (_mayWrite)
            _writer.Write(data);
    }

    /// <summary>Writes another save in place of this one, which is kept beside it.</summary>
    public void Replace(Dict data)
    {
        Finish();
        KorvexFileSystem.CopyFile(SaveFiles.PlaceAside(number => _files.Main + "_replaced" + number), _files.Main);
        Write(data);
    }

    /// <summary>Moves the save away, so that the next start finds none. Its files are kept for support.</summary>
    public void PutAside()
    {
        Finish();
        foreach (string copy in _files.Copies.Where(File.Exists))
            KorvexFileSystem.DoFileOp(() => SafeFile.Move(copy, SaveFiles.PlaceAside(number => copy + "_deleted" + number)));
    }

    /// <summary>Waits until all writes are on the disk.</summary>
    public void Finish() => _writer.Finish();

    /// <summary>Keeps a copy from the server that could not be read.</summary>
    public void KeepForSupport(string text) =>
        KorvexFileSystem.WriteFile(_files.ForSupport("_cloud"), SaveFiles.Dated(CGZipUtil.GZipCompressString(text)));

    void OnWritten(Exception? failure)
    {
        var status = failure is null ? Status.Ok : KorvexFileSystem.StatusOf(failure);
        if (failure is null)
        {
            _failures = 0;
            _account.SaveWritten();
            if (!World.Current.Settings.Has(SavedGameKey))
            {
                World.Current.Settings.Set(SavedGameKey, 1);
                World.Current.Settings.Save();
            }
        }
        else
        {
            KorvexLog.Error(GameProfile.LogChannel, "WriteProfileDataToLocalFilesystem FAILED: {0}", failure);
            if (status != Status.NotEnoughSpace)
            {
                KorvexAssert.Code("Unhandled file write error", KorvexAssert.Type.Once);
                // Tell the player only at the second failure: at the first, another program may have used the file for a moment.
                if (++_failures == 2)
                    ErrorHandler.Show(_noAccess);
            }
            else if (!_toldDiskFull)
                ErrorHandler.Show(_diskFull);
        }
        _toldDiskFull = status == Status.NotEnoughSpace;
        _saved(status);
    }
}
