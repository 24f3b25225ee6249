/*
 * Edits one string from the keyboard while this control is the selected one. Update lets Read
 * apply the keys first, then blinks and places the caret. Typed letters, deletions and line breaks
 * all go through Replace into the Text setter, which cuts the text, redraws the labels and reports
 * the change.
 */
using System.Text;

namespace Engine;

/// <summary>Which letters a text input takes.</summary>
public enum Typing
{
    Anything,
    Integer,
    Decimal,
    LettersAndDigits,
    Name,
}

/// <summary>
/// A text that the player types; Chinese can only be pasted. It takes the keys from its first click until another place is touched.
/// </summary>
public sealed class TextInput : Control
{
    const float BlinkSeconds = 0.53f,
        CaretWidth = 3;

    public Label? Label;

    /// <summary>Shown while there is no text.</summary>
    public Label? Placeholder;
    public Shade? Caret;
    public Typing Typing;
    public int Limit = 200;

    /// <summary>Enter begins a new line instead of ending the input.</summary>
    public bool HasLines;

    [Live]
    public Action<string>? Changed;

    /// <summary>Enter submits the text without ending the input: it may have to be mended.</summary>
    public bool GoesOn;

    /// <summary>Shows a dot for each letter.</summary>
    public bool IsHidden;

    /// <summary>Enter was pressed, or another place was touched.</summary>
    [Live]
    public Action<string>? Ended;

    [Live]
    public Action<string>? Submitted;

    string _text = "";
    /// <summary>
    /// The caret as an index into _text, from 0 to its length, in UTF-16 units as Limit is.
    /// </summary>
    int _at;
    float _time;

    [Authored]
    public string Text
    {
        get => _text;
        set
        {
            value = value.Length > Limit ? value[..Limit] : value;
            // A shorter text pulls the caret back: from 5 in "hello", setting "hi" leaves it at 2.
            _at = Math.Min(_at, value.Length);
            if (_text == value)
                return;
            _text = value;
            // The text is stored and drawn before the report, so a listener that sets the same
            // text again ends at the comparison above.
            Show();
            Changed?.Invoke(value);
        }
    }

    public bool IsActive => ReferenceEquals(Screen.Current.Pointers.Selected, this);

    public void Activate()
    {
        Screen.Current.Pointers.Selected = this;
        (_at, _time) = (_text.Length, 0);
    }

    protected internal override void Enabled() => Show();

    protected internal override void Click() => Activate();

    protected internal override void Deselected() => Ended?.Invoke(_text);

    protected internal override void Disabled()
    {
        if (IsActive)
            Screen.Current.Pointers.Selected = null;
    }

    protected internal override void Update()
    {
        _time += Clock.Step;
        if (IsActive)
            Read();
        if (Caret.Live() is { } caret)
        {
            // Visible for the first 0.53 of every 1.06 seconds; Read sets _time to 0 after a
            // change, so the caret shows while typing.
            caret.IsEnabled = IsActive && _time % (2 * BlinkSeconds) < BlinkSeconds;
            if (caret.IsEnabled && Label.Live() is { } label && caret.Object.Area is { } area)
            {
                var (place, height) = label.PlaceOf(_at);
                area.Frame = Frame.Sized(CaretWidth, height);
                caret.Object.Position = label.Object.ToWorld(new(place, 0));
            }
        }
    }

    void Read()
    {
        string before = _text;
        // Each letter is tested against the text that the one before it left: "1.2.3" typed into
        // an empty Decimal input becomes "1.23". Letters that would exceed the limit are dropped
        // one by one.
        foreach (var letter in Input.Typed.EnumerateRunes())
            if (Takes(letter) && _text.Length + letter.Utf16SequenceLength <= Limit)
                Insert(letter.ToString());
        if (Input.IsRepeated(Key.Left))
            _at -= StepBack();
        if (Input.IsRepeated(Key.Right))
            _at += StepOn();
        if (Input.IsPressed(Key.Home))
            _at = 0;
        if (Input.IsPressed(Key.End))
            _at = _text.Length;
        if (Input.IsRepeated(Key.Backspace) && StepBack() is > 0 and var back)
            Replace(_at - back, back, "");
        // At the end StepOn gives 0, so the text stays equal and nothing is reported.
        if (Input.IsRepeated(Key.Delete))
            Replace(_at, StepOn(), "");
        if (Input.IsPressed(Key.Enter))
        {
            if (HasLines && _text.Length < Limit)
                Insert("\n");
            else if (!HasLines)
            {
                Submitted?.Invoke(_text);
                // A listener may have moved the selection elsewhere, so it is cleared only while
                // it is still here.
                if (IsActive && !GoesOn)
                    Screen.Current.Pointers.Selected = null;
            }
        }
        if (_text != before)
            _time = 0;
    }

    void Insert(string letter)
    {
        int next = _at + letter.Length;
        Replace(_at, 0, letter);
        // A Changed listener may have set a shorter text meanwhile, so the caret is limited again.
        _at = Math.Min(next, _text.Length);
    }

    void Replace(int first, int count, string by)
    {
        string changed = _text[..first] + by + _text[(first + count)..];
        // The setter only limits the caret to the new length, so it is put at the change first:
        // Backspace at 5 in ten letters must leave it at 4.
        _at = first;
        Text = changed;
    }

    // Rare characters take two places in a text.
    int StepBack() =>
        _at <= 0 ? 0
        : _at > 1 && char.IsSurrogatePair(_text, _at - 2) ? 2
        : 1;

    int StepOn() =>
        _at >= _text.Length ? 0
        : _at + 1 < _text.Length && char.IsSurrogatePair(_text, _at) ? 2
        : 1;

    bool Takes(Rune letter) =>
        (!Rune.IsControl(letter) || HasLines && letter.Value == '\n')
        && Typing switch
        {
            Typing.Integer => letter.Value is >= '0' and <= '9' || letter.Value == '-' && _at == 0 && !_text.StartsWith('-'),
            Typing.Decimal => letter.Value is >= '0' and <= '9'
                || letter.Value == '-' && _at == 0 && !_text.StartsWith('-')
                || letter.Value == '.' && !_text.Contains('.'),
            Typing.LettersAndDigits => Rune.IsLetterOrDigit(letter),
            Typing.Name => Rune.IsLetter(letter) || letter.Value is ' ' or '\'' or '-' or 0xB7,
            _ => true,
        };

    void Show()
    {
        // One dot for each UTF-16 unit keeps _at a valid place in the label when the text is
        // hidden, too.
        if (Label.Live() is { } label)
            (label.IsLiteral, label.Text) = (true, IsHidden ? new('•', _text.Length) : _text);
        if (Placeholder.Live() is { } placeholder)
            placeholder.IsEnabled = _text.Length == 0;
    }
}
