using static Zephyrine.ZPQualitySettings;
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

    /// <summary>A value that each press changes to the next one.</summary>
    sealed record Cycle(string Name, Action<ZPQualitySettings> Next, Func<ZPQualitySettings, string> Shown);

    static readonly Cycle[] _cycles =
    [
        new(
            "角色阴影",
            static s => s.RunnerAndChaserShadow = CycleValueShadow(s.RunnerAndChaserShadow),
            static s =>
                s.RunnerAndChaserShadow switch
                {
                    Shadow.None => "无",
                    Shadow.Blob => "圆影",
                    _ => "真实",
                }
        ),
        new(
            "角色光照",
            static s => s.RunnerAndChaserLighting = CycleValueLighting(s.RunnerAndChaserLighting),
            static s => NameOf(s.RunnerAndChaserLighting)
        ),
        new(
            "载具光照",
            static s => s.SkinnedTrackLighting = CycleValueLighting(s.SkinnedTrackLighting),
            static s => NameOf(s.SkinnedTrackLighting)
        ),
        new(
            "道具阴影",
            static s => s.BonusItemShadows = CycleValuePickupBlobShadow(s.BonusItemShadows),
            static s => s.BonusItemShadows == PickupBlobShadow.On ? "开" : "关"
        ),
        new(
            "沿途装饰",
            static s => s.TrackPieceQualityObjects = CycleValueTrackPieceQuality(s.TrackPieceQualityObjects),
            static s =>
                s.TrackPieceQualityObjects switch
                {
                    TrackPieceQuality.None => "无",
                    TrackPieceQuality.Low => "少",
                    TrackPieceQuality.Medium => "适中",
                    _ => "丰富",
                }
        ),
        new(
            "阴影精度",
            static s => s.MasterTextureQuality = CycleValueTextureQuality(s.MasterTextureQuality),
            static s =>
                s.MasterTextureQuality switch
                {
                    TextureQuality.FullQuality => "精细",
                    TextureQuality.HalfQuality => "一般",
                    TextureQuality.QuarterQuality => "粗略",
                    _ => "最低",
                }
        ),
        new(
            "阴影边缘",
            static s => s.TextureFilterMode = CycleValueFilterMode(s.TextureFilterMode),
            static s =>
                s.TextureFilterMode switch
                {
                    TextureFilter.Point => "锯齿",
                    TextureFilter.Bilinear => "平滑",
                    _ => "柔和",
                }
        ),
        new(
            "阴影柔化",
            static s => s.AnisotropicSetting = CycleValueAnisotropicFiltering(s.AnisotropicSetting),
            static s =>
                s.AnisotropicSetting switch
                {
                    Anisotropic.Disable => "关",
                    Anisotropic.Enable => "开",
                    _ => "始终",
                }
        ),
    ];

    static string NameOf(Lighting lighting) => lighting == Lighting.Diffuse ? "立体" : "平面";

    readonly List<Label> _values = [];
    Slider _pixelLights = null!,
        _detail = null!,
        _coins = null!;
    Label _detailNumber = null!;
    ZPQualitySettings _edited = new();

    protected override string Title => "Graphics Screen";

    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, -BarHeight - 24, CardWidth, 100), "Card").Object;
        card.Add(Layout.Column(side: 36, top: 24, bottom: 24, widens: true, fits: true));
        var right = Frame.At(Frame.Right, 0, 0, ControlWidth, 34);
        foreach (var cycle in _cycles)
        {
            var button = Kit.Button(
                Row(cycle.Name),
                "Button_Wood",
                Frame.At(Frame.Right, 0, 0, ControlWidth, 66),
                " ",
                32,
                () =>
                {
                    cycle.Next(_edited);
                    ShowValues();
                },
                "Next"
            );
            _values.Add(button.Object.Below<Label>()!);
        }
        _pixelLights = Kit.Slider(Row("光源数量"), right, 0, value => _edited.PixelLightCount = (int)value);
        _pixelLights.IsWhole = true;
        var detail = Row("细节距离");
        _detailNumber = Kit.Text(detail, "", Frame.At(Frame.Left, 190, 0, 90, 50), 28, Kit.Quiet, name: "Number");
        _detail = Kit.Slider(detail, right, LeastDetail, OnDetailChanged);
        (_detail.Max, _detail.Min) = (MostDetail, LeastDetail);
        _coins = Kit.Slider(Row("飞向能量槽的金币"), right, 0, value => _edited.CoinsToMeterPct = value);

        Kit.Button(page, "Button_Wood", Frame.At(Frame.Bottom, -160, 36, 290, 100), "RESET TO CURRENT", 40, Revert, "Revert");
        Kit.Button(page, "Button_Green", Frame.At(Frame.Bottom, 160, 36, 290, 100), "APPLY CHANGES", 40, Apply, "Apply");

        SceneObject Row(string name)
        {
            var row = Kit.Node(card, name, Frame.At(Frame.Top, 0, 0, CardWidth, RowHeight));
            Kit.Text(row, name, Frame.At(Frame.Left, 6, 0, 180, 56), 34, Kit.Quiet, Frame.Left);
            return row;
        }
    }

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

    void ShowValues()
    {
        for (int i = 0; i < _cycles.Length; i++)
            _values[i].Text = _cycles[i].Shown(_edited);
        _pixelLights.SetQuietly(_edited.PixelLightCount);
        _detail.SetQuietly(_edited.LodBias);
        _coins.SetQuietly(_edited.CoinsToMeterPct);
        _detailNumber.Write(_edited.LodBias, "F2");
    }

    void OnDetailChanged(float value)
    {
        _edited.LodBias = value;
        _detailNumber.Write(value, "F2");
    }

    bool IsChanged => !_edited.QualitySpecificSettingsEqual(ZPQualitySettingsManager.GetCopyOfCurrentQualitySettings());

    /// <summary>Much of the track is built for one quality, so it is built anew.</summary>
    void Apply()
    {
        if (!IsChanged)
            return;
        ZPPersistentData.SetQuality(_edited.Copy());
        ZPPersistentData.Instance.SetPendingSerialize();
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
