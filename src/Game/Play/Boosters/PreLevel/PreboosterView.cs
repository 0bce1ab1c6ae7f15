using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Formatters;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Play.Boosters.PreBoosters.Inventory;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <summary>A helper that can be taken along: chosen or not, how many there are, how long it is free, or when it comes.</summary>
public sealed class PreboosterView : Element
{
    private readonly PreboosterInventoryHandler _handler;
    private readonly PreboostersController _controller;
    private readonly Tile _tile;
    private readonly TimerView _timer;
    private readonly Picture _hand = new("icons/hand", "Hand") { Size = new(170), Pivot = new(0.45f, 0.94f), Offset = new(48, -46), Shadow = 12, Active = false };

    private bool _wasSelected;

    public PreboosterView(PreboosterInventoryHandler handler, PreboostersController controller) : base(handler.Kind.ToString())
    {
        (_handler, _controller, Size) = (handler, controller, new(276, 270));
        _tile = new(Icon, OnButtonClicked) { Inset = default };
        _tile.Add(_timer = new(_tile.CaptionLabel, TimeFormatterKind.LimitedTimeBoosterFormatter));
        Content = [_tile, _hand];
        _hand.ScaleTo(0.88f, 0.45f).Ease(Ease.InOutSine).Loops(-1, LoopKind.Yoyo).Unscaled();
        _wasSelected = controller.IsSelected(handler);
        UpdateState();
        handler.ViewData.CurrentState.OnValueChanged += OnChanged;
        handler.ViewData.Amount.OnValueChanged += OnChanged;
        controller.SelectionChanged += UpdateState;
    }

    private string Icon => GiftLook.IconOf(new(1, (int)_handler.Kind, GiftType.NewPrebooster));

    protected override void OnDestroyed()
    {
        _handler.ViewData.CurrentState.OnValueChanged -= OnChanged;
        _handler.ViewData.Amount.OnValueChanged -= OnChanged;
        _controller.SelectionChanged -= UpdateState;
        base.OnDestroyed();
    }

    private void OnChanged<T>(T value) => UpdateState();

    private void UpdateState()
    {
        var (state, isSelected) = (_handler.State, _controller.IsSelected(_handler));
        var isClosed = state is LockedState or UnavailableState;
        _tile.Interactable = state is not LockedState;
        _tile.Icon.Art = isClosed ? "icons/lock" : Icon;
        _tile.Icon.Alpha = isClosed || _handler.CanUse() ? 1 : 0.4f;
        _tile.IsChosen = isSelected;
        _tile.Caption = state is LockedState ? Text.Of("LEVEL_TITLE", "Level {0}", _handler.UnlockLevel) : default;
        _timer.BindTimer(null);
        if (state is TimeLimitedState)
        {
            _tile.CaptionStrip.Active = true;
            _timer.BindTimer(_handler.ViewData.TimeLeft);
        }

        _tile.Badge = state switch
        {
            _ when isSelected => Badge.WithIcon("icons/check", Palette.Green),
            FreeState => new(Text.Of("FREE"), Palette.Green) { Pivot = new(0.75f, 0.5f) },
            AmountState when !_handler.CanUse() => Badge.WithIcon("icons/plus", Palette.Green),
            AmountState => new($"{_handler.ViewData.Amount.Value}", Palette.Blue),
            _ => null,
        };
        if (_tile.Badge is { } badge && state is AmountState or TimeLimitedState)
            badge.Scale = new(1.4f);
        _hand.Active = state is FreeState && !isSelected;
        if (isSelected && !_wasSelected)
            _tile.PopIn();
        _wasSelected = isSelected;
    }

    private void OnButtonClicked()
    {
        if (_handler.State is UnavailableState)
            SignalBus.Get<DisplayBubbleMessageSignal>().Invoke(BubbleDisplayerInfo.GetBubbleDisplayerInfoWithLocalizationId(
                "prebooster_coming_soon", new(0, 100), this, Vector2.UnitY, BubbleTextDisplayKind.PreBoosterButtonToolTip));
        else if (_handler.CanUse())
            _controller.Toggle(_handler);
        else
            UIContainer.Instance!.ScreenManager.OpenScreen(
                PreBoosterOfferPopUp.Name, new PreBoosterOfferArguments(_handler.Kind, onBought: () => _controller.Toggle(_handler)));
    }
}
