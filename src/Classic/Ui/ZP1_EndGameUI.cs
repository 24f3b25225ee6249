/*
 * Shows the result of a run: a picture and caption of the end, the figures, an achievement, and
 * the ways onward. SlideIn starts the menu music and lets the base class open the panel, which
 * calls Refresh to fill in what changed. The panel opens after a run and again on return from the
 * store; Controller.IsGameOverFinished tells the two apart for the delay and the caption.
 */
using Death = Zephyrine.ZP1_CharacterPlayer.DeathTypes;

namespace Zephyrine;

/// <summary>How the classic run ended, and what it brought.</summary>
public sealed class ZP1_EndGameUI : ZP1_BasePanel
{
    static readonly Dictionary<Death, string[]> _captions = new()
    {
        [Death.kDeathTypeUnknown] = ["这下可糟了。", "下次看路！"],
        [Death.kDeathTypeFall] = ["河水比看上去深。", "今天不用洗澡了。", "一步踏空，满身是水。"],
        [Death.kDeathTypeTree] = ["那棵树先来的。", "树没有让路。"],
        [Death.kDeathTypeSlide] = ["低头，是一种智慧。", "下次记得滑过去。"],
        [Death.kDeathTypeLedge] = ["台阶要跳着上。", "墙比脑袋硬。"],
        [Death.kDeathTypeBurnt] = ["裤脚有点烫。", "火焰塔还在发烫。"],
        [Death.kDeathTypeEaten] = ["异兽跑得很开心。", "它们等这一跤等了很久。"],
        [Death.kDeathTypeTangle] = ["藤蔓抱得真紧。"],
        [Death.kDeathTypeSceneryRock] = ["石头赢了。", "这块石头见多了。"],
    };

    /// <summary>
    /// Mourning is the wait in seconds before the panel slides in, ReadingTime the time after the
    /// end during which the back key does nothing.
    /// </summary>
    const float PictureHeight = 270,
        Mourning = 1,
        ReadingTime = 1.5f;

    ModelView _picture = null!;
    Label _caption = null!,
        _achievement = null!;

    /// <summary>The panel waits only after a run, when the end is still seen: from the store it comes back at once.</summary>
    protected override float SlideDelay => Controller.IsGameOverFinished ? 0 : Mourning;

    protected override void Build(SceneObject content)
    {
        var card = Card(content, "奔跑结束", 1080, 30);
        var frame = Kit.Picture(card, "Plate_Well", Frame.At(Frame.Top, 0, -112, 540, PictureHeight), "Death").Object;
        _picture = Kit.Model(frame, Frame.Fill(6, 6, 6, 6), share: 0);
        (_picture.Height, _picture.Middle, _picture.Down, _picture.CanTurn) = (2.1f, 0.88f, 8, false);
        _caption = Kit.Text(card, "", Frame.At(Frame.Top, 0, -112 - PictureHeight - 6, 540, 56), 38, Kit.Pale);
        _achievement = Kit.Text(content, "", Frame.At(Frame.Middle, 0, -540, 640, 56), 36, Kit.Gold);
        // The rows begin 452 units below the card's top, under the picture, which ends at 382, and
        // the caption, which ends at 444.
        Rows(card, 112 + PictureHeight + 70, static () => TellRun(isOver: true));
        Kit.Button(card, "Button_Green", Frame.At(Frame.Bottom, 0, 190, 520, 120), "再跑一次", "Restart", 56, RunAgainClicked, "RunAgain");
        // Buttons of 160, 208 and 160 with two gaps of 14 take 556 of the 560 units.
        var row = Kit.Row(card, "Ways", Frame.At(Frame.Bottom, 0, 54, 560, 104), 14);
        var place = Frame.Sized(160, 104);
        Kit.Button(row, "Button_Orange", place, "商店", 40, StoreClicked, "Store");
        var coins = Kit.Button(
            row,
            "Button_Blue",
            Frame.Sized(208, 104),
            $"+{FreeCoins.Amount}",
            "Video",
            36,
            FreeCoins.Watch,
            "FreeCoins"
        ).Object;
        Kit.Picture(coins, "Icon_Coin", Frame.At(Frame.TopRight, 8, 12, 44, 44), "Coin");
        Kit.Button(row, "Button_Wood", place, "主菜单", 40, Leave, "MainMenu");
        row.Add(new EachSecond(() => coins.Active = FreeCoins.AreOffered));
    }

    protected override void Refresh()
    {
        var awarded = Controller.AwardedAchievements;
        // With several awards only the last is named, followed by the count of them all: three
        // awards show the third and "等3项". With none, the next goal is shown, or nothing if none
        // is left.
        _achievement.Text = awarded.Count switch
        {
            0 => ZP1_RecordManager.Instance.GetNextAchievement() is { } next ? $"下一项成就：{next}" : "",
            1 => $"成就：{awarded[0]}",
            var count => $"成就：{awarded[^1]}等{count}项",
        };
        // A kind of death without its own captions takes those of the unknown one.
        var captions = _captions.GetValueOrDefault(GamePlayer.DeathType, _captions[Death.kDeathTypeUnknown]);
        // The caption is chosen once for each run, not again after a visit to the store. A runner who is not dead has run out of play time.
        if (!Controller.IsGameOverFinished)
            _caption.Text = GamePlayer.IsDead ? captions[World.Current.Random.Next(captions.Length)] : "这次先跑到这里。";
        ClassicEnding.Show(_picture, GamePlayer.DeathType, GamePlayer.ActiveCharacterId);
    }

    /// <summary>
    /// Also runs on return from the store, because ReturnMenu there slides this panel in again.
    /// </summary>
    public override void SlideIn(ZP1_BasePanel? returnTo)
    {
        ZP1_AudioManager.Instance?.StartMainMenuMusic();
        base.SlideIn(returnTo);
        RealNameVerificationManager.Instance.CheckShiMing();
    }

    /// <summary>
    /// The base class handles the back key, so holding back its Update keeps an early press from
    /// closing the results.
    /// </summary>
    protected override void Update()
    {
        if (Controller.IsGameOverFinished && Controller.TimeSinceGameEnd >= ReadingTime)
            base.Update();
    }

    void StoreClicked()
    {
        Reports.Send("gameEnd", ("store", ""));
        Open(Panels.Store);
    }

    /// <summary>
    /// The check comes before HideAll: if the run is stopped, the panel stays open and the player
    /// is not left without one.
    /// </summary>
    void RunAgainClicked()
    {
        Reports.Send("gameEnd", ("PlayAgain", ""));
        if (RealNameVerificationManager.Instance.StopsRun())
            return;
        HideAll();
        Controller.RestartGame();
        Controller.GameStart();
    }

    /// <summary>
    /// Serves both the menu button and the back key. It replaces the base behaviour, so
    /// ReturnToPanel plays no part here.
    /// </summary>
    protected override void Leave()
    {
        Reports.Send("gameEnd", ("menu", ""));
        HideAll();
        Controller.SnapMainMenu();
    }
}
