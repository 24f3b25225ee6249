namespace Zephyrine;

/// <summary>A plain class of which a game has one: it is made when somebody first asks for it.</summary>
public abstract class BaseClassController<T>
    where T : BaseClassController<T>, new()
{
    static readonly PerGame<T> _instance = new(static () => new());

    public static T Instance => _instance.Value;

    protected BaseClassController() => init();

    /// <summary>Comes once, before anybody has the object.</summary>
    protected virtual void init() { }
}
