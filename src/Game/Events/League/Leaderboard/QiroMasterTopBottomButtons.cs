namespace Oravine.Game.Events.League.Leaderboard;

/// <summary>Two buttons that lead to the ends of a long list. They show while it moves, and a little longer.</summary>
public sealed class QiroMasterTopBottomButtons : Component, IUpdate
{
    private const int MinItemsCount = 7;
    private const float AutoHideDelay = 3;
    private const float FadeDuration = 0.2f;

    private readonly QiroMasterLeaderBoardListAdapter _adapter;
    private double _topButtonHideTime, _bottomButtonHideTime;

    public QiroMasterTopBottomButtons(QiroMasterLeaderBoardListAdapter adapter)
    {
        _adapter = adapter;
        TopButton = Make("To the top", OnTopButtonDown, 0);
        BottomButton = Make("To the bottom", OnBottomButtonDown, MathF.PI);
        adapter.List.Moved += OnLeaderBoardScroll;
    }

    public SmallButton TopButton { get; }

    public SmallButton BottomButton { get; }

    private static double Now => Stage.Clock.UnscaledTime;

    /// <summary>Both go until the list moves.</summary>
    public void Initialize()
    {
        (_topButtonHideTime, _bottomButtonHideTime) = (0, 0);
        (TopButton.Active, BottomButton.Active) = (false, false);
    }

    public void Update()
    {
        Fade(TopButton, _topButtonHideTime);
        Fade(BottomButton, _bottomButtonHideTime);
    }

    protected override void OnDisable() => Initialize();

    private static SmallButton Make(string name, Action onClick, float turn)
    {
        var button = SmallButton.WithIcon("icons/arrow", onClick, Tone.Blue);
        (button.Name, button.Size, button.Active) = (name, new(112), false);
        button.Icon.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI / 2 + turn);
        return button;
    }

    private static void Fade(SmallButton button, double hideTime)
    {
        if (!button.Active)
            return;
        var isShown = Now < hideTime;
        button.CatchesTaps = isShown;
        var step = Stage.Clock.UnscaledDelta / FadeDuration;
        button.Alpha = Math.Clamp(button.Alpha + (isShown ? step : -step), 0, 1);
        button.Active = isShown || button.Alpha > 0;
    }

    private static double Show(SmallButton button, bool isShown)
    {
        if (isShown && !button.Active)
            (button.Alpha, button.Active) = (0, true);
        return isShown ? Now + AutoHideDelay : 0;
    }

    private void OnLeaderBoardScroll()
    {
        if (_adapter.ItemsCount <= MinItemsCount)
        {
            Initialize();
            return;
        }

        // From an end at which all rows are seen there is no way to go.
        var place = _adapter.List.NormalizedPosition.Y;
        if (place is <= 0 or >= 1 && _adapter.TryGetVisibleItemsIndexRange(out var first, out var last) && first == 0 && last == _adapter.ItemsCount - 1)
            return;
        SetShown(top: place < 1, bottom: place > 0);
    }

    private void SetShown(bool top, bool bottom) =>
        (_topButtonHideTime, _bottomButtonHideTime) = (Show(TopButton, top), Show(BottomButton, bottom));

    private void OnTopButtonDown()
    {
        _adapter.MoveToTop();
        SetShown(top: false, bottom: true);
    }

    private void OnBottomButtonDown()
    {
        _adapter.MoveToBottom();
        SetShown(top: true, bottom: false);
    }
}
