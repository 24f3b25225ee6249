/*
 * Lets the player edit each quality value on a private copy of the current settings. Build makes
 * one row per value; every control writes to the copy and then calls ShowValues, which runs all
 * the actions in _rows to bring the controls in line with it. Revert replaces the copy with the
 * current settings, also each time the page opens. Apply stores the edited values and reloads the
 * stage, and the back button asks first if something is unapplied.
 */
using static Zephyrine.ZPQualitySettingsHelpers;

namespace Zephyrine;

/// <summary>Every value of the picture by itself. Changes are made to a copy, and hold when the player applies them.</summary>
[Menu("FE_GraphicsSettings")]
public sealed class UGUIGraphicsSettingsScreen : ZPMenu
{
    const float RowHeight = 80,
        CardWidth = 640,
        ControlWidth = 270,
        LeastDetail = 0.1f,
        MostDetail = 2;

    /// <summary>
    /// Gives a reference to a field of the settings, so one lambda per row serves for both reading
    /// and writing.
    /// </summary>
    delegate ref T Place<T>(ZPQualitySettings settings);

    /// <summary>What the rows do to show the edited values.</summary>
    readonly List<Action> _rows = [];
    SceneObject _card = null!;
    /// <summary>
    /// Revert puts another object here, so the rows must read this field when they run and never
    /// hold on to the object itself.
    /// </summary>
    ZPQualitySettings _edited = new();

    protected override string Title => "Graphics Screen";

    protected override void Build(SceneObject page)
    {
        _card = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, -BarHeight - 24, CardWidth, 100), "Card").Object;
        _card.Add(Layout.Column(side: 36, top: 24, bottom: 24, widens: true, fits: true));
        Cycle("角色阴影", static s => ref s.RunnerAndChaserShadow, CycleValueShadow, "无", "圆影", "真实");
        Cycle("角色光照", static s => ref s.RunnerAndChaserLighting, CycleValueLighting, "平面", "立体");
        Cycle("载具光照", static s => ref s.SkinnedTrackLighting, CycleValueLighting, "平面", "立体");
        Cycle("道具阴影", static s => ref s.BonusItemShadows, CycleValuePickupBlobShadow, "关", "开");
        Cycle("沿途装饰", static s => ref s.TrackPieceQualityObjects, CycleValueTrackPieceQuality, "无", "少", "适中", "丰富");
        // This caption and the next two speak of the precision, edges and softness of shadows,
        // while the fields they change are named for textures and filtering. Go by the field when
        // changing a row.
        Cycle("阴影精度", static s => ref s.MasterTextureQuality, CycleValueTextureQuality, "精细", "一般", "粗略", "最低");
        Cycle("阴影边缘", static s => ref s.TextureFilterMode, CycleValueFilterMode, "锯齿", "平滑", "柔和");
        Cycle("阴影柔化", static s => ref s.AnisotropicSetting, CycleValueAnisotropicFiltering, "关", "开", "始终");
        // Whole steps mean that the cast to int cuts nothing off.
        Slide(Row("光源数量"), static s => s.PixelLightCount, static (s, value) => s.PixelLightCount = (int)value).IsWhole = true;
        var detail = Row("细节距离");
        var number = Kit.Text(detail, "", Frame.At(Frame.Left, 190, 0, 90, 50), 28, Kit.Quiet, name: "Number");
        _rows.Add(() => number.Write(_edited.LodBias, "F2"));
        var distance = Slide(detail, static s => s.LodBias, static (s, value) => s.LodBias = value);
        (distance.Max, distance.Min) = (MostDetail, LeastDetail);
        Slide(Row("飞向能量槽的金币"), static s => s.CoinsToMeterPct, static (s, value) => s.CoinsToMeterPct = value);

        Kit.Button(page, "Button_Wood", Frame.At(Frame.Bottom, -160, 36, 290, 100), "RESET TO CURRENT", 40, Revert, "Revert");
        Kit.Button(page, "Button_Green", Frame.At(Frame.Bottom, 160, 36, 290, 100), "APPLY CHANGES", 40, Apply, "Apply");
    }

    SceneObject Row(string name)
    {
        var row = Kit.Node(_card, name, Frame.At(Frame.Top, 0, 0, CardWidth, RowHeight));
        Kit.Text(row, name, Frame.At(Frame.Left, 6, 0, 180, 56), 34, Kit.Quiet, Frame.Left);
        return row;
    }

    /// <summary>A value that each press changes to the next one.</summary>
    /// <param name="names">Those of its members, in their order.</param>
    void Cycle<T>(string name, Place<T> place, Func<T, T> next, params string[] names)
        where T : struct, Enum
    {
        var frame = Frame.At(Frame.Right, 0, 0, ControlWidth, 66);
        var button = Kit.Button(Row(name), "Button_Wood", frame, " ", size: 32, name: "Next", clicked: () =>
        {
            // Both calls reach the same field of the copy: the value is read, passed through next,
            // and written back.
            place(_edited) = next(place(_edited));
            ShowValues();
        });
        var label = button.Object.Below<Label>()!;
        // The number of the enum value picks the name, so names must follow the members from 0
        // upwards. For the runner's shadow, 1 shows 圆影; a number outside the list shows the last
        // name, so at least one is needed.
        _rows.Add(() => label.Text = names.ElementAtOrDefault(Convert.ToInt32(place(_edited))) ?? names[^1]);
    }

    /// <summary>
    /// Returns the slider so that Build can narrow its range or make it whole.
    /// </summary>
    Slider Slide(SceneObject row, Func<ZPQualitySettings, float> value, Action<ZPQualitySettings, float> change)
    {
        var slider = Kit.Slider(row, Frame.At(Frame.Right, 0, 0, ControlWidth, 34), 0, moved =>
        {
            change(_edited, moved);
            ShowValues();
        });
        // Set quietly, because a move calls ShowValues, which comes back here; an ordinary change
        // would set off the next one.
        _rows.Add(() => slider.SetQuietly(value(_edited)));
        return slider;
    }

    /// <summary>
    /// Edits left unapplied at an earlier visit are dropped here.
    /// </summary>
    public override void OnActive()
    {
        base.OnActive();
        Revert();
    }

    void Revert()
    {
        _edited = ZPQualitySettingsManager.GetCopyOfCurrentQualitySettings();
        ShowValues();
    }

    /// <summary>
    /// All rows run after any change, since one value may be shown twice, as the detail distance is
    /// by its slider and its number.
    /// </summary>
    void ShowValues() => _rows.ForEach(static show => show());

    /// <summary>
    /// Compares values with a fresh copy, so a setting that was changed and then changed back does
    /// not count, and nothing does right after Apply.
    /// </summary>
    bool IsChanged => !_edited.QualitySpecificSettingsEqual(ZPQualitySettingsManager.GetCopyOfCurrentQualitySettings());

    /// <summary>Much of the track is built for one quality, so it is built anew.</summary>
    void Apply()
    {
        if (!IsChanged)
            return;
        // A copy is handed over, so that further edits on this page do not reach the stored
        // settings before the next Apply.
        ZPPersistentData.SetQuality(_edited.Copy());
        ZPPersistentData.Instance.SetPendingSerialize();
        // Without a stage there is nothing to rebuild, and storing the settings is enough.
        if (ZPWorldInfo.RunnerGame?.Stage is { } stage)
            VisualQualityPicker.Reload(stage);
    }

    public override void OnBackButtonPressed()
    {
        if (!IsChanged)
        {
            base.OnBackButtonPressed();
            return;
        }
        // Yes applies before it leaves, and no leaves at once; the edits are then lost, as the
        // next opening reverts them.
        WorldInfo.UISystemController?.Ask(
            "Unapplied Visual Quality Changes",
            "Would you like to apply remaining visual quality settings before closing?",
            "否",
            "是",
            () =>
            {
                Apply();
                base.OnBackButtonPressed();
            },
            declined: base.OnBackButtonPressed
        );
    }
}
