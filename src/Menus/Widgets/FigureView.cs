namespace Zephyrine;

/// <summary>Shows a character in person. Until its content has come, a wheel turns in its place; when it does not come, the player may try again.</summary>
public sealed class FigureView(ModelView view, Button again) : Component
{
    /// <summary>Seconds in which most characters come: until then a wheel is not worth a look.</summary>
    const float Patience = 0.3f;

    readonly LoadingSpinner _spinner = LoadingSpinner.Create(view.Object, Frame.At(Frame.Middle, 0, 70, 84, 84));
    readonly Label _state = Kit.Text(view.Object, "", Frame.Sized(300, 50), 34, Kit.Light, name: "State");
    Action<Mannequin>? _came;
    int _shown = CharacterData.InvalidID;

    /// <summary>The view in which the figure stands.</summary>
    public ModelView View => view;

    /// <summary>Null while it is still on its way.</summary>
    [Live]
    public Mannequin? Figure { get; private set; }

    static CharacterManager Characters => CharacterManager.SharedInstance;

    public static FigureView Create(SceneObject parent, Frame frame)
    {
        var view = Kit.Model(parent, frame, share: 0);
        (view.Heading, view.Middle) = (168, 0.95f);
        var again = Kit.Button(view.Object, "Button_Blue", Frame.At(Frame.Middle, 0, -66, 200, 72), "Retry", 36, name: "Again");
        var made = view.Object.Add(new FigureView(view, again));
        again.Clicked = made.Load;
        return made;
    }

    /// <param name="came">Told of the figure as soon as it stands there, dressed by its player.</param>
    public void Show(int character, Action<Mannequin>? came = null)
    {
        (_shown, _came, Figure) = (character, came, null);
        view.Show(null);
        Load();
    }

    void Load()
    {
        Tell("", isWaiting: false);
        CancelDelay();
        if (CharacterManager.GetCharacterDataByCharacterId(_shown) is not { } character)
            return;
        if (!character.IsLoaded)
            Characters.LoadRequiredCharacters(_shown, inUnloadOthers: false);
        // The figure may have come within the call.
        OnLoaded(_shown);
        if (Figure is null)
            Delay(Patience, () => Tell("Loading...", isWaiting: true));
    }

    void Tell(string state, bool isWaiting, bool hasFailed = false)
    {
        _state.Text = state;
        (_spinner.Object.Active, again.Object.Active) = (isWaiting, hasFailed);
    }

    void OnLoaded(int character)
    {
        if (character != _shown || Figure is not null)
            return;
        if (view.Show(CharacterManager.GetCharacterDataByCharacterId(character)?.MenuDataPrefab) is not { } model)
            return;
        CancelDelay();
        Tell("", isWaiting: false);
        Figure = Mannequin.Dress(model, character, hasShade: true);
        _came?.Invoke(Figure);
    }

    void OnFailed(int character)
    {
        if (character != _shown)
            return;
        CancelDelay();
        Tell("加载失败", isWaiting: false, hasFailed: true);
    }

    void OnProgress(int character, float share)
    {
        if (character == _shown && _spinner.Object.Active && share < 1)
            _state.Text = $"加载中……{share:0%}";
    }

    protected override void Enabled()
    {
        Characters.Loaded += OnLoaded;
        Characters.Failed += OnFailed;
        Characters.Progressed += OnProgress;
        // The figure may have come while nobody looked.
        if (_shown != CharacterData.InvalidID && Figure is null)
            OnLoaded(_shown);
    }

    protected override void Disabled()
    {
        Characters.Loaded -= OnLoaded;
        Characters.Failed -= OnFailed;
        Characters.Progressed -= OnProgress;
    }
}
