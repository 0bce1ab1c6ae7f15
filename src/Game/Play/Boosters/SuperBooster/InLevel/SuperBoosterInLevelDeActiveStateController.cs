using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.Boosters.SuperBooster.InLevel;

/// <summary>A booster that is not charged: a tap tells what is missing.</summary>
public sealed class SuperBoosterInLevelDeActiveStateController : Element
{
    private const string ComingSoonLocalizationKey = "sb_in_level_door_coming_soon";
    private const string DoorLockedLocalizationKey = "sb_in_level_door_locked";
    private const string DoorUnLockedLocalizationKeyPlural = "sb_in_level_door_unlocked";
    private const string DoorUnLockedLocalizationKeySingular = "sb_in_level_door_unlocked_last";
    private const string Asleep = "icons/super-booster-asleep";
    private const string Awake = "icons/super-booster";
    private const string WinsMissing = "Win {0} more levels to activate!";

    private const float TooltipSeconds = 3;

    private readonly Subscriptions _subscriptions = new();
    private readonly EventBadge _toolTipButtonImage;
    private readonly Plate _padlock = Marks.Lock(66);
    private readonly Column _tooltip;
    private readonly LocalizedText _tooltipText = new(name: "Super booster hint") { Style = Lettering.Plain(42) with { Wrap = false }, Color = Palette.Plum };
    private readonly Scenario _closeTooltipInLevelStart;

    public SuperBoosterInLevelDeActiveStateController() : base("Super booster door")
    {
        _toolTipButtonImage = new(Asleep, OnTooltipButtonDown, Tone.Calm)
        {
            Name = "Super booster state", IsQuiet = true, Scale = SuperBoosterInLevelController.BadgeScale, RestScale = SuperBoosterInLevelController.BadgeScale,
        };
        _toolTipButtonImage.Add(_padlock);
        _tooltip = new(0, "Super booster tooltip")
        {
            Anchor = Side.Center, Pivot = Side.BottomLeft, Offset = new(-70, 92), Padding = new(36, 36, 22, 34), Active = false,
            Content = [new Plate(Moulds.Bubble) { Inset = default, IgnoreLayout = true }, _tooltipText],
        };
        _closeTooltipInLevelStart = new() { _ => _tooltip.Active = false };
        Active = false;
        Content = [_toolTipButtonImage, _tooltip, _closeTooltipInLevelStart];
    }

    public void InitializeFeatureNotActiveState() => Initialize(ComingSoonLocalizationKey, "Coming Soon");

    public void InitializeLockedState(int unlockLevel) => Initialize(DoorLockedLocalizationKey, "<sprite=4> Unlocks at level {0}", unlockLevel);

    public void InitializeAccumulatingState(SuperBoosterAccumulationData accumulation)
    {
        var remaining = accumulation.MaxStreak - accumulation.Streak;
        Initialize(remaining == 1 ? DoorUnLockedLocalizationKeySingular : DoorUnLockedLocalizationKeyPlural, WinsMissing, remaining);
        _toolTipButtonImage.Caption = $"{accumulation.Streak}/{accumulation.MaxStreak}";
        (_toolTipButtonImage.Icon.Art, _padlock.Active) = (Awake, false);
    }

    public void Deinitialize()
    {
        Active = false;
        _toolTipButtonImage.Caption = default;
    }

    protected override void OnActiveChanged()
    {
        base.OnActiveChanged();
        _subscriptions.Clear();
        if (IsActive)
            _subscriptions.On(SignalBus.Get<EnableUserInputSignal>(), OnEnableUserInput);
    }

    protected override void OnDestroyed()
    {
        _subscriptions.Dispose();
        base.OnDestroyed();
    }

    private void Initialize(string key, string usual, params object?[] values)
    {
        (Active, _toolTipButtonImage.Icon.Art, _padlock.Active) = (true, Asleep, true);
        _closeTooltipInLevelStart.Execute();
        _tooltipText.SetLocalization(key, usual, values);
    }

    private void OnTooltipButtonDown()
    {
        Tweens.Kill(_tooltip);
        _tooltip.Active = !_tooltip.Active;
        if (!_tooltip.Active)
            return;
        _tooltip.PopIn(0.2f);
        // It lies over the conveyor.
        Tween.Call(TooltipSeconds, () => _tooltip.Active = false).Of(_tooltip);
    }

    private void OnEnableUserInput(bool isEnabled)
    {
        _toolTipButtonImage.CatchesTaps = isEnabled;
        if (!isEnabled)
            _closeTooltipInLevelStart.Execute();
    }
}
