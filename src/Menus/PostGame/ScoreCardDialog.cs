/*
 * Shows a finished run as a card and lets the player save that card as a picture. Build makes the
 * lasting frame, buttons and note; each Show redraws the card's content and resets the rest
 * through Tell. The green button has two roles, decided by _path: while it is null a press saves,
 * afterwards it opens the picture. Closing reports to the caller whether a picture was saved.
 */
namespace Zephyrine;

/// <summary>A run on a card that is good to look at, to be saved as a picture.</summary>
public sealed class ScoreCardDialog : Dialog
{
    const float Sky = 470;

    SceneObject _card = null!;
    Label _note = null!;
    Button _save = null!;
    /// <summary>
    /// Does nothing until Show sets it, so closing never meets a null.
    /// </summary>
    Action<bool> _finished = static _ => { };
    /// <summary>
    /// Null until a save has succeeded. Only Tell writes it, together with the note and the
    /// button's text, so that what the button says and what it does agree.
    /// </summary>
    string? _path;
    string _message = "";

    protected override void Build(SceneObject page)
    {
        Kit.Picture(page, "Card_Wood", Frame.Sized(704, 1220), "Board");
        _card = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Middle, 0, 126, 620, 900), "Card").Object;
        // Lies outside the card, on the page: the card reaches down to 126 - 450 = -324, and this
        // bar begins at -380 + 42 = -338. So the note stays out of the box that Save hands over.
        var note = Kit.Picture(page, "Plate_Bar", Frame.At(Frame.Middle, 0, -380, 640, 84), "Told").Object;
        _note = Kit.Text(note, "", Frame.Fill(18, 8, 18, 8), 26, Kit.Pale, name: "Note", wraps: true);
        Kit.Button(page, "Button_Wood", At(-160), "关闭", 44, OnBackButtonPressed, "Close");
        _save = Kit.Button(page, "Button_Green", At(160), "保存图片", 44, Save, "Save");

        static Frame At(float x) => Frame.At(Frame.Middle, x, -502, 290, 104);
    }

    public void Show(GameStats run, Action<bool> finished)
    {
        (_finished, _message) = (finished, UIShareHelper.GetFormattedMessage(run.Score));
        // The dialog can be shown for another run, and Draw only adds; without this the old
        // content would remain underneath.
        _card.DestroyChildrenNow();
        Draw(run);
        // Also clears the path, or the button would open the picture of the run shown before.
        Tell("", "保存图片");
        Show();
    }

    void Draw(GameStats run)
    {
        var sky = Kit.Picture(_card, "Plate_Sky", Frame.Above(Sky, -26, 26), "Sky").Object;
        sky.Add(new Mask());
        Rays.Create(sky, Frame.At(Frame.Middle, 0, -20, 620, 620));
        // The runner's shoulders run out of the frame. The player may have chosen another one since.
        RemotePicture
            .Create(sky, Frame.At(Frame.Bottom, 0, -44, 340, 340))
            .Show(CharacterManager.GetCharacterDataByCharacterId(run.Character)?.BuildPortraitURL());
        Kit.Picture(_card, "Emblem", Frame.At(Frame.Top, 0, -22, 480, 186));
        // The cast drops the fraction of the distance: 1234.9 becomes 1,234.
        string score = UGUIScreenHelper.GetDefaultFormattedStatString(run.Score),
            facts = $"{(int)run.DistanceTraveled:#,##0}米  ·  {run.CoinCountTotal:#,##0}枚金币";
        Kit.Text(_card, score, Frame.At(Frame.Top, 0, -Sky - 36, 560, 130), 120, Kit.Gold);
        Kit.Text(_card, facts, Frame.At(Frame.Top, 0, -Sky - 180, 560, 54), 42, Kit.Quiet);
        Kit.Text(_card, "你能超过我吗？", Frame.At(Frame.Bottom, 0, 30, 500, 44), 32, Kit.Quiet);
        // The ribbon must stay the last thing drawn here, as everything after this return is
        // skipped when there is no leaderboard.
        if (!LocalLeaderboard.IsEnabled)
            return;
        var ribbon = Kit.Picture(_card, "Card_Wood", Frame.At(Frame.Bottom, 0, 80, 480, 84), "Ribbon").Object;
        Kit.Picture(ribbon, "Trophy", Frame.At(Frame.Left, 24, 2, 62, 62));
        int rank = LocalLeaderboard.PlaceRun(run.Score, keepsBest: false).Find(static row => row.IsPlayer).Rank;
        Kit.Text(ribbon, $"排行榜第{rank}名", Frame.Fill(96, 8, 24, 6), 42, Kit.Light);
    }

    void Save()
    {
        // Once saved, the same picture is opened again and again, and no second share begins.
        if (_path is not null)
        {
            World.Current.Browse?.Invoke(new(_path));
            return;
        }
        string path = UIShareHelper.GetPathToImage();
        // Locked until the callback answers, so that a second press cannot start another save
        // meanwhile. The callback unlocks it on success and failure alike.
        _save.IsInteractable = false;
        // Another try is another share.
        UIShareHelper.Begin();
        // Only the card's own box is passed on, without the board and buttons around it.
        KorvexSocialManager.ShareStatusWithImage(_message, _card.Area!.WorldBox, path, isSaved =>
        {
            UIShareHelper.End(isSaved ? "Succeeded" : "Failed");
            _save.IsInteractable = true;
            if (isSaved)
                Tell($"图片已保存到{UIShareHelper.PicturesName}。\n分享文字已复制，可以直接粘贴。", "打开图片", path);
            else
                Tell("图片无法保存。请检查存储空间后再试。", "再试一次");
        });
    }

    /// <param name="path">The saved picture, which the button opens from now on.</param>
    void Tell(string note, string button, string? path = null)
    {
        (_path, _note.Text) = (path, note);
        // The bar behind the text goes too when there is nothing to say, rather than standing
        // empty.
        _note.Object.Parent!.Active = note != "";
        _save.Object.Below<Label>()!.Text = button;
    }

    public override void OnBackButtonPressed()
    {
        UIShareHelper.End("Cancelled");
        // Must be read from _path, which a failed try leaves null: after a failure followed by a
        // success the caller hears true.
        _finished(_path is not null);
        Hide();
    }
}
