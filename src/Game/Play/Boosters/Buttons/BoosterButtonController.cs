using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Formatters;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Play.Boosters.Inventory;
using Oravine.Game.Play.Boosters.SuperBooster;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Play.Boosters.Buttons;

/// <summary>A booster of the running level: how many there are, what one costs, how long it is free, or when it comes.</summary>
public sealed class BoosterButtonController : Element
{
    private const double BoosterTimeDelay = 0.1;
    private const float ShakeWidth = 14;

    private readonly Subscriptions _subscriptions = new();
    private readonly Tile _tile;
    private readonly Badge _count = new("") { Anchor = Side.TopRight, Offset = new(-8, -12) };
    private readonly Pill _price = new("icons/coin", "", height: 54) { Name = "Price", Anchor = Side.Bottom, Offset = new(10, 0), Size = new(160, 54) };

    // A time, or the level that brings the booster.
    private readonly Badge _foot = new("") { Anchor = Side.Bottom, Offset = new(0, 2), MinSize = new(132, 0) };

    private readonly TimerView _timer;

    private BoosterManager _manager = null!;
    private BoosterInventoryHandler _handler = null!;
    private IPriceService _prices = null!;
    private ISuperBoosterInLevelService? _superBooster;
    private double _lastUse;
    private (BoosterStateKind State, bool IsUsedUp) _last;

    public BoosterButtonController(BoosterType type) : base(type.ToString())
    {
        (BoosterType, Size) = (type, new(216, 184));
        _tile = new(GiftLook.IconOf(new(1, (int)type, GiftType.Booster))) { Inset = default, Spends = true };
        _tile.ClickedAnyway += OnButtonDown;
        _foot.Add(_timer = new(_foot.Label, TimeFormatterKind.LimitedTimeBoosterFormatter));
        _tile.Content = [_count, _foot, _price];
        Add(_tile);
    }

    public BoosterType BoosterType { get; }

    private bool IsUsedUp => _manager.IsUsedUp(BoosterType) || BoosterType == BoosterType.AddSlot && _superBooster is { WasAppliedThisLevel: true };

    [Inject]
    public void Inject(BoosterManager manager, IBoosterInventoryService inventory, IPriceService prices, ISuperBoosterInLevelService? superBooster = null) =>
        (_manager, _handler, _prices, _superBooster) = (manager, inventory.GetBoosterHandler(BoosterType), prices, superBooster);

    /// <summary>Shows how the booster stands now.</summary>
    public void UpdateBoosterButtonUi()
    {
        var now = (State: _handler.State.Value, IsUsedUp);
        var isLocked = now.State == BoosterStateKind.Locked;
        _tile.Interactable = !isLocked && !now.IsUsedUp;
        _tile.Icon.Art = isLocked ? "icons/lock" : GiftLook.IconOf(new(1, (int)BoosterType, GiftType.Booster));
        _tile.Icon.Alpha = now.IsUsedUp ? 0.45f : 1;
        _count.Text = $"{_handler.BoosterViewData.Amount.Value}";
        _timer.BindTimer(null);
        (_foot.Text, _foot.Color) = now switch
        {
            { State: BoosterStateKind.Locked } => (Text.Of("LEVEL_TITLE", "Level {0}", _handler.GetBoosterUnlockLevel()), Palette.Lilac),
            { IsUsedUp: true } => (Text.Of("BOOSTER_USED_UP", "Used"), Palette.Lilac),
            { State: BoosterStateKind.TimeLimited } => ("", Palette.Plum),
            // Its time may have run out over this level, whose free use stays.
            _ when now.State == BoosterStateKind.FreeForTutorial || _handler.CanUseTimed() => (Text.Of("FREE"), Palette.Green),
            _ => (default(Text), Palette.Plum),
        };
        _count.Active = now == (BoosterStateKind.Amount, false) && !_handler.CanUseTimed();
        _foot.Active = !_count.Active && (_foot.Text != default || now.State == BoosterStateKind.TimeLimited);
        _price.Active = !_count.Active && !_foot.Active;
        _price.Text = _price.Active ? Localisation.Number(_prices.GetBoosterPrice(BoosterType)) : "";
        _tile.Icon.Offset = new(0, _count.Active ? 7 : 16);
        if (now == (BoosterStateKind.TimeLimited, false))
            _timer.BindTimer(_handler.TimeLeft);
        if (_last != now && _last.State != BoosterStateKind.None && IsActive)
            _tile.PopIn();
        _last = now;
    }

    protected override void OnActiveChanged()
    {
        base.OnActiveChanged();
        if (IsActive)
        {
            _handler.State.OnValueChanged += OnChanged;
            _handler.BoosterViewData.Amount.OnValueChanged += OnChanged;
            _subscriptions.On(SignalBus.Get<UpdateBoosterButtonUISignal>(), UpdateBoosterButtonUi);
            _subscriptions.On(SignalBus.Get<VedevIvuveBoosterCannotUseSignal>(), OnCannotUse);
            _subscriptions.On(SignalBus.Get<PlayBoosterButtonTimerTutorialAnimationSignal>(), PlayTimerTutorialAnimation);
        }
        else
        {
            StopListening();
        }
    }

    protected override void OnDestroyed()
    {
        StopListening();
        base.OnDestroyed();
    }

    private void StopListening()
    {
        _handler.State.OnValueChanged -= OnChanged;
        _handler.BoosterViewData.Amount.OnValueChanged -= OnChanged;
        _subscriptions.Clear();
    }

    private void OnChanged<T>(T value) => UpdateBoosterButtonUi();

    private void PlayTimerTutorialAnimation(BoosterType type)
    {
        if (type != BoosterType)
            return;
        Tweens.Kill(_tile, complete: true);
        _tile.Scale = Vector3.One;
        _tile.PunchScale(new(0.2f), 0.5f, swings: 5);
    }

    private void OnButtonDown()
    {
        // A second tap in one go must not take a second booster.
        if (Stage.Clock.UnscaledTime <= _lastUse + BoosterTimeDelay)
            return;
        if (_handler.State.Value == BoosterStateKind.Locked)
        {
            ExplainLock();
            return;
        }

        if (IsUsedUp)
        {
            OnCannotUse(BoosterType);
            return;
        }

        if (!_manager.TryClickBoosterButton(BoosterType))
            return;
        _lastUse = Stage.Clock.UnscaledTime;
        SignalBus.Get<BoosterUsedSignal>().Invoke();
    }

    private void ExplainLock()
    {
        var message = Text.Of("booster_locked_button", "Unlocks at Level {0}", _handler.GetBoosterUnlockLevel()).ToString();
        SignalBus.Get<LockedBoosterIconClickedSignal>().Invoke(new(BoosterType, message));
        Explain(message);
    }

    private void OnCannotUse(BoosterType type)
    {
        if (type != BoosterType)
            return;
        Shake();
        Explain(type switch
        {
            BoosterType.Merger => Text.Of("BOOSTER_DENIED_MERGER", "Nothing to merge in the holder yet"),
            BoosterType.Claw => Text.Of("BOOSTER_DENIED_CLAW", "Nobody can be sent now"),
            BoosterType.Propeller => Text.Of("BOOSTER_DENIED_PROPELLER", "Nobody can fly now"),
            _ => Text.Of("BOOSTER_DENIED_ADD_SLOT", "Only one more place in each level"),
        });
    }

    private void Explain(Text message) =>
        SignalBus.Get<DisplayBubbleMessageSignal>().Invoke(new($"{message}", new(0, 100), this, Vector2.One, BubbleTextDisplayKind.BoosterButtonToolTip));

    private void Shake()
    {
        Tweens.Kill(_tile, complete: true);
        _tile.Scale = Vector3.One;
        Tween.To(0f, 1f, 0.3f, t => _tile.Offset = new(ShakeWidth * MathF.Sin(t * 5 * MathF.Tau / 2) * (1 - t), 0)).Ease(Ease.Linear).Unscaled().Of(_tile);
    }
}
