namespace Oravine.Game.Teams.Screens.Chat;

/// <summary>The panel on which a message is written. It grows with the text up to four lines, and closes when the player turns to something else.</summary>
public sealed class TeamsChatComposer : Plate
{
    private const float MinimumInputHeight = 100;
    private const float TextPadding = 36;
    private const float PanelPadding = 28;
    private const float Foot = TeamsChatView.FootBelow + TeamsChatView.FootMargin;
    private const float SideMargin = 32;
    private const float SendSize = 132;
    private const int MostLines = 4;

    private readonly InputField _input = new(name: "Message text") { Style = TeamsChatTextMeasure.Style, HasLines = true, Limit = int.MaxValue, Pivot = Side.Bottom };
    private readonly SmallButton _send;
    private bool _canSend;

    public TeamsChatComposer() : base(TeamsChatView.Foot, "Composer")
    {
        (AnchorMin, AnchorMax, Pivot, Offset, Active, Tappable) = (Side.BottomLeft, Side.BottomRight, Side.Bottom, new(0, -TeamsChatView.FootBelow), false, true);
        _send = new(default, Submit, Tone.Green, "icons/send") { Name = "Send message", Dock = Side.BottomRight, Size = new(SendSize, MinimumInputHeight), Offset = new(-SideMargin, Foot) };
        (_input.AnchorMin, _input.AnchorMax, _input.Offset) = (Side.BottomLeft, Side.BottomRight, new(-(SendSize + SideMargin) / 2, Foot));
        _input.Companion = _send;
        _input.Changed += OnTextChanged;
        _input.Submitted += _ => Submit();
        _input.FocusLost += () => CloseAfterTap().Forget();
        Platform.Paused += OnPaused;
        Content = [_input, _send];
        LayOut();
    }

    public event Action<string>? TextChanged;

    public event Action? Submitted;

    public event Action? Closed;

    /// <summary>The panel has another height now, or has come or gone.</summary>
    public event Action? LayoutChanged;

    public bool IsOpen => Active;

    public string Text => _input.Text;

    /// <summary>How much of the chat it covers.</summary>
    public float Height => Size.Y - TeamsChatView.FootBelow;

    public void Open(string placeholder)
    {
        if (IsOpen)
            return;
        Active = true;
        SetText("");
        _input.Placeholder = placeholder;
        _input.Focus();
        LayoutChanged?.Invoke();
    }

    public void Close()
    {
        if (!IsOpen)
            return;
        Active = false;
        SetText("");
        Closed?.Invoke();
        LayoutChanged?.Invoke();
    }

    /// <summary>Does not raise <see cref="TextChanged"/>.</summary>
    public void SetText(string text)
    {
        _input.Text = text;
        Refresh();
    }

    public void SetCanSend(bool canSend)
    {
        _canSend = canSend;
        Refresh();
    }

    protected override void OnDestroyed()
    {
        Platform.Paused -= OnPaused;
        base.OnDestroyed();
    }

    // A tap elsewhere closes the panel once the finger is lifted, so that what was tapped does not move away beneath it.
    private async Task CloseAfterTap()
    {
        await Wait.Until(() => Pointer.Touches.Count == 0);
        if (!IsDestroyed && !_input.IsFocused)
            Close();
    }

    private void OnPaused(bool isPaused)
    {
        if (isPaused)
            Close();
    }

    private void OnTextChanged(string text)
    {
        TextChanged?.Invoke(text);
        Refresh();
    }

    private void Submit()
    {
        if (IsOpen && _canSend && !string.IsNullOrWhiteSpace(Text))
            Submitted?.Invoke();
    }

    private void Refresh()
    {
        _send.Interactable = _canSend && !string.IsNullOrWhiteSpace(Text);
        var height = Size.Y;
        LayOut();
        if (IsOpen && Size.Y != height)
            LayoutChanged?.Invoke();
    }

    private void LayOut()
    {
        var height = MathF.Max(MinimumInputHeight, TextPadding + Math.Min(_input.LineCount, MostLines) * _input.LineHeight);
        _input.Size = new(-SendSize - 3 * SideMargin, height);
        Size = new(0, height + PanelPadding + Foot);
    }
}
