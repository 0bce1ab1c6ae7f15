using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Formatters;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Play.Boosters.Inventory;

namespace Oravine.Game.Play.Boosters.Buttons;

// How many there are, what one costs, how long it is free, or when it comes.
public sealed partial class BoosterButtonController
{
    private const float ShakeWidth = 10;

    private static readonly TimeSpan LastSecond = TimeSpan.FromSeconds(1);

    private readonly Tile _tile;
    private readonly BoosterButtonImageActivator _standardButton;
    private readonly Badge _count = new("") { Anchor = Side.TopRight, Offset = new(-8, -12) };
    private readonly Pill _price = new("icons/coin", "", height: 54) { Name = "Price", Anchor = Side.Bottom, Offset = new(10, 0), Size = new(160, 54) };
    private readonly Element _plusIcon = Badge.WithIcon("icons/plus", Palette.Green).At(Side.TopRight, 16, 12);
    private readonly Picture _lock = new("icons/lock", "Lock") { Size = new(132), Offset = new(0, 16) };
    private readonly Badge _caption = Foot();
    private readonly Badge _countdown = Foot();
    private readonly Label _bought = new(name: "Bought") { Anchor = Side.Top, Size = new(200, 80), Style = Lettering.Edged(72), Active = false };
    private readonly TimerView _timerView;
    private readonly BoosterButtonTimerAnimationController _timerAnimation;

    private BoosterStateKind _last;

    public BoosterButtonController(BoosterType type) : base($"{type}")
    {
        (BoosterType, Size) = (type, new(216, 184));
        _tile = new(GiftLook.IconOf(new(1, (int)type, GiftType.Booster))) { Inset = default, Spends = true };
        _tile.ClickedAnyway += OnButtonDown;
        _standardButton = new(_tile.Icon);
        _timerAnimation = new(_tile, _countdown);
        _countdown.Color = Palette.Plum;
        _countdown.Add(_timerView = new(_countdown.Label, TimeFormatterKind.LimitedTimeBoosterFormatter));
        _tile.Content = [_lock, _count, _plusIcon, _caption, _countdown, _price];
        Content = [_tile, _bought, new BoosterButtonAnimationController()];
    }

    /// <summary>Shows how the booster stands now.</summary>
    public void UpdateBoosterButtonUi()
    {
        var now = _handler.State.Value;
        Clear();
        _tile.Interactable = now != BoosterStateKind.Locked;
        switch (now)
        {
            case BoosterStateKind.Locked:
                _lock.Active = true;
                Caption(Text.Of("vi_badge_unlock_level", "Lvl {0}", GetUnLockLevel()), Palette.Lilac);
                break;
            case BoosterStateKind.TimeLimited:
                ActivateTimed(_handler.TimeLeft);
                break;
            // Its time may have run out over this level, whose free use stays.
            case BoosterStateKind.Amount or BoosterStateKind.WithPrice when _handler.CanUseTimed():
            case BoosterStateKind.FreeForTutorial:
                ActivateFree();
                break;
            case BoosterStateKind.Amount:
                _standardButton.ActivateAll(hasFoot: false);
                (_count.Active, _count.Text) = (true, $"{_handler.BoosterViewData.Amount.Value}");
                break;
            case BoosterStateKind.WithPrice:
                ActivatePrice();
                break;
            default:
                ActivatePrice();
                CoreLogger.LogError($"UpdateBoosterButtonUi cannot convert BoosterStateKind {now}", ErrorTags.Global);
                break;
        }

        if (_last == BoosterStateKind.TimeLimited && now != BoosterStateKind.TimeLimited)
            _timerAnimation.PlayDisAppearAnimation();
        else if (_last != now && _last != BoosterStateKind.None && IsActive)
            _tile.PopIn();
        _last = now;
    }

    /// <summary>The countdown as it stands before it comes in for the first time.</summary>
    public void ActivateTimedBeforeAnimation(BindableProperty<TimeSpan> timeLeft)
    {
        Clear();
        _standardButton.ActivateAll();
        if (timeLeft.Value < LastSecond)
        {
            ActivateFree();
            _timerAnimation.PlayTimerFinishedAnimation();
            return;
        }

        _countdown.Active = true;
        _timerView.BindTimer(timeLeft);
    }

    private static Badge Foot() => new("") { Anchor = Side.Bottom, Offset = new(0, 2), MinSize = new(132, 0) };

    private void Clear()
    {
        _standardButton.DeactivateAll();
        _timerView.BindTimer(null);
        foreach (var part in (ReadOnlySpan<Element>)[_lock, _count, _plusIcon, _caption, _countdown, _price])
            part.Active = false;
    }

    private void Caption(Text text, Color color) => (_caption.Active, _caption.Text, _caption.Color) = (true, text, color);

    private void ActivateTimed(BindableProperty<TimeSpan> timeLeft)
    {
        ActivateTimedBeforeAnimation(timeLeft);
        if (_countdown.Active)
            _timerAnimation.PlayTimerIdleAnimation();
    }

    private void ActivateFree()
    {
        _standardButton.ActivateAll();

        // What can't be used again in this level is not offered again either.
        if (!_manager.IsUsedUp(BoosterType))
            Caption(Text.Of("FREE"), Palette.Green);
    }

    // While a promotion sells them in packs, a single one has no price.
    private void ActivatePrice()
    {
        _plusIcon.Active = _inventory.IsBoostersPermanentPromotionActive();
        _standardButton.ActivateAll(hasFoot: _price.Active = !_plusIcon.Active);
        _price.Text = $"{_prices.GetBoosterPrice(BoosterType)}";
    }

    private void OnTimeLeftChanged(TimeSpan timeLeft)
    {
        if (_countdown.Active && timeLeft < LastSecond)
            ActivateTimed(_handler.TimeLeft);
    }

    private Tween Bounce()
    {
        Rest();
        return _tile.PunchScale(new(0.15f), 0.3f, swings: 3).Unscaled();
    }

    private void PlayPurchase(int amount)
    {
        Bounce();
        Tweens.Kill(_bought);
        (_bought.Active, _bought.Text, _bought.Alpha, _bought.Offset) = (true, $"x{amount}", 1, Vector2.Zero);
        _bought.SlideTo(new(0, 110), 0.9f).Ease(Ease.OutQuad).Unscaled();
        _bought.FadeTo(0, 0.3f).Delay(0.7f).Unscaled().OnComplete(() => _bought.Active = false);
    }

    private void Shake()
    {
        Rest();
        Tween.To(0f, 1f, 0.3f, t => _tile.Offset = new(ShakeWidth * MathF.Sin(t * 5 * MathF.PI) * (1 - t), 0)).Ease(Ease.Linear).Unscaled().Of(_tile);
    }

    private void Rest()
    {
        Tweens.Kill(_tile, complete: true);
        _tile.Scale = Vector3.One;
    }
}
