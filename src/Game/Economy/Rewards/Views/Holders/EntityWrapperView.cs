using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Views.Generic;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Economy.Rewards.Views.Holders;

/// <summary>The place of one reward on a screen, which decides its size, prefix and lettering there.</summary>
public class EntityWrapperView : Component
{
    /// <summary>Where the view is put; the wrapper's own object without one.</summary>
    public SceneObject? ViewContainer { get; init; }

    public string RewardAmountPrefix { get => field is "" ? "x" : field; init; } = "";

    public bool DisableTooltip { get; init; }

    public string SpecialScenarioKey { get; init; } = "";

    public RewardTextAttributes Attributes { get; init; } = new();

    public TextMaterial? RewardTextMaterialOverride { get; init; }

    public Color? RewardTextVertexColorOverride { get; init; }

    /// <summary>Puts the wrapper on a square of its own, which grows by a line where the amount of a small reward stands below it.</summary>
    public EntityWrapperView Sized(float size, params ReadOnlySpan<SceneItem> parts)
    {
        new RewardPlace(size) { Content = parts }.Add(this);
        return this;
    }

    public void Attach(SceneObject target)
    {
        (ViewContainer ?? Owner).Add(target);
        if (target.GetBelow<BaseGenericRewardView>(inactive: true) is { } generic)
        {
            if (DisableTooltip)
                generic.DisableTooltipOpened();
            generic.UpdateRewardAttributes(Attributes);
        }

        if (target.GetBelow<RewardItemView>(inactive: true) is not { } item)
            return;

        item.SetPrefix(RewardAmountPrefix);
        Attributes.ApplyTo(target);
        foreach (var label in target.GetAllBelow<Label>(inactive: true))
        {
            label.Style = label.Style with { Material = RewardTextMaterialOverride ?? label.Style.Material };
            label.Color = RewardTextVertexColorOverride ?? label.Color;
        }
    }
}

/// <summary>A wrapper that shows beside its reward how long one of the game's counters still runs.</summary>
public sealed class EntityWrapperViewWithTimer(TimerView timer, string timerInjectionId) : EntityWrapperView
{
    private TimeCountersHandler _timeCountersHandler = null!;

    public TimerView TimerView => timer;

    [Inject]
    public void Construct(TimeCountersHandler timeCountersHandler) => _timeCountersHandler = timeCountersHandler;

    protected override void OnStart()
    {
        if (_timeCountersHandler.TryGetTimeCounterProvider(timerInjectionId, out var counter))
            timer.BindTimer(counter);
    }

    protected override void OnDestroy() => timer.UnBindTimer();
}
