using System.Globalization;

namespace Zephyrine;

/// <summary>Alerts of the system, shown as dialogs of the game: a title, a message and up to three buttons, whose answer goes to all listeners.</summary>
public static class KorvexOSAlertManager
{
    const int MostButtons = 3;

    static readonly PerGame<List<Action<int, string>>> _listeners = new(static () => []);
    static readonly PerGame<Action<string>?[]> _ofButtons = new(static () => new Action<string>?[MostButtons]);

    /// <summary>Told the number and the text of the button.</summary>
    public static event Action<int, string> AlertButtonPressedEvent
    {
        add => _listeners.Value.Add(value);
        remove => _listeners.Value.Remove(value);
    }

    // Told the text of the one button.

    public static event Action<string> AlertButton0PressedEvent
    {
        add => _ofButtons.Value[0] += value;
        remove => _ofButtons.Value[0] -= value;
    }
    public static event Action<string> AlertButton1PressedEvent
    {
        add => _ofButtons.Value[1] += value;
        remove => _ofButtons.Value[1] -= value;
    }
    public static event Action<string> AlertButton2PressedEvent
    {
        add => _ofButtons.Value[2] += value;
        remove => _ofButtons.Value[2] -= value;
    }

    /// <param name="buttons">From left to right. The way back presses the first one.</param>
    public static void ShowAlert(string? title, string? message, params string[] buttons)
    {
        KorvexLog.WarnIf(
            buttons.Length > MostButtons,
            "Utilities",
            "At most 3 buttons are supported for android, trimming all but the first 3"
        );
        // A single button stands in the middle, two to both sides.
        var (left, centre, right) = buttons.Length switch
        {
            < 2 => (-1, 0, -1),
            2 => (0, -1, 1),
            _ => (0, 1, 2),
        };
        WorldInfo.UISystemController?.ShowDialog(
            new()
            {
                TitleText = title ?? "",
                Messages = [message ?? ""],
                LeftButtonText = Text(left),
                LeftCallbackFunc = () => Answer(left),
                CenterButtonText = buttons.Length == 0 ? "好的" : Text(centre),
                CenterCallbackFunc = () => Answer(centre),
                RightButtonText = Text(right),
                RightCallbackFunc = () => Answer(right),
                AndroidBackButtonDialogChoice =
                    left < 0 ? UIDialogWidget.DialogChoice.CenterButton : UIDialogWidget.DialogChoice.LeftButton,
            }
        );

        string Text(int button) => buttons.ElementAtOrDefault(button) ?? "";
        void Answer(int button) =>
            DismissAlert(KorvexPluginMessageHelper.ArrayToString([button.ToString(CultureInfo.InvariantCulture), Text(button)]));
    }

    /// <summary>A button was pressed: its number and its text, as <see cref="KorvexPluginMessageHelper"/> joins them.</summary>
    public static void DismissAlert(string message)
    {
        var answer = KorvexPluginMessageHelper.StringToList(message);
        if (!int.TryParse(answer[0], CultureInfo.InvariantCulture, out int button))
            return;
        string text = answer.ElementAtOrDefault(1) ?? "";
        foreach (var listener in _listeners.Value.ToArray())
            listener(button, text);
        _ofButtons.Value.ElementAtOrDefault(button)?.Invoke(text);
    }
}
