namespace Zephyrine;

/// <summary>What is seen of the game behind a menu. Only with none can the game behind be touched.</summary>
public enum Backdrop
{
    None,
    Clear,
    Dimmed,
    Blurred,
}

/// <summary>A page over the whole window that waits on the stack of menus, or a dialog over them.</summary>
public abstract class Menu : BaseWidget
{
    static readonly Color _upper = Color.Hex("2A3A4438"),
        _lower = Color.Hex("2A282698"),
        _dim = Color.Hex("1A1C2490");

    /// <summary>The sheet on which the menu is built.</summary>
    public SceneObject Page { get; private set; } = null!;

    /// <summary>Whether the page only asks a question: then keys begin at the main control each time, as in a dialog.</summary>
    public virtual bool IsQuestion => false;

    /// <summary>The control that Enter presses unless the player marks another; the largest button if null.</summary>
    public virtual Control? Main { get; protected set; }

    /// <summary>Called when Enter is pressed and there is no control to mark.</summary>
    public virtual void Proceed() { }

    /// <summary>The part whose controls keys can reach; usually the whole menu.</summary>
    public virtual SceneObject Walked => Object;

    public virtual Backdrop Backdrop => Backdrop.Blurred;

    protected override SceneObject? Body => Page;

    /// <summary>Whether the page fills a high window; otherwise it keeps its height, in the middle.</summary>
    protected virtual bool FillsHeight => true;

    /// <summary>Builds the page, once, before it is first shown.</summary>
    protected abstract void Build(SceneObject page);

    /// <summary>Whether something else may close the menu, and not only the player.</summary>
    public virtual bool CanBeLeft => !RestrictBackButton;

    /// <summary>Shows the menu again after something else has closed it; null if it need not come back.</summary>
    internal virtual Action<IDialogs>? Again => null;

    /// <summary>Called once, by the code that loads the menu.</summary>
    public virtual void Initialize()
    {
        if (Backdrop != Backdrop.None)
        {
            var behind = Kit.Node(Object, "Backdrop", Frame.Fill());
            behind.Add(new WindowFit());
            behind.Add(
                Backdrop switch
                {
                    Backdrop.Clear => new Shade { Tint = Color.Clear },
                    Backdrop.Dimmed => new Shade { Tint = _dim },
                    _ => new Shade { Tint = _upper, Lower = _lower },
                }
            );
        }
        Page = Kit.Node(Object, "Page", Frame.Fill());
        Build(FillsHeight ? Page : Kit.Node(Page, "Middle", Frame.Sized(Screen.Width, Screen.LeastHeight)));
    }

    /// <summary>The back key was pressed while this menu was foremost.</summary>
    public virtual void OnBackButtonPressed() { }
}
