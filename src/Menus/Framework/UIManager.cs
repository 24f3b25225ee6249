namespace Zephyrine;

/// <summary>
/// Keeps the loaded menus and the stack of open ones, of which only the top one is active. The stack changes at the end of
/// the tick, so that a button may replace the menu that it belongs to.
/// </summary>
public class UIManager : Component
{
    readonly record struct Loaded(string Name, UIMenuSet Set, Menu Menu);

    readonly List<Loaded> _loaded = [];
    readonly List<Menu> _stack = [];

    /// <summary>All that can be opened, by name.</summary>
    public Dictionary<string, (UIMenuSet Set, Type Type)> Menus { get; } = new(MenuAttribute.All);

    /// <summary>The set that newly loaded menus belong to.</summary>
    public UIMenuSet ActiveMenuSet { get; private set; }

    /// <summary>The open menus and, above them, the dialogs.</summary>
    protected SceneObject Sheet { get; private set; } = null!;
    SceneObject _menus = null!;
    Group _veil = null!;

    /// <summary>The top of the stack, or null.</summary>
    public Menu? ActiveMenu => _stack.Count > 0 ? _stack[^1].Live() : null;

    /// <summary>Whether a menu is open, and whether there is one to go back to, also after those that leave in this tick.</summary>
    protected bool IsMenuOpen => _stack.Count > _leaving;
    public bool HasStack => _stack.Count - _leaving > 1;

    /// <summary>A menu is about to open, when this tick ends.</summary>
    protected bool IsMenuComing => _coming > 0;
    int _leaving,
        _coming;

    public bool IsOpen(string name) => _loaded.Exists(l => l.Name == name && _stack.Contains(l.Menu));

    /// <summary>The names of the open menus from the lowest up, for reports.</summary>
    public string GetSceneStackAsCSV() => string.Join(',', _stack.Select(static menu => menu.Object.Name));

    protected override void Created()
    {
        Sheet = Canvas.Create("Interface", order: 20).Object;
        Sheet.IsKept = true;
        _menus = Kit.Node(Sheet, "Menus", Frame.Fill());
        _veil = _menus.Add<Group>();
    }

    protected override void Destroyed() => Sheet.Destroy();

    /// <summary>Takes all menus out of sight, or brings them back. Dialogs stay.</summary>
    public void VeilMenus(bool veil)
    {
        _veil.IsInteractable = !veil;
        World.Current.Tweens.Kill(_veil);
        UIUtilities.FadeOut(_veil, veil ? 0 : 1, inFadeDuration: 0.2f);
    }

    /// <summary>Loads every menu of a set ahead; with a landing menu, that one is pushed.</summary>
    public void LoadMenuSet(UIMenuSet set, string? landing = null)
    {
        ActiveMenuSet = set;
        foreach (var (name, menu) in Menus)
            if (menu.Set == set)
                Load(name);
        if (landing is not null)
            PushMenu(landing);
    }

    /// <summary>Pushes a menu that belongs to a set from now on.</summary>
    public Menu? OpenMenu(UIMenuSet set, string name)
    {
        ActiveMenuSet = set;
        return PushMenu(name);
    }

    /// <summary>Closes and drops all menus that were loaded while the set was the active one.</summary>
    public void UnloadMenuSet(UIMenuSet set)
    {
        var old = ActiveMenu;
        for (int i = _loaded.Count - 1; i >= 0; i--)
        {
            if (_loaded[i].Set != set)
                continue;
            var menu = _loaded[i].Menu;
            _loaded.RemoveAt(i);
            if (_stack.RemoveAll(m => m == menu) > 0 && menu == old)
                menu.OnInactive();
            menu.Dismiss();
        }
        if (ActiveMenu is { } next && next != old)
            Activate(next);
    }

    /// <summary>Puts a menu on top, and loads it first when needed; null when there is none of that name.</summary>
    public Menu? PushMenu(string name)
    {
        if (Load(name) is not { } menu)
            return null;
        _coming++;
        Run(Push());
        return menu;

        IEnumerator<Wait> Push()
        {
            yield return Wait.EndOfFrame;
            _coming--;
            if (!menu.IsAlive())
                yield break;
            ActiveMenu?.OnInactive();
            _stack.Add(menu);
            menu.Object.SiblingIndex = _menus.Children.Count - 1;
            menu.Show();
            Activate(menu);
        }
    }

    /// <summary>Removes the top menu and activates the one below.</summary>
    public void PopActive()
    {
        _leaving++;
        Run(Pop());

        IEnumerator<Wait> Pop()
        {
            yield return Wait.EndOfFrame;
            _leaving--;
            if (_stack.Count == 0)
                yield break;
            var menu = _stack[^1];
            _stack.RemoveAt(_stack.Count - 1);
            menu.OnInactive();
            menu.Hide();
            if (ActiveMenu is { } next)
                Activate(next);
        }
    }

    /// <summary>Closes everything that is open, at once.</summary>
    public void ResetStack()
    {
        ActiveMenu?.OnInactive();
        for (; _stack.Count > 0; _stack.RemoveAt(_stack.Count - 1))
            _stack[^1].Hide();
    }

    void Activate(Menu menu)
    {
        menu.OnActive();
        Reports.Send(ZPEventNames.Screen, ("Name", menu.Object.Name));
    }

    Menu? Load(string name)
    {
        foreach (var loaded in _loaded)
            if (loaded.Name == name)
                return loaded.Menu;
        if (!Menus.TryGetValue(name, out var found))
        {
            KorvexLog.Error("UIMANAGER", "Couldn't push menu {0}. No mapped UGUI screen exists!", name);
            return null;
        }
        var menu = (Menu)Make(found.Type, _menus, name);
        _loaded.Add(new(name, ActiveMenuSet, menu));
        return menu;
    }

    /// <summary>Builds a menu or dialog, which stays hidden.</summary>
    protected static Menu Make(Type type, SceneObject parent, string name)
    {
        var node = Kit.Node(parent, name, Frame.Fill());
        var menu = (Menu)node.Add(type);
        menu.Initialize();
        node.Active = false;
        return menu;
    }

    protected override void LateUpdate()
    {
        // While the interface is hidden, the world is looked at by itself, without the menu's backdrop.
        var behind = Sheet.Get<Canvas>()!.IsEnabled ? ActiveMenu?.Backdrop : null;
        if (ZPWorldInfo.RunnerGame?.Stage is not { } stage || stage.TheCamera?.Object.Get<Camera>() is not { } camera)
            return;
        camera.IsBlurred = behind == Backdrop.Blurred;
        float far =
            behind == Backdrop.Clear && stage.TheRunner is { } runner
                ? (runner.Object.Position - camera.Object.Position).Length()
                : float.MaxValue;
        // Within eight metres the runner poses for the camera. What stands right behind him is still sharp.
        camera.SoftFrom = far < 8 ? far + 2.5f : 0;
    }
}
