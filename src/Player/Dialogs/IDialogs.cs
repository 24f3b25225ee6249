namespace Zephyrine;

/// <summary>Where dialogs stand, for those that open themselves.</summary>
public interface IDialogs
{
    /// <summary>The one dialog of its kind.</summary>
    T Find<T>()
        where T : Menu, new();

    /// <summary>Shows a dialog over everything that is open.</summary>
    void Show<T>(Action<T> show)
        where T : Menu, new();

    /// <summary>Runs something when no dialog is open and its turn has come: one a tick.</summary>
    /// <param name="isNotice">It only tells something: nobody waits for an answer.</param>
    /// <param name="says">The words of a dialog.</param>
    void PushAction(Action action, DialogTurn turn = DialogTurn.Last, bool isNotice = false, string? says = null);
}
