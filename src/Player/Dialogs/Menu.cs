namespace Zephyrine;

/// <summary>What is seen of the game behind a menu. Without any, what is behind can be touched.</summary>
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

    /// <summary>The sheet that it is built on.</summary>
    public SceneObject Page { get; private set; } = null!;

    /// <summary>There is nothing to do here but to answer: whoever uses keys begins at the main control each time, as in a dialog.</summary>
    public virtual bool IsQuestion => false;

    /// <summary>What Enter is for, unless the player marks something else; the largest button if null.</summary>
    public virtual Control? Main => null;

    /// <summary>Enter came while there was nothing to mark.</summary>
    public virtual void Proceed() { }

    /// <summary>What keys walk through: all of it, unless a part has the stage for itself.</summary>
    public virtual SceneObject Walked => Object;

    public virtual Backdrop Backdrop => Backdrop.Blurred;

    protected override SceneObject? Body => Page;

    /// <summary>Otherwise it keeps together in the middle of a window that is higher than usual.</summary>
    protected virtual bool FillsHeight => true;

    /// <summary>Puts the page together, once, before it is first shown.</summary>
    protected abstract void Build(SceneObject page);

    /// <summary>It may close because something else opens, not only when its player is done with it.</summary>
    public virtual bool CanBeLeft => !RestrictBackButton;

    /// <summary>Shows it anew after something else has closed it; null for what nobody waits for.</summary>
    internal virtual Action<IDialogs>? Again => null;

    /// <summary>Called once, by whoever loads the menu.</summary>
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
        Build(FillsHeight ? Page : Kit.Node(Page, "Middle", Frame.At(Frame.Middle, 0, 0, Screen.Width, Screen.LeastHeight)));
    }

    /// <summary>The key that leads back was pressed while this was foremost.</summary>
    public virtual void OnBackButtonPressed() { }
}
