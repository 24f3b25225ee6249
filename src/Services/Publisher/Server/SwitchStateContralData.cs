namespace Zephyrine;

/// <summary>
/// Parts of the game that the publisher's server switches on and off. A part that it has never named is off. When the server does not
/// answer, its last answer counts.
/// </summary>
public sealed class SwitchStateContralData
{
    /// <summary>The switches, by the server's numbers. It also sends others, which this game does not have.</summary>
    public enum SwitchState
    {
        None,
        TelecomConfirm = 13,
        RedeemCode = 16,
        InsetAD = 36,
        VideoAd = 38,
        NativeAD = 81,
        ParentMode = 1000,
    }

    const string LogChannel = "GoodsControl",
        Url = "/game/readCconf",
        GOODS_CONTROL = "goodsControl";

    /// <summary>The number of the lists with switches; the answer contains many others.</summary>
    const int SwitchLists = 24;

    static readonly PerGame<SwitchStateContralData> _instance = new(() => new());

    readonly Dictionary<SwitchState, bool> _switches = [];

    /// <summary>A switch was set for the first time, or has changed.</summary>
    public event Action<SwitchState, bool>? SwitchOnChangeEvent;

    public static SwitchStateContralData Instance => _instance.Value;

    public static bool GetSwitchByType(SwitchState type) => Instance._switches.GetValueOrDefault(type);

    public void GoodsControl() =>
        NetRequest.Call(
            Url,
            [("code", NuvexManager.getDeviceIMEIMD5()), .. ZPKeldaStoreManager.Instance.PayTypeField, ("isNew", "1")],
            data =>
            {
                Analyze(data);
                if (NetRequest.HasServer)
                    World.Current.Settings.Set(GOODS_CONTROL, Describe());
            },
            (_, _) =>
            {
                if (Json.Read(World.Current.Settings.Text(GOODS_CONTROL)) is Dict last)
                    Analyze(last);
            }
        );

    void Analyze(Dict data)
    {
        foreach (var list in (data.GetValueOrDefault("list") as List<object?> ?? []).OfType<Dict>())
            if (Stored.Int(list.GetValueOrDefault("kind")) == SwitchLists)
                foreach (
                    var (name, value) in (list.GetValueOrDefault("conf") as List<object?> ?? [])
                        .OfType<Dict>()
                        .SelectMany(static entry => entry)
                )
                    Set(name, value);
        KorvexLog.WarnIf(!GetSwitchByType(SwitchState.VideoAd), LogChannel, "the publisher keeps rewarded videos back");
    }

    /// <summary>The switches in the form of an answer, without all else that the server sends.</summary>
    string Describe()
    {
        Dict switches = [];
        foreach (var (type, isOn) in _switches)
            switches[type.ToString()] = isOn ? 0 : 1;
        return $$"""{"list":[{"kind":{{SwitchLists}},"conf":[{{Json.Write(switches)}}]}]}""";
    }

    void Set(string name, object? value)
    {
        if (!int.TryParse(Stored.TextOf(value), out int state))
            KorvexLog.Warn(LogChannel, "the switch {0} is neither on nor off", name);
        // Switches that this game does not have are ignored.
        else if (Enum.TryParse(name, out SwitchState type) && Enum.IsDefined(type))
            SetSwitchByType(type, state == 0);
    }

    void SetSwitchByType(SwitchState type, bool isOn)
    {
        if (_switches.TryGetValue(type, out bool was) && was == isOn)
            return;
        _switches[type] = isOn;
        SwitchOnChangeEvent?.Invoke(type, isOn);
    }
}
