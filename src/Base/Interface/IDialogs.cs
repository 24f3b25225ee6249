namespace Zephyrine;

/// <summary>The dialogs and their queue, for code that opens dialogs.</summary>
public interface IDialogs
{
    /// <summary>The dialog of a kind; there is one of each.</summary>
    T Find<T>()
        where T : Menu, new();

    /// <summary>Shows a dialog over everything that is open.</summary>
    void Show<T>(Action<T> show)
        where T : Menu, new();

    /// <summary>Runs an action when no dialog is open and its turn has come: one in a tick.</summary>
    /// <param name="isNotice">The action only tells something, and no answer is expected.</param>
    /// <param name="topic">What the dialog that it opens is about.</param>
    void PushAction(Action action, DialogTurn turn = DialogTurn.Last, bool isNotice = false, string topic = "");
}

/// <summary>When a dialog opens: over whatever is open, or before or after those that wait.</summary>
public enum DialogTurn
{
    /// <summary>Opens at once. If it cannot, it waits before all others, in the order of the calls.</summary>
    Now,
    First,
    Last,

    /// <summary>
    /// Waits as the last, and only for the title. A player who has already left the title sees it when he is back there, not over another
    /// menu.
    /// </summary>
    Greeting,
}
