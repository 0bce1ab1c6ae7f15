using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters.Buttons;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Play.LevelScreen;

/// <summary>
/// While a booster waits for the player's choice: what to choose, and the way out, in the place of the booster bar.
/// </summary>
public sealed class VedevIvuveBoosterUIHandler : LevelBar
{
    private const float Hidden = -Height - 20;

    private readonly Subscriptions _subscriptions = new();
    private readonly VedevIvuvePlayScreen _playScreen;
    private readonly IReadOnlyList<Element> _aroundBoard;
    private readonly Picture _icon = new("icons/claw") { Size = new(150), Dock = Side.Left };
    private readonly Label _label = new() { Inset = new(190, 310, 0, 0), Style = Lettering.Plain(48), Color = Color.White };

    /// <param name="aroundBoard">What makes way when the board moves up to show more of the queue.</param>
    public VedevIvuveBoosterUIHandler(VedevIvuvePlayScreen playScreen, params IReadOnlyList<Element> aroundBoard) : base("Booster choice")
    {
        (_playScreen, _aroundBoard) = (playScreen, aroundBoard);
        Offset = new(0, Hidden);
        var cancel = new SmallButton(Text.Of("BOOSTER_CANCEL", "Cancel"), playScreen.PutBoosterAway, Tone.Red) { Name = "Cancel booster", Size = new(260, 128), Dock = Side.Right };
        Add(new Slot("Choice") { Dock = Side.Top, Size = new(980, 200), Offset = new(0, -40), Content = [_icon, _label, cancel] });
    }

    protected override void OnActiveChanged()
    {
        base.OnActiveChanged();
        _subscriptions.Clear();
        if (!IsActive)
            return;
        _subscriptions
            .On(SignalBus.Get<VedevIvuveDisableBoosterUISignal>(), OnDisableBoosterUi)
            .On(SignalBus.Get<VedevIvuveShooterPickerBoosterStartedSignal>(), OnShooterPickerStarted)
            .On(SignalBus.Get<VedevIvuveShooterPickerBoosterEndedSignal>(), OnShooterPickerEnded)
            .On(SignalBus.Get<VedevIvuvePropellerBoosterStartedSignal>(), OnPropellerStarted)
            .On(SignalBus.Get<VedevIvuveMarkSelectableMachinesSignal>(), OnSelectableMachines)
            .On(SignalBus.Get<VedevIvuveHideBoosterRegretContainerSignal>(), Hide);
    }

    protected override void OnDestroyed()
    {
        _subscriptions.Clear();
        base.OnDestroyed();
    }

    private void OnDisableBoosterUi(bool isDisabled)
    {
        if (isDisabled)
            _playScreen.MoveBoosterHolderDown();
        else
            _playScreen.MoveBoosterHolderUp();
    }

    private void OnShooterPickerStarted()
    {
        Show("icons/claw", Text.Of("BOOSTER_PICK_ANY", "Send any shooter in the queue"));
        ShowAroundBoard(false);
    }

    private void OnPropellerStarted() => Show("icons/propeller", Text.Of("BOOSTER_PICK_PROPELLER", "Choose a shooter to fly over the board"));

    private void OnSelectableMachines(IReadOnlySet<int>? machineIds)
    {
        if (machineIds is { Count: 0 })
            _label.Text = Text.Of("BOOSTER_PICK_NOBODY", "No shooter can use up its bullets now");
    }

    private void Show(string icon, Text text)
    {
        (_icon.Art, _label.Text) = (icon, text);
        Move(0, 0.35f, Ease.OutBack);
    }

    private void Hide(bool immediate) => Move(Hidden, immediate ? 0 : 0.2f, Ease.InBack);

    // The board needs a moment to come back down.
    private void OnShooterPickerEnded() => ShowAroundBoard(true, delay: 0.25f);

    private void ShowAroundBoard(bool isShown, float delay = 0)
    {
        foreach (var element in _aroundBoard)
        {
            element.CatchesTaps = isShown;
            Tweens.Kill(element);
            element.FadeTo(isShown ? 1 : 0, 0.25f).Delay(delay);
        }
    }

    private void Move(float height, float seconds, Ease ease)
    {
        Tweens.Kill(this);
        this.SlideTo(new(0, height), seconds).Ease(ease);
    }
}
