namespace Zephyrine;

/// <summary>A run on a card that is good to look at, to be saved as a picture.</summary>
public sealed class ScoreCardDialog : Dialog
{
    const float Width = 620,
        Height = 900,
        Sky = 470;

    SceneObject _card = null!;
    RemotePicture _runner = null!;
    Label _score = null!,
        _facts = null!,
        _place = null!,
        _note = null!;
    Button _save = null!;
    Action<bool> _finished = static _ => { };
    string? _path;
    string _message = "";

    protected override void Build(SceneObject page)
    {
        Kit.Picture(page, "Card_Wood", Frame.Sized(704, 1220), "Board");
        _card = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Middle, 0, 126, Width, Height), "Card").Object;
        var sky = Kit.Picture(_card, "Plate_Sky", Frame.Above(Sky, -26, 26), "Sky").Object;
        sky.Add(new Mask());
        Kit.Picture(sky, "Rays", Frame.At(Frame.Middle, 0, -20, 620, 620));
        // The runner's shoulders run out of the frame.
        _runner = RemotePicture.Create(sky, Frame.At(Frame.Bottom, 0, -44, 340, 340), "Runner");
        Kit.Picture(_card, "Emblem", Frame.At(Frame.Top, 0, -22, 480, 186));
        _score = Kit.Text(_card, "", Frame.At(Frame.Top, 0, -Sky - 36, 560, 130), 120, Kit.Gold, name: "Score");
        _facts = Kit.Text(_card, "", Frame.At(Frame.Top, 0, -Sky - 180, 560, 54), 42, Kit.Quiet, name: "Facts");
        var ribbon = Kit.Picture(_card, "Card_Wood", Frame.At(Frame.Bottom, 0, 80, 480, 84), "Ribbon").Object;
        Kit.Picture(ribbon, "Trophy", Frame.At(Frame.Left, 24, 2, 62, 62));
        _place = Kit.Text(ribbon, "", Frame.Fill(96, 8, 24, 6), 42, Kit.Light, name: "Place");
        Kit.Text(_card, "你能超过我吗？", Frame.At(Frame.Bottom, 0, 30, 500, 44), 32, Kit.Quiet);
        var note = Kit.Picture(page, "Plate_Bar", Frame.At(Frame.Middle, 0, -380, 640, 84), "Told").Object;
        _note = Kit.Text(note, "", Frame.Fill(18, 8, 18, 8), 26, Kit.Pale, name: "Note");
        _note.Wraps = true;
        Kit.Button(page, "Button_Wood", Frame.At(Frame.Middle, -160, -502, 290, 104), "关闭", 44, OnBackButtonPressed, "Close");
        _save = Kit.Button(page, "Button_Green", Frame.At(Frame.Middle, 160, -502, 290, 104), "保存图片", 44, Save, "Save");
    }

    public void Show(GameStats run, Action<bool> finished)
    {
        (_finished, _path, _message) = (finished, null, UIShareHelper.GetFormattedMessage(run.Score));
        // The player may have chosen another one since.
        _runner.Show(CharacterManager.GetCharacterDataByCharacterId(run.Character)?.BuildPortraitURL());
        _score.Text = UGUIScreenHelper.GetDefaultFormattedStatString(run.Score);
        _facts.Text = $"{(int)run.DistanceTraveled:#,##0}米  ·  {run.CoinCountTotal:#,##0}枚金币";
        _place.Object.Parent!.Active = LocalLeaderboard.IsEnabled;
        _place.Text = $"排行榜第{LocalLeaderboard.PlaceRun(run.Score, keepsBest: false).Find(static row => row.IsPlayer).Rank}名";
        Tell("", "保存图片");
        Show();
    }

    void Save()
    {
        if (_path is not null)
        {
            World.Current.Browse?.Invoke(new(_path));
            return;
        }
        string path = UIShareHelper.GetPathToImage();
        _save.IsInteractable = false;
        // Another try is another share.
        UIShareHelper.Begin();
        KorvexSocialManager.ShareStatusWithImage(_message, _card.Area!.WorldBox, path, isSaved =>
        {
            UIShareHelper.End(isSaved ? "Succeeded" : "Failed");
            _save.IsInteractable = true;
            if (isSaved)
                _path = path;
            Tell(
                isSaved
                    ? $"图片已保存到{UIShareHelper.PicturesName}。\n分享文字已复制，可以直接粘贴。"
                    : "图片无法保存。请检查存储空间后再试。",
                isSaved ? "打开图片" : "再试一次"
            );
        });
    }

    void Tell(string note, string button)
    {
        _note.Text = note;
        _note.Object.Parent!.Active = note != "";
        _save.Object.Below<Label>()!.Text = button;
    }

    public override void OnBackButtonPressed()
    {
        UIShareHelper.End("Cancelled");
        _finished(_path is not null);
        Hide();
    }
}
