namespace Zephyrine;

/// <summary>A component of which a game has one: the first stays, a second one goes at once.</summary>
public abstract class BaseMonoController<T> : Component
    where T : BaseMonoController<T>
{
    static readonly PerGame<T?> _instance = new();

    /// <summary>Null until one was created.</summary>
    public static T? Instance => _instance.Value.Live();

    protected override void Created()
    {
        if (Instance is not { } first)
        {
            _instance.Value = (T)this;
            return;
        }
        KorvexLog.Error(
            typeof(T).Name,
            "Appears to be two instances of {0} ({1} and {2}). Only one is allowed",
            typeof(T).Name,
            first.Object.Name,
            Object.Name
        );
        if (first.Object == Object)
            Destroy();
        else
            Object.Destroy();
    }
}
