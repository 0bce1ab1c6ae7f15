using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Formatters;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Play.Boosters.PreBoosters.Inventory;
using Oravine.Game.Play.Boosters.Tutorials;

namespace Oravine.Game.Play.Boosters.PreLevel.Buttons;

/// <summary>What a helper's button is told of how the helper stands.</summary>
public readonly record struct PreboosterViewData(string StateName, bool CanUse);

/// <summary>A helper that can be taken along: chosen or not, how many there are, how long it is free, or when it comes.</summary>
public sealed class PreboosterView : Element
{
    private readonly Subscriptions _subscriptions = new();
    private readonly Tile _tile;
    private readonly TimerView _timerView;
    private readonly Label _additionalParamText = new(name: "Strength") { Anchor = Side.TopLeft, Offset = new(62, -42), Size = new(100, 48), Style = Lettering.Heavy(36), Color = Palette.Violet };
    private readonly Element _tick = Marks.Tick(112).At(Side.BottomRight, 28, -24);

    private BindableProperty<TimeSpan>? _timeLeft;
    private PreboosterViewData _data = new(InitializationState.Name, false);
    private int _amount;
    private bool _hasAdditionalParam;

    public PreboosterView(PreBoosterKind kind) : base($"{kind}")
    {
        (Kind, Size) = (kind, new(276, 270));
        _tile = new(Icon, () => Clicked?.Invoke()) { Inset = default };
        _tile.Content = [_timerView = new(_tile.CaptionLabel, TimeFormatterKind.LimitedTimeBoosterFormatter), _additionalParamText, _tick];
        Content = [TutorialObject.On(_tile, PreBoosterTutorialFlowService.IdOf(kind))];
    }

    public event Action? Clicked;

    public PreBoosterKind Kind { get; }

    public int UnlockLevel { get; private set; }

    /// <summary>The name of the state that is shown.</summary>
    public string CurrentState => _data.StateName;

    public bool IsSelected { get; private set; }

    private string Icon => GiftLook.IconOf(new(1, (int)Kind, GiftType.NewPrebooster));

    /// <param name="additionalParam">How strong the helper is, where the backend says so.</param>
    public void OnActivate(int unlockLevel, int? additionalParam)
    {
        (UnlockLevel, _hasAdditionalParam) = (unlockLevel, additionalParam > 0);
        _additionalParamText.Text = Text.Of($"PREBOOSTER_{Kind.ToString().ToUpperInvariant()}_STRENGTH", "{0}", additionalParam ?? 0);
        SetUnselected();
    }

    public void UpdateState(PreboosterViewData data)
    {
        _data = data;
        if (data.StateName == AmountState.Name)
            SetUnselected();
        else
            Show();
    }

    public void UpdateAmount(int amount) => _amount = amount;

    /// <summary>The time is shown while the helper is free for a while. A purchase is heard for as long.</summary>
    public void BindTimer(BindableProperty<TimeSpan> timeLeft)
    {
        _timeLeft = timeLeft;
        _subscriptions.On(SignalBus.Get<PromotionPurchaseCompletedSignal>(), OnPromotionPurchased);
    }

    public void UnbindTimer()
    {
        _timerView.BindTimer(_timeLeft = null);
        _subscriptions.Clear();
    }

    public void OnButtonInteraction(PreboosterViewData data)
    {
        switch (data)
        {
            case { StateName: FreeState.Name }:
                Select(!IsSelected);
                break;
            case { StateName: AmountState.Name, CanUse: false }:
                AskToBuy();
                break;
            case { StateName: AmountState.Name } when IsSelected:
                SetUnselected();
                SignalBus.Get<PreboosterUnSelectedSignal>().Invoke(Kind);
                break;
            case { StateName: AmountState.Name }:
                PreboosterSelectedByButton();
                break;
            case { StateName: UnavailableState.Name }:
                SignalBus.Get<DisplayBubbleMessageSignal>().Invoke(new(
                    $"{Text.Of("prebooster_coming_soon", "Coming Soon")}", new(0, 100), this, Vector2.One, BubbleTextDisplayKind.PreBoosterButtonToolTip));
                break;
        }
    }

    public void PreboosterSelectedByButton()
    {
        SetSelected();
        SignalBus.Get<PreboosterSelectedSignal>().Invoke(Kind, false);
    }

    public void PreboosterSelectedAutomatically()
    {
        if (IsSelected)
            return;
        SetSelected();
        SignalBus.Get<PreboosterSelectedSignal>().Invoke(Kind, true);
    }

    public void SetSelected() => Select(true);

    public void SetUnselected() => Select(false);

    protected override void OnDestroyed()
    {
        _subscriptions.Clear();
        base.OnDestroyed();
    }

    private void Select(bool isSelected)
    {
        if (isSelected && !IsSelected)
            _tile.PopIn();
        IsSelected = isSelected;
        Show();
    }

    private void AskToBuy()
    {
        SignalBus.Get<PreboosterPurchaseIconClicked>().Invoke();
        SignalBus.Get<PreBoosterButtonSignal>().Invoke(Kind);
        ((Signal)SignalBus.Get(PreBoosterMapper.ToSignal(Kind))).Invoke();
    }

    private void OnPromotionPurchased(PromotionPurchaseCompletedPayload purchase)
    {
        if (purchase.OfferData.FirstGift() is { giftType: GiftType.NewPrebooster or GiftType.NewLimitedPrebooster } gift && gift.type == (int)Kind)
            PlayCollected().Forget();
    }

    // What was just bought comes along.
    private async Task PlayCollected()
    {
        UIContainer.Instance!.BlockInputPriority(this);
        try
        {
            PreboosterSelectedAutomatically();
            await _tile.Icon.PunchScale(new(0.3f), 0.45f, swings: 3).Unscaled().Finished();
        }
        finally
        {
            UIContainer.Instance?.DontBlockInputPriority(this);
        }
    }

    private void Show()
    {
        var (state, canUse) = _data;
        var (isClosed, isTimed) = (state is LockedState.Name or UnavailableState.Name, state == TimeLimitedState.Name);
        _tile.Interactable = state != LockedState.Name;
        (_tile.Icon.Art, _tile.Icon.Alpha) = (isClosed ? "icons/lock" : Icon, isClosed || canUse ? 1 : 0.55f);
        _tile.IsChosen = IsSelected || isTimed;
        _tick.Active = IsSelected && !isTimed;
        _additionalParamText.Active = _hasAdditionalParam && !isClosed;
        _tile.Caption = state == LockedState.Name ? Text.Of("vi_badge_unlock_level", "Lvl {0}", UnlockLevel) : default;
        _tile.CaptionStrip.Active |= isTimed;
        _timerView.BindTimer(isTimed ? _timeLeft : null);
        ShowBadge(_tile.IsChosen ? null : state switch
        {
            FreeState.Name => new(Text.Of("FREE"), Palette.Green) { Pivot = new(0.75f, 0.5f) },
            AmountState.Name when canUse => new($"{_amount}", Palette.Blue),
            AmountState.Name => Badge.WithIcon("icons/plus", Palette.Green),
            _ => null,
        });
    }

    private void ShowBadge(Badge? badge)
    {
        _tile.Badge = badge;
        // The word for a free one stays at the top, where the hand does not cover it.
        if (badge != null && CurrentState == AmountState.Name)
            (badge.Anchor, badge.Offset, badge.Scale) = (Side.BottomRight, new(-28, 22), new(1.4f));
    }
}
